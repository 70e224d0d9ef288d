import { onShow } from '@dcloudio/uni-app'

// Stored, because the picker may run in a web view of its own.
const keyOf = (name: string) => `pick_${name}`

/** A picker page leaves its choice for the page that asked and goes back. */
export const givePick = (name: string, value: unknown) => uni.setStorageSync(keyOf(name), value)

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
