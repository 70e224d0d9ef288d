/** What the user's session needs when the app starts, and each time it comes to the front. */
import type { NumberLogin } from '@/platform/plugins'
import { onLaunch, onShow } from '@dcloudio/uni-app'
import { onUserChange } from '@/composables/user-change'
import { phone } from '@/platform'
import { recall } from '@/platform/stored'
import { createUserMission } from '@/services/api/login'
import { quietly } from '@/services/clients/failure'
import { connectivityLogin } from '@/services/connected-car'
import { tellSites } from '@/services/login/sites'
import { initPushClientId } from '@/services/notices/push-id'
import { forgetUser, isLogged } from '@/services/session'

// What few starts need is loaded when they do.
async function launch() {
  quietly(initPushClientId)
  if (isLogged())
    setTimeout(() => quietly(async () => (await import('@/services/chat')).imLogin()), 2000)
  const operator = phone.plugin<NumberLogin>('YD-Login')
  if (operator)
    (await import('@/services/login/one-tap')).initYdLogin(operator)
}

export function followSession() {
  onLaunch(() => {
    if (recall('LEAVES_WITH_APP'))
      forgetUser()
    quietly(launch)
  })
  onUserChange(tellSites)
  onShow(() => {
    tellSites()
    if (!isLogged())
      return
    quietly(createUserMission)
    connectivityLogin()
  })
}
