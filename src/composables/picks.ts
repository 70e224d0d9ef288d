import { onShow } from '@dcloudio/uni-app'
import { forgetStored, onSessionEnd } from '@/services/session'

const keyOf = (name: string) => `pick_${name}`

/** A picker page leaves its choice for the page that asked and goes back. */
export const givePick = (name: string, value: unknown) => uni.$emit('pick', { name, value })

// Heard on both sides of the app's web view, whose storage is another one.
uni.$on('pick', ({ name, value }: { name: string, value: unknown }) => uni.setStorageSync(keyOf(name), value))

// The side on which nobody takes it keeps it: somebody's address or vehicle, say.
onSessionEnd(() => forgetStored(keyOf('')))

/** Takes the choice, once, when the page shows again. */
export function onPick<T>(name: string, take: (value: T) => void) {
  // What an earlier page never came back for is not meant for this one.
  uni.removeStorageSync(keyOf(name))
  onShow(() => {
    const value = uni.getStorageSync(keyOf(name))
    if (value === '')
      return
    uni.removeStorageSync(keyOf(name))
    take(value)
  })
}
