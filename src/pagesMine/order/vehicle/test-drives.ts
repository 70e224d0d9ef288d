/*
 * Tells how a test drive stands and lets the user cancel it. The predicates compare the status of
 * the appointment or of the drive itself, and the state text and the detail rows are built from
 * the same record. Cancelling asks first, then sends the request behind a loading mask, and leaves
 * it to the caller to refresh what is shown.
 */
import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { LabelOf } from '@/composables/use-labels'
import type { TestDriveOrderRecord } from '@/services/api/car-orders'
import type { Code } from '@/services/records'
import { cancelTestDriveReservationApi } from '@/services/api/car-orders'
import { withLoading } from '@/services/notices/mask'
import { ask } from '@/services/notices/messages'
import { constant, same } from '@/services/words/constant'

const CONFIRMED = 17251002
const DRIVEN = [17261005, 17261006]

/**
 * Looks at the appointment's status only; whether somebody has driven is a separate question that
 * `driven` answers.
 */
export const cancellable = ({ applyStatus }: TestDriveOrderRecord) => same(applyStatus, constant.testDriveOrderStatus)

/** Whether somebody has driven, though the appointment still stands open */
export const driven = ({ testDriveStatus }: TestDriveOrderRecord) => DRIVEN.some(status => same(status, testDriveStatus))

/** Before and after the dealer has agreed, it is the same to the user. */
export function driveState(drive: TestDriveOrderRecord, label: LabelOf) {
  // Two statuses share one text here, while the first of the detail rows shows the dictionary's
  // own label.
  return cancellable(drive) || same(drive.applyStatus, CONFIRMED) ? '已预约' : label(1725, drive.applyStatus)
}

/**
 * A code that comes as a string is made a number for the lookup; a missing or empty one looks up
 * entry 0.
 */
const sheetState = (status: Code = '') => constant.testDriveStatus[Number(status)]

/**
 * Takes a partial record, so an empty one still gives all rows, with their values undefined. The
 * first seven tell of the appointment, the last six of the drive's own sheet.
 */
export function driveRows(drive: Partial<TestDriveOrderRecord>, label: LabelOf): InfoRow[] {
  return [
    { label: '订单状态', value: label(1725, drive.applyStatus) },
    { label: '试驾车型', value: drive.seriesName },
    { label: '预约单号', value: drive.appointmentId },
    { label: '预约时间', value: drive.applyTime },
    { label: '预约时段', value: drive.driveAppointmentTime },
    { label: '代理商', value: drive.dealerShortname },
    { label: '代理商地址', value: drive.address },
    { label: '试驾单代理商简称', value: drive.testDealerShortname },
    { label: '试驾单状态', value: sheetState(drive.testDriveStatus) },
    { label: '试驾单试驾车型', value: drive.testSeriesName },
    { label: '试驾单代理商地址', value: drive.dealerAddress },
    { label: '试驾单开始时间', value: drive.startTime },
    { label: '试驾单结束时间', value: drive.endTime },
  ]
}

/** Asks the user, and tells whether the test drive is cancelled. */
export async function cancelDrive({ appointmentId, dealerCode }: TestDriveOrderRecord): Promise<boolean> {
  if (!await ask({ title: '确认取消预约?' }))
    return false
  await withLoading(cancelTestDriveReservationApi({ appointmentId, dealerCode }))
  // Reached only once the request has succeeded. If it fails, the caller gets the rejection and
  // not `false`, which stands for a user who declined.
  return true
}
