import type { IconName } from '@/components/app-icons/glyphs'
import type { BoundVehicleRecord } from '@/services/api/vehicles'
import { once } from 'es-toolkit'
import { phone } from '@/platform'
import { open } from '@/services/navigation'
import { isConnected } from '@/services/vehicles'

export type ServiceCode = 'smart' | 'service' | 'activity' | 'help' | 'store' | 'maintenanceFund'

/** What an owner does with his vehicle, in this order. */
export const quickServices: { code: ServiceCode, label: string, icon: IconName }[] = [
  { code: 'smart', label: '智能车联', icon: 'qurochelian' },
  { code: 'service', label: '服务预约', icon: 'quroFrame3' },
  { code: 'activity', label: '售后活动', icon: 'qurohuodong1' },
  { code: 'help', label: '一键救援', icon: 'quroFrame' },
  { code: 'store', label: '车商城', icon: 'quroa-20_1' },
  { code: 'maintenanceFund', label: '维修基金', icon: 'quroa-Frame1982661951' },
]

/** Whether a service is there for this vehicle. */
export function isEnabled(code: ServiceCode, vehicle: BoundVehicleRecord | undefined, storeOpen: boolean): boolean {
  if (!vehicle?.vin)
    return false
  return code === 'smart' ? isConnected(vehicle) : code === 'store' ? storeOpen : true
}

/** Covers what tells one vehicle from the next of its kind. */
export const maskVin = (vin: string) => vin.replace(/.{1,6}$/, end => '*'.repeat(end.length))

/** The connected car's own pages have a way to the messages, which live here. */
export const followCarMessages = once(() => phone.onPlugin('EventShowMsgListPage', () => open('/pagesMine/message/index', { from: 'sdk' })))
