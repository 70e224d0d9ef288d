/*
 * Finds a vehicle, asks the user twice and opens the insurance page in the webview. A vehicle
 * picked on the change page is kept in `vehicle` and goes before the first one the server lists.
 * The lookup, both questions and `follow` run in that order, so `follow` sends no VIN before the
 * user has agreed.
 */
import type { CarStoreVehicleRecord } from '@/services/api/car-store'
import { onPick } from '@/composables/picks'
import { getApplicationsApi, queryReqApi } from '@/services/api/car-store'
import { Failure, needed } from '@/services/clients/failure'
import { systemParam } from '@/services/dictionary'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { ask } from '@/services/notices/messages'

/** Leads to the insurance's own site, with the vehicle that is to be insured. */
export function useInsurance() {
  let vehicle: Partial<CarStoreVehicleRecord> = {}
  onPick<typeof vehicle>('car-store-change-car', chosen => vehicle = chosen)

  const findVehicle = async () => vehicle.VIN ? vehicle : (await getApplicationsApi())[0] ?? {}

  async function follow(VIN: string) {
    const [site, told] = await Promise.all([systemParam(10000033), needed(queryReqApi({ VIN }))])
    if (!site)
      throw new Failure('服务异常，请稍后再试')
    // The site's address has to end in the name of its query parameter, since just `=` and the
    // encoded answer are put after it.
    open('/pages/webview/webview', { url: `${site}=${encodeURIComponent(told)}` })
  }

  return async () => {
    vehicle = await withLoading(findVehicle())
    const { name = '', VIN } = vehicle
    if (!VIN)
      return ask({ text: '未查到车辆', cancel: '' })
    if (!await ask({ text: '您已绑定车辆，是否继续投保', confirm: '继续投保', cancel: '切换车辆' }))
      return open('/pagesCar/store/change-car')
    if (await ask({ title: '个人信息授权', text: `为核对车辆并给出报价，我们会将${name}（车架号 ${VIN}）的信息提供给保险经纪机构。是否同意？`, confirm: '同意' }))
      await withLoading(follow(VIN))
  }
}
