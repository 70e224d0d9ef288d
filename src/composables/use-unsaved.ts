import type { Ref } from 'vue'
import { onHide, onUnload } from '@dcloudio/uni-app'
import { inBackground } from '@/services/clients/failure'
import { ask } from '@/services/notices/messages'
import { user } from '@/services/session'
import { lasting } from '@/services/upload'
import { usePoll } from './timers'

const START = 'unsaved '

/** What this user has left on the phone under a name, and its place there. What others have left goes: he shall not see it. */
export function findUnsaved<T>(name: string): { place: string, left?: T } {
  const mine = `${START}${user.value.id} `
  // Whose session has ended is a visitor until he comes back to it.
  if (user.value.id)
    uni.getStorageInfoSync().keys.filter(key => key.startsWith(START) && !key.startsWith(mine)).forEach(key => uni.removeStorageSync(key))
  const place = mine + name
  return { place, left: uni.getStorageSync(place) || undefined }
}

export function keepUnsaved(place: string, written?: object) {
  if (!written)
    return uni.removeStorageSync(place)
  try {
    uni.setStorageSync(place, JSON.parse(lasting(JSON.stringify(written))))
  }
  catch {
    // The phone is full. What it holds already is better than nothing.
  }
}

interface Unsaved<T> {
  written: Ref<T>
  /** What it is. This may change while the user writes. */
  name: () => string
  /** Whether the back end lacks anything of it */
  changed: () => boolean
}

/**
 * What is being written lies on the phone as well, until the back end has it: there may be no network, the session may
 * end, and phones end apps as they like. Whoever comes back to it is asked whether he wants to go on with it.
 */
export function useUnsaved<T extends object>({ written, name, changed }: Unsaved<T>) {
  /** Nothing is kept before the user has answered, nor once he wants none of it. */
  let keeping = false
  /** After the end of the session nobody knows any more who has written it. */
  let author: unknown
  let place = ''

  function keep() {
    if (!keeping)
      return
    const now = `${START}${author} ${name()}`
    if (now !== place)
      keepUnsaved(place)
    place = now
    keepUnsaved(place, changed() ? written.value : undefined)
  }

  const clock = usePoll(async () => keep(), 2000)
  onHide(keep)
  onUnload(keep)

  function begin() {
    const found = findUnsaved<T>(name())
    const { left } = found
    place = found.place
    author = user.value.id
    inBackground(async () => {
      if (left && await ask({ text: '上次编辑的内容尚未保存，是否恢复？', confirm: '恢复', cancel: '放弃' }))
        written.value = left
      keeping = true
      keep()
      clock.start()
    })
  }

  function end() {
    keeping = false
    keepUnsaved(place)
  }

  return { begin, keep, end }
}
