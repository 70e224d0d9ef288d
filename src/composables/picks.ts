import { onShow } from '@dcloudio/uni-app'

const keyOf = (name: string) => `pick_${name}`

/** A picker page leaves its choice for the page that asked and goes back. */
export const givePick = (name: string, value: unknown) => uni.$emit('pick', { name, value })

// Heard on both sides of the app's web view, whose storage is another one.
uni.$on('pick', ({ name, value }: { name: string, value: unknown }) => uni.setStorageSync(keyOf(name), value))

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
