import type { Ref } from 'vue'
import { onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { throttle } from 'es-toolkit'
import { watch } from 'vue'
import { pause } from '@/platform/pause'
import { inBackground } from '@/services/clients/failure'
import { goBack } from '@/services/navigation'
import { ask } from '@/services/notices/messages'
import { isLogged, user } from '@/services/session'
import { lasting } from '@/services/upload'
import { getMoment } from '@/services/words/dates'
import { useAction } from './use-action'
import { useWayBack } from './use-way-back'

const START = 'unsaved '

/** ms for which it is read that saving has failed */
const READ = 1500

/** What this user has left on the phone under a name, and its place there. What others have left goes: he shall not see it. */
export function findUnsaved<T>(name: string): { place: string, left?: T } {
  const mine = `${START}${user.value.id} `
  // Whose session has ended is a visitor until he comes back to it.
  if (user.value.id)
    uni.getStorageInfoSync().keys.filter(key => key.startsWith(START) && !key.startsWith(mine)).forEach(key => uni.removeStorageSync(key))
  const place = mine + name
  return { place, left: uni.getStorageSync(place) || undefined }
}

/** Tells whether the phone had room for it. If not, what it holds already is better than nothing. */
export function keepUnsaved(place: string, written?: object): boolean {
  try {
    written ? uni.setStorageSync(place, JSON.parse(lasting(JSON.stringify(written)))) : uni.removeStorageSync(place)
    return true
  }
  catch {
    return false
  }
}

interface Left<T> {
  written: T
  /** Seconds since 1970 */
  at: number
}

interface Unsaved<T> {
  written: Ref<T>
  /** What it is. This may change while the user writes. */
  name: () => string
  /** What the back end gets of it, if not all */
  content?: (written: T) => object
}

/**
 * What is being written lies on the phone as well, until the back end has it: there may be no network, the session may
 * end, and phones end apps as they like. Whoever comes back to it is asked whether he wants to go on with it.
 */
export function useUnsaved<T extends object>({ written, name, content = written => written }: Unsaved<T>) {
  /** The content as the back end has it */
  let stored = ''
  /** Nothing is kept before the user has answered whether he goes on with what he left, nor once he wants none of it. */
  let state: 'waits' | 'asks' | 'keeps' | 'over' = 'waits'
  /** After the end of the session nobody knows any more who has written it. */
  let author: unknown
  let place = ''
  let left: Left<T> | undefined

  const text = () => JSON.stringify(content(written.value))
  /** Whether the back end lacks anything of it */
  const changed = () => state === 'keeps' && stored !== text()

  function keep(): boolean {
    if (state !== 'keeps')
      return false
    const now = `${START}${author} ${name()}`
    if (now !== place)
      keepUnsaved(place)
    place = now
    return keepUnsaved(place, changed() ? { written: written.value, at: Date.now() / 1000 } : undefined)
  }

  const soon = throttle(keep, 2000)
  watch(written, () => soon(), { deep: true })
  onHide(soon.flush)
  onUnload(soon.flush)

  async function offer() {
    if (state === 'asks')
      return
    if (left) {
      state = 'asks'
      // It may be older than what he has written on another phone since.
      const wanted = await ask({ text: `${getMoment(left.at)} 编辑的内容尚未保存，是否恢复并替换当前内容？`, confirm: '恢复', cancel: '放弃' }).catch(() => undefined)
      state = 'waits'
      // By the phone's own key he leaves the question, and with it the page: he would write over what waits for his answer.
      if (wanted === undefined)
        return goBack()
      if (wanted)
        written.value = left.written
      left = undefined
    }
    state = 'keeps'
    keep()
  }
  // He may have looked at another page when it was due.
  onShow(() => left && inBackground(offer))

  /** To be called once all that the back end has is there. */
  function begin() {
    stored = text()
    author = user.value.id
    const found = findUnsaved<Left<T>>(name())
    place = found.place
    left = found.left
    inBackground(offer)
  }

  /** Remembers what the back end has once `store` has brought it there. */
  async function saving(store: () => Promise<unknown>) {
    const sent = text()
    await store()
    stored = sent
    keep()
  }

  /** It is published, or the user wants none of it. What still waits for his answer stays. */
  function end() {
    if (state === 'keeps')
      keepUnsaved(place)
    state = 'over'
  }

  /** Whoever could not save before he leaves would have to stay, or to give his text up. It lies on the phone, too. */
  async function leaveUnsaved() {
    if (!changed() || !isLogged() || !keep())
      return
    await pause(READ)
    if (await ask({ text: '内容已留在手机上，下次编辑时可以恢复。是否先离开？', confirm: '离开', cancel: '留下' }))
      goBack()
  }

  /** The way out of the page. Whoever has something unsaved is asked, and `save` leads him away with it. */
  function useLeave(question: Parameters<typeof ask>[0], save: () => unknown) {
    const leave = useAction(async () => {
      if (changed() && await ask(question)) {
        await save()
        return leaveUnsaved()
      }
      // What he does not want to keep is not kept behind his back either.
      end()
      goBack()
    })
    useWayBack(leave)
    return leave
  }

  return { begin, changed, saving, end, useLeave }
}
