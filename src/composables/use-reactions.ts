import { reactive } from 'vue'
import { forwardCounts } from '@/services/api/comments'
import { collectApi, likeApi } from '@/services/api/social'
import { dispatcher } from '@/services/navigation/dispatcher'
import { checkPermission } from '@/services/navigation/restrictions'
import { showToast } from '@/services/notices/messages'
import { isLogged } from '@/services/session'
import { constant, isYes, same } from '@/services/words/constant'
import { ahead, openEnd } from './ahead'
import { useAction } from './use-action'

/** Counters of something to read, and what this user made of it. What is missing is not known, which is something else than 0. */
type Count = 'likeCount' | 'collectCount' | 'commentCount'
type Reactions = Partial<Record<Count, number> & Record<'liked' | 'collected', boolean>>
type CounterRecord = Partial<Record<Count | 'isLike' | 'isCollect', number | string>>

export const detailChange = 'detailChange'

/** Tells feeds and pages that counters have changed; fields that are absent stay as they are. */
export interface DetailChange {
  articleId: string
  /** Given with `hasCollect` */
  objectType?: number | string
  commentCount?: number
  likeCount?: number
  collectCount?: number
  hasLike?: number
  hasCollect?: number
  /** The back end has not answered yet. */
  open?: boolean
}

const flag = (yes?: boolean) => yes === undefined ? yes : yes ? constant.isTrue : constant.isFalse

const sendCollected = (collectType: number | string, articleId: string, collected: boolean) => collectApi({ collectFlag: collected ? constant.addCollect : constant.cancelCollect, collectType, articleId })

/** Puts something among what the user has collected, or takes it out, and tells whoever shows it. */
export function setCollected(objectType: number | string, articleId: string, collected: boolean) {
  return ahead(
    done => uni.$emit(detailChange, { objectType, articleId, hasCollect: flag(done === collected) } satisfies DetailChange),
    () => sendCollected(objectType, articleId, collected),
  )
}

const count = (value: number | string | undefined) => Number(value) || 0
const moved = (count: number | undefined, up: boolean) => count === undefined ? count : count + (up ? 1 : -1)

interface Ways {
  /** Once the back end has agreed */
  onChange?: (what: 'like' | 'collect', yes: boolean) => void
  /** Whether the user may like it; he reads why not. */
  mayLike?: () => Promise<boolean>
  /** What he reads of a like or a collection that he takes back begins with it. */
  undone?: string
}

/** Like and collect for cards, details and comments. They show at once, and are taken back where the server refuses. */
export function useReactions(objectType: number | string, objectId: string, { onChange, mayLike = () => checkPermission('disableGiveLike'), undone = '取消' }: Ways = {}) {
  const state = reactive<Reactions>({})

  function take({ likeCount, collectCount, commentCount, isLike, isCollect }: CounterRecord) {
    Object.assign(state, { likeCount: count(likeCount), collectCount: count(collectCount), commentCount: count(commentCount), liked: isYes(isLike), collected: isYes(isCollect) })
  }

  /** Asks for the counters, which no record carries. */
  async function load() {
    const { hasLike, hasCollect, ...counts } = await forwardCounts({ objectType, objectId }) ?? {}
    // An answer that says nothing is no zero.
    if (counts.likeCount === undefined)
      return
    take({ ...counts, isLike: flag(same(hasLike, constant.addLike)), isCollect: flag(same(hasCollect, constant.addCollect)) })
  }

  const awaitEnd = openEnd(load)

  /** Takes over what another page has told; for others' changes it does nothing. */
  function hear({ articleId, commentCount, likeCount, collectCount, hasLike, hasCollect, open }: DetailChange) {
    if (articleId !== objectId)
      return
    awaitEnd(open)
    state.commentCount = commentCount ?? state.commentCount
    state.likeCount = likeCount ?? state.likeCount
    state.liked = hasLike === undefined ? state.liked : isYes(hasLike)
    const collected = hasCollect === undefined ? state.collected : isYes(hasCollect)
    state.collectCount = collectCount ?? (collected === state.collected ? state.collectCount : moved(state.collectCount, Boolean(collected)))
    state.collected = collected
  }

  function tell(change: Omit<DetailChange, 'articleId'>) {
    const told = { articleId: objectId, objectType, ...change }
    hear(told)
    uni.$emit(detailChange, told)
  }

  /** Where nobody has heard whether he likes it now, the counters know, for every place that shows it. */
  async function renew() {
    await load()
    const { liked, collected, ...counts } = state
    tell({ ...counts, hasLike: flag(liked), hasCollect: flag(collected) })
  }

  const like = useAction(async () => {
    if (!isLogged())
      dispatcher('点赞')
    else if (await mayLike())
      await turn('like')
  }, { otherwise: renew })

  const collect = useAction(() => isLogged() ? turn('collect') : dispatcher('收藏'), { otherwise: renew })

  async function turn(what: 'like' | 'collect') {
    const [is, counter, name] = what === 'like' ? ['liked', 'likeCount', '点赞'] as const : ['collected', 'collectCount', '收藏'] as const
    if (state[is] === undefined) {
      await load()
      // A tap on what did not show yet whether it is on has asked for it to be on.
      if (state[is])
        return
    }
    const yes = !state[is]
    const before = state[counter]
    await ahead((done, open) => {
      const now = flag(done === yes)
      tell({ open, [counter]: done ? moved(before, yes) : before, ...what === 'like' ? { hasLike: now } : { hasCollect: now } })
    }, () => what === 'like' ? likeApi({ likeFlag: yes ? constant.addLike : constant.cancelLike, articleId: objectId, likeType: objectType }) : sendCollected(objectType, objectId, yes))
    showToast(yes ? `${name}成功` : `${undone}${name}`)
    onChange?.(what, yes)
  }

  return { state, take, load, hear, like, collect }
}
