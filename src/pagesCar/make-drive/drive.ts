/*
 * Holds the rules of a test drive apart from its form: when it is complete, what is sent for it,
 * and which analytics levels belong to its origin.
 */
import type { Properties } from '@/services/analytics'
import type { TestDriveBooking } from '@/services/api/series'
import { same } from '@/services/words/constant'

export interface Drive {
  seriesId: string
  seriesName: string
  phone: string
  dealerCode: string
  dealerName: string
  /** A code of dictionary 1824 */
  testType: string
  inviteCode: string
  address: string
}

/**
 * Numbers, while a drive holds its type as text; hence the comparisons through `same`.
 */
const [AT_STORE, AT_HOME] = [18241001, 18241002]

/** Who comes to the store need not say where he lives. */
export const needsAddress = ({ testType }: Drive) => !same(testType, AT_STORE)

/**
 * An empty type fails both comparisons, although `needsAddress` is true for it.
 */
export function isComplete({ seriesId, dealerName, testType, address }: Drive): boolean {
  return Boolean(seriesId && dealerName && (same(testType, AT_STORE) || (same(testType, AT_HOME) && address)))
}

/**
 * The address travels as `remark`, and one left over from another type is dropped.
 */
export function bookingOf(drive: Drive): TestDriveBooking {
  return {
    driveSeries: drive.seriesId,
    driveSeriesName: drive.seriesName,
    phone: drive.phone,
    referrerPhone: '',
    provinceId: '',
    cityId: '',
    inviteCode: drive.inviteCode,
    testType: drive.testType,
    remark: needsAddress(drive) ? drive.address : '',
    dealerCode: drive.dealerCode,
    dataSource: 17241001,
  }
}

/** Where the user has come from, as the analytics know it */
const sources: Record<string, string[]> = {
  quro: ['Quro', '预约试驾'],
  exploration: ['Quro', '体验中心', '预约试驾'],
  local: ['社区', '本地', '预约试驾'],
  equity: ['我的', '权益中心', '预约试驾'],
  road: ['路书详情', '预约试驾'],
  article: ['文章详情', '预约试驾'],
}

/**
 * 'local' gives column_level_1 '社区', column_level_2 '本地' and column_level_3 '预约试驾'; without an
 * origin the result is empty.
 */
export const levelsOf = (from = ''): Properties => Object.fromEntries((sources[from] ?? []).map((name, i) => [`column_level_${i + 1}`, name]))
