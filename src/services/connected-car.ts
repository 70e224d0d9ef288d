/** The connected-car service: a plug-in with pages of its own, which gets the session. Only its PIN page answers. */
import type { PinResult } from '@/platform/plugins'
import { phone } from '@/platform'
import { rest } from '@/platform/rest'
import { getUserToken, onSessionEnd } from './session'

interface ConnectivitySDK {
  updateUserInfo: (record: { usertoken: string }) => void
  userLogout: (record: { usertoken: string }) => void
  msgChannel: (content: string) => void
  showPageWithOptions: (record: { pageName: string, options?: unknown }, answer?: (result: PinResult) => void) => void
}

let held: ConnectivitySDK | undefined

/** Asks the plug-in for something, where there is one; no flow of the app depends on it. */
export function askCar<K extends keyof ConnectivitySDK>(operation: K, ...values: Parameters<ConnectivitySDK[K]>) {
  // Its pages are none of the app's: the second tap of a double tap would open them again.
  if (operation === 'showPageWithOptions')
    rest()
  try {
    held ??= phone.plugin<ConnectivitySDK>('ConnectivitySDK')
    ;(held?.[operation] as ((...all: unknown[]) => void) | undefined)?.(...values)
  }
  catch {}
}

/** The car service acts for whoever is logged in. */
export const connectivityLogin = () => askCar('updateUserInfo', { usertoken: getUserToken().data })
onSessionEnd(usertoken => askCar('userLogout', { usertoken }))

/** Has the user prove himself with the vehicle's PIN, which comes back when it was right. */
export function verifyPin(vin: string) {
  return new Promise<string | undefined>(done =>
    askCar('showPageWithOptions', { pageName: 'PinVerify', options: { vin } }, ({ success, pin }) => done(success ? pin : undefined)))
}

/** The plug-in's page on which a vehicle joins the service */
export const activateVehicle = (vin?: string) => askCar('showPageWithOptions', { pageName: 'VehicleAuth', options: { vin } })
