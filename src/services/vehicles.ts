import type { DictEntry } from './dictionary'
import type { BoundVehicleRecord, VehicleBindingForm, VehicleDetails } from '@/services/api/vehicles'
import { defineStore } from 'pinia'
import { ref, shallowRef, watch } from 'vue'
import { bindCarApi, defaultCarApi, getDefaultCarApi, myCarApi, unBindCarApi } from '@/services/api/vehicles'
import { Failure, orElse, quietly, SessionEnded, within } from './clients/failure'
import { useAuthStore } from './login/auth'
import { isLogged, user } from './session'
import { constant, isYes, same } from './words/constant'
import { getLabelByCode } from './words/texts'

export const defaultCarImg = '/static/images/tmp2.png'

/** ms that a tap waits for the default vehicle */
const PATIENCE = 3000

/** The user's bound vehicles, for every page that shows or serves one. */
export const useVehicles = defineStore('vehicles', () => {
  const list = shallowRef<BoundVehicleRecord[]>([])
  /** The account's default vehicle */
  const current = shallowRef<BoundVehicleRecord>()
  /** `ready`: both are as the server has them. Otherwise whoever shows them asks for them; what there was stays until then. */
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  let round = 0

  /** Fails without the list. The default vehicle is there all the same, if it has come. */
  async function load() {
    const mine = ++round
    if (state.value === 'failed')
      state.value = 'loading'
    let failure: unknown
    // A visitor has none, and need not be told that he has to log in.
    const [chosen, all] = isLogged()
      ? await Promise.all([quietly(getDefaultCarApi(), undefined), myCarApi().catch(reason => void (failure = reason))])
      : [null, []]
    if (mine !== round)
      return
    // The list knows it too, when the other answer has failed.
    if (chosen !== undefined || all)
      current.value = chosen === undefined ? all!.find(vehicle => isYes(vehicle.default)) : chosen?.id ? chosen : undefined
    list.value = all ?? list.value
    if (!failure)
      state.value = 'ready'
    else if (state.value === 'loading')
      state.value = 'failed'
    if (failure)
      throw failure
  }

  let underway: Promise<unknown> | undefined
  /** The default vehicle, asked for again where it has not come. Without one there is nothing, and soon enough for whoever calls for help. */
  async function findCurrent() {
    if (state.value !== 'ready')
      await orElse(within(PATIENCE, underway ??= load().finally(() => underway = undefined)), undefined)
    return current.value
  }

  function expire() {
    round++
    state.value = 'loading'
  }

  // Nobody sees the vehicles of whoever held the phone before.
  watch(() => String(user.value.id ?? ''), () => {
    expire()
    list.value = []
    current.value = undefined
  }, { flush: 'sync' })

  /** An answer that is lost may have been a yes, and so may a refusal of what is done already: the vehicles tell by `done`. */
  async function change(call: Promise<unknown>, done: () => boolean) {
    try {
      await call
      expire()
    }
    catch (reason) {
      expire()
      if (reason instanceof SessionEnded || !(reason instanceof Failure))
        throw reason
      await quietly(load(), undefined)
      if (state.value !== 'ready' || !done())
        throw reason
    }
    // Owning a vehicle changes what the user is. That his record cannot be fetched now changes nothing about the vehicle.
    quietly(useAuthStore().refreshUser)
  }

  const has = (vin?: string) => list.value.some(vehicle => vehicle.vin === vin && !isLeaving(vehicle))

  return {
    list,
    current,
    state,
    load,
    findCurrent,
    bind: (form: VehicleBindingForm) => change(bindCarApi(form), () => has(form.vin)),
    unbind: (vin: string, pin: string) => change(unBindCarApi({ vin, pin }), () => !has(vin)),
    makeDefault: (vin: string) => change(defaultCarApi({ vin }), () => current.value?.vin === vin),
  }
})

export const isConnected = ({ isRental }: VehicleDetails) => same(isRental, constant.isRental)
/** Without the connected-car service, which is something else than not saying so. */
export const isPlain = ({ isRental }: VehicleDetails) => same(isRental, constant.isNotRental)

/** Let go, as soon as the connected-car service has agreed */
export const isLeaving = ({ vehicleCertificationStatus }: VehicleDetails) => same(vehicleCertificationStatus, 10681006)

const colors: Record<string, 'red' | 'yellow'> = {
  [constant.carStatusForUn]: 'red',
  [constant.carStatusForFinished]: 'yellow',
  [constant.carStatusForFail]: 'red',
}

/** How far a vehicle is: in words of dictionary 1068, and in a colour. */
export function stateOf(vehicle: VehicleDetails, labels: DictEntry[]) {
  if (isPlain(vehicle))
    return { label: '已绑定', color: 'yellow' }
  const status = vehicle.vehicleCertificationStatus ?? ''
  return { label: getLabelByCode(status, labels), color: colors[status] ?? 'grey' }
}
