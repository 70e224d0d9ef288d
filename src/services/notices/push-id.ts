/** The id under which notices reach this phone. The push service takes its time to know it. */
import { phone } from '@/platform'
import { pause } from '@/platform/pause'
import { remember } from '@/platform/stored'
import { updateUserApi } from '../api/login'
import { quietly } from '../clients/failure'
import { isLogged, user } from '../session'

async function found(wait: number): Promise<string | undefined> {
  for (let tries = 0; tries < 10; tries++) {
    await pause(wait)
    const id = phone.pushId()
    if (id)
      return id
  }
}

export async function initPushClientId() {
  const id = await found(3000)
  if (id)
    remember('pushClientId', id)
}

/** Tells the back end where to reach the user who has logged in. */
export async function reportPushClientId() {
  const { id: who } = user.value
  const deviceId = await found(5000)
  if (!deviceId || !isLogged() || user.value.id !== who)
    return
  quietly(updateUserApi({ deviceId }))
  remember('pushClientId', deviceId)
  uni.$emit('openMessageListener')
}
