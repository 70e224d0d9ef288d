import type { CityRecord } from '@/services/places/location'
import { onShow } from '@dcloudio/uni-app'
import { shallowRef } from 'vue'
import { inBackground, quietly } from '@/services/clients/failure'
import { ask } from '@/services/notices/messages'
import { getAuthSettingLocation, getCurrentLocation } from '@/services/places/location'

/** Where the buyer is: a vehicle that stands near him is there sooner. He is asked for it once a page. */
export function useBuyerPlace() {
  const place = shallowRef<CityRecord>()
  let asked = false
  let away = false

  const locate = async (silent: boolean) => void (place.value = await getCurrentLocation({ anew: true, silent }))

  async function locateQuietly(): Promise<boolean> {
    if (!await getAuthSettingLocation())
      return false
    return locate(true).then(() => true, () => false)
  }

  async function find() {
    if (await locateQuietly() || asked)
      return
    asked = true
    if (!await ask({ text: '请授权定位功能，系统将为您匹配最快到店的车辆' }))
      return
    away = true
    await locate(false)
  }

  // He may come back from the settings.
  onShow(() => {
    if (away)
      quietly(locateQuietly)
    away = false
  })

  return { place, find: () => inBackground(find) }
}
