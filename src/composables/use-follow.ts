import type { FollowTarget, Publisher } from '@/services/api/social'
import { computed } from 'vue'
import { isFocusUser } from '@/services/api/homepage'
import { roadbookFocus, userFocusApi } from '@/services/api/social'
import { dispatcher } from '@/services/navigation/dispatcher'
import { ask, showToast } from '@/services/notices/messages'
import { isLogged, user } from '@/services/session'
import { constant, same } from '@/services/words/constant'
import { ahead, openEnd } from './ahead'
import { useAction } from './use-action'
import { useEvent } from './use-event'

/** How the records of an area tell that their reader follows somebody, and what it says to him. */
export interface FollowRules<T> {
  userId: (record: T) => string | undefined
  /** Whom the request names, where that is not simply this user */
  target?: (record: T) => FollowTarget
  /** The field that holds the relation; the new one is written there. */
  field: keyof T
  /** What the button says to each relation. All of them but `unfollowed` are follows. */
  labels: Record<string, string>
  /** The relation after a follow, and after its end */
  followed: unknown
  unfollowed: unknown
  /** What any other relation counts as, in place of `unfollowed` */
  otherwise?: unknown
  /** What is asked first */
  questions?: { follow?: string, unfollow?: string }
  /** In place of the back end's own words */
  toasts?: { follow: string, unfollow: string }
  request?: (focusFlag: number, target: FollowTarget) => Promise<{ message?: string } | null>
}

/** Of whoever has published something. An official account is followed by an id of its own. */
export const publisherRules: FollowRules<Publisher> = {
  userId: ({ publisher }) => publisher,
  target: ({ signatureId, publisher = '' }) => signatureId
    ? { focusType: constant.focusTypeOfficial, focusUserId: signatureId }
    : { focusType: constant.focusTypeUser, focusUserId: publisher },
  field: 'isFriend',
  labels: constant.focusStatus,
  followed: '98901002',
  unfollowed: '98901003',
  questions: { unfollow: '确定取消关注' },
  request: (focusFlag, target) => roadbookFocus({ focusFlag, ...target }),
}

/** Somebody is followed, or no longer: whatever else shows him says so too. */
const followChange = 'followChange'
interface FollowChange {
  ids: (string | undefined)[]
  follows: boolean
  /** The change before has not come about. */
  back?: boolean
  /** The back end has not answered yet. */
  open?: boolean
}

/** Follows and unfollows whom a record is about. */
export function useFollow<T extends object>(record: () => T, rules: () => FollowRules<T>, onChange: (followed: boolean) => void = () => {}) {
  const relation = computed(() => {
    const { field, labels, unfollowed, otherwise = unfollowed } = rules()
    const told = String(record()[field])
    return told in labels ? told : String(otherwise)
  })
  const followed = computed(() => relation.value !== String(rules().unfollowed))

  /** An official account is known by two: its writer's, and the one that it is followed by. */
  const idsOf = (to: T) => [rules().userId(to), rules().target?.(to).focusUserId]

  /** What each record has said before its last change. Who follows back is known here alone. */
  const before = new WeakMap<T, T[keyof T]>()

  const awaitEnd = openEnd(renew)

  function hear({ ids, follows, back, open }: FollowChange) {
    const to = record()
    const { field, followed: yes, unfollowed: no } = rules()
    if (!idsOf(to).some(own => ids.some(id => same(own, id))))
      return
    awaitEnd(open)
    if (follows === followed.value)
      return
    const was = to[field]
    to[field] = back && before.has(to) ? before.get(to)! : (follows ? yes : no) as T[keyof T]
    before.set(to, was)
  }
  useEvent(followChange, hear)

  function tell(change: FollowChange) {
    hear(change)
    uni.$emit(followChange, change)
  }

  async function change() {
    const to = record()
    const { userId, target, questions, toasts, request = userFocusApi } = rules()
    const follow = !followed.value
    const way = follow ? 'follow' : 'unfollow'
    if (questions?.[way] && !await ask({ text: questions[way], align: 'center' }))
      return
    const ids = idsOf(to)
    const answer = await ahead(
      (done, open) => tell({ ids, follows: done === follow, back: !done, open }),
      () => request(follow ? constant.addFocus : constant.cancelFocus, target?.(to) ?? { focusType: constant.focusTypeUser, focusUserId: userId(to) ?? '' }),
    )
    showToast(toasts?.[way] || answer?.message || (follow ? '关注成功' : '取消关注成功'))
    onChange(follow)
  }

  /** After a request of which nobody has heard */
  async function renew() {
    const ids = idsOf(record())
    const follows = await isFocusUser({ userId: String(ids.filter(Boolean).pop()) })
    if (follows === null)
      return
    const changed = follows !== followed.value
    tell({ ids, follows })
    if (changed)
      onChange(follows)
  }

  const toggle = useAction(() => isLogged() ? change() : dispatcher('focus'), { otherwise: renew })

  return {
    followed,
    label: computed(() => rules().labels[relation.value]),
    /** Nobody follows himself. */
    own: computed(() => same(rules().userId(record()), user.value.id)),
    toggle,
  }
}
