import type { Ref } from 'vue'
import type { ask } from '@/services/notices/messages'
import { onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { nextTick, ref } from 'vue'
import { TREE_KEY } from '@/platform/bridge'
import { Failure, inBackground, needed, quietly } from '@/services/clients/failure'
import { isLogged } from '@/services/session'
import { useHandedIn } from './handed-in'
import { usePoll } from './timers'
import { useEvent } from './use-event'
import { useUnsaved } from './use-unsaved'

/** Who saves: the user, as a draft or to publish, or the clock where nobody is named. */
export type Saving = 'keep' | 'publish'

interface DraftOptions<T> {
  /** What kind of text it is */
  kind: string
  written: Ref<T>
  /** What the back end gets of it */
  content: (written: T) => object
  /** Stores it under the id that the save before has told, and tells its id. */
  store: (id: string, by?: Saving) => Promise<string | null | undefined>
  /** All that the user has stored of this kind */
  drafts: () => Promise<{ id: string }[]>
  question: Parameters<typeof ask>[0]
  /** Saves before the user leaves, and leads him away. */
  keep: () => unknown
}

/**
 * Something that takes the user long to write. It is saved every minute in which it has changed, under one id, and
 * nobody leaves it unsaved without being asked. It begins with `begin`, once all that was stored before is there:
 * until then there is nothing to save.
 */
export function useDraft<T extends object>({ kind, written, content, store, drafts, question, keep }: DraftOptions<T>) {
  const id = ref('')
  /** The page's `<real-name-auth-dialog>` */
  const realName = ref<{ check: () => Promise<boolean> }>()
  let last: Promise<unknown> = Promise.resolve()
  /** The time in which the page shows, and whether he writes in it */
  let show: { writes: boolean } | undefined
  /** Nobody knows whether it is published: what the clock saved would take it back. */
  const handedIn = useHandedIn(() => id.value, drafts)
  /** What he had stored before this text's first save */
  let others: { id: string }[] | undefined

  const unsaved = useUnsaved({ written, name: () => `${kind} ${id.value}`, content })
  const { changed } = unsaved

  function begin(known = '') {
    id.value = known
    unsaved.begin()
  }

  /** Where the first answer was lost, the text is stored all the same, under an id that was not there before. */
  async function findId() {
    const found = await quietly(drafts(), undefined)
    id.value = (others && found?.find(({ id }) => others!.every(other => other.id !== id))?.id) ?? ''
    others ??= found
  }

  async function send(by?: Saving): Promise<void> {
    if (by === 'keep')
      await handedIn.check()
    // Published under an id that is known it stays one text, however often the answer is lost.
    if (by === 'publish' && !id.value)
      await send()
    if (!id.value)
      await findId()
    try {
      handedIn.unheard = by === 'publish'
      await unsaved.saving(async () => id.value = await needed(store(id.value, by)))
    }
    catch (reason) {
      handedIn.unheard &&= reason instanceof Failure && !reason.answered
      throw reason
    }
  }

  /** Two that run together would store a new text twice, and the later answer would win. */
  function inTurn(by?: Saving) {
    // What nobody asked for may have been saved meanwhile, or published: it must not become a draft again.
    const mine = last.catch(() => {}).then(() => by || (changed() && !handedIn.unheard) ? send(by) : undefined)
    last = mine
    return mine
  }

  const clock = usePoll(async () => changed() && inTurn(), 60_000)

  async function save(by: Saving) {
    // What is published must not become a draft again.
    clock.stop()
    try {
      await inTurn(by)
      if (by === 'publish') {
        show = undefined
        unsaved.end()
      }
    }
    finally {
      if (show?.writes)
        clock.start()
    }
  }

  /** Phones end what they no longer show, and some ways out ask nobody. */
  function part() {
    if (show?.writes && changed() && isLogged())
      quietly(() => inTurn())
    show = undefined
    clock.stop()
  }

  onShow(() => inBackground(async () => {
    const mine: typeof show = show = { writes: false }
    clock.stop()
    await nextTick()
    // It may have ended meanwhile.
    mine.writes = await realName.value!.check() && mine === show
    if (mine.writes)
      clock.start()
  }))
  onHide(part)
  onUnload(part)
  // The app around the page tree opens others above it, and may close them all together.
  useEvent(TREE_KEY.HIDE, part)

  return { id, realName, begin, save, leave: unsaved.useLeave(question, keep) }
}
