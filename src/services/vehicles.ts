import type { DictEntry } from './dictionary'
import type { BoundVehicleRecord, VehicleBindingForm, VehicleDetails } from '@/services/api/vehicles'
import { defineStore } from 'pinia'
import { ref, shallowRef, watch } from 'vue'
import { bindCarApi, defaultCarApi, getDefaultCarApi, myCarApi, unBindCarApi } from '@/services/api/vehicles'
import { inBackground, orElse } from './clients/failure'
import { useAuthStore } from './login/auth'
import { isLogged, user } from './session'
import { constant, isYes, same } from './words/constant'
import { getLabelByCode } from './words/texts'

export const defaultCarImg = '/static/images/tmp2.png'

/** The user's bound vehicles, for every page that shows or serves one. */
export const useVehicles = defineStore('vehicles', () => {
  const list = shallowRef<BoundVehicleRecord[]>([])
  /** The account's default vehicle */
  const current = shallowRef<BoundVehicleRecord>()
  /** Something has happened since the last load. */
  const outdated = ref(true)
  let round = 0

  async function load() {
    const mine = ++round
    // A visitor has none, and need not be told that he has to log in.
    const [chosen, all] = isLogged() ? await Promise.all([orElse(getDefaultCarApi(), undefined), myCarApi()]) : []
    if (mine !== round)
      return
    // The list knows it too, when the other answer has failed.
    current.value = chosen === undefined ? all?.find(vehicle => isYes(vehicle.default)) : chosen?.id ? chosen : undefined
    list.value = all ?? []
    outdated.value = false
  }

  // Nobody sees the vehicles of whoever held the phone before.
  watch(() => String(user.value.id ?? ''), () => {
    round++
    list.value = []
    current.value = undefined
    outdated.value = true
  }, { flush: 'sync' })

  /** What is known counts no longer, however it ends: an answer that is lost may have been a yes. */
  async function change(call: Promise<unknown>) {
    try {
      await call
    }
    finally {
      round++
      outdated.value = true
    }
    // Owning a vehicle changes what the user is. That his record cannot be fetched now changes nothing about the vehicle.
    inBackground(useAuthStore().refreshUser)
  }

  return {
    list,
    current,
    outdated,
    load,
    bind: (form: VehicleBindingForm) => change(bindCarApi(form)),
    unbind: (vin: string, pin: string) => change(unBindCarApi({ vin, pin })),
    makeDefault: (vin: string) => change(defaultCarApi({ vin })),
  }
})

export const isConnected = ({ isRental }: VehicleDetails) => same(isRental, constant.isRental)
/** Without the connected-car service, which is something else than not saying so. */
export const isPlain = ({ isRental }: VehicleDetails) => same(isRental, constant.isNotRental)

const colors: Record<string, 'red' | 'yellow'> = {
  [constant.carStatusForUn]: 'red',
  [constant.carStatusForFinashed]: 'yellow',
  [constant.carStatusForFail]: 'red',
}

/** How far a vehicle is: in words of dictionary 1068, and in a colour. */
export function stateOf(vehicle: VehicleDetails, labels: DictEntry[]) {
  if (isPlain(vehicle))
    return { label: '已绑定', color: 'yellow' }
  const status = vehicle.vehicleCertificationStatus ?? ''
  return { label: getLabelByCode(status, labels), color: colors[status] ?? 'grey' }
}
