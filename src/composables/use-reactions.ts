import { reactive } from 'vue'
import { forwardCounts } from '@/services/api/comments'
import { collectApi, likeApi } from '@/services/api/social'
import { dispatcher } from '@/services/navigation/dispatcher'
import { checkPermission } from '@/services/navigation/restrictions'
import { showToast } from '@/services/notices/messages'
import { isLogged } from '@/services/session'
import { constant, isYes, same } from '@/services/words/constant'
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
}

const flag = (yes?: boolean) => yes === undefined ? yes : yes ? constant.isTrue : constant.isFalse

/** Puts something among what the user has collected, or takes it out, and tells whoever shows it. */
export async function setCollected(objectType: number | string, articleId: string, collected: boolean, collectCount?: number) {
  await collectApi({ collectFlag: collected ? constant.addCollect : constant.cancelCollect, collectType: objectType, articleId })
  uni.$emit(detailChange, { objectType, articleId, hasCollect: flag(collected), collectCount } satisfies DetailChange)
}

const count = (value: number | string | undefined) => Number(value) || 0
const moved = (count: number | undefined, up: boolean) => count === undefined ? count : count + (up ? 1 : -1)

/** Like and collect for cards, details and comments. The shown state follows the server's. */
export function useReactions(objectType: number | string, objectId: string, onChange: (what: 'like' | 'collect', yes: boolean) => void = () => {}) {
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

  /** Where nobody has heard whether he likes it now, the counters know, for every place that shows it. */
  async function renew() {
    await load()
    const { liked, collected, ...counts } = state
    uni.$emit(detailChange, { articleId: objectId, objectType, ...counts, hasLike: flag(liked), hasCollect: flag(collected) } satisfies DetailChange)
  }

  /** Takes over what another page has told; for others' changes it does nothing. */
  function hear({ articleId, commentCount, likeCount, collectCount, hasLike, hasCollect }: DetailChange) {
    if (articleId !== objectId)
      return
    state.commentCount = commentCount ?? state.commentCount
    state.likeCount = likeCount ?? state.likeCount
    state.liked = hasLike === undefined ? state.liked : isYes(hasLike)
    const collected = hasCollect === undefined ? state.collected : isYes(hasCollect)
    state.collectCount = collectCount ?? (collected === state.collected ? state.collectCount : moved(state.collectCount, Boolean(collected)))
    state.collected = collected
  }

  /** A tap on what did not show yet whether it is on has asked for it to be on, which it may be. */
  async function isOn(what: 'liked' | 'collected') {
    if (state[what] !== undefined)
      return false
    await load()
    return state[what]
  }

  const toggleLike = useAction(async () => {
    if (!isLogged())
      dispatcher('点赞')
    else if (await checkPermission('disableGiveLike') && !await isOn('liked'))
      await like()
  }, { otherwise: renew })

  async function like() {
    const liked = !state.liked
    await likeApi({ likeFlag: liked ? constant.addLike : constant.cancelLike, articleId: objectId, likeType: objectType })
    state.liked = liked
    state.likeCount = moved(state.likeCount, liked)
    showToast(liked ? '点赞成功' : '取消点赞')
    uni.$emit(detailChange, { articleId: objectId, hasLike: flag(liked), likeCount: state.likeCount } satisfies DetailChange)
    onChange('like', liked)
  }

  const toggleCollect = useAction(async () => {
    if (!isLogged())
      dispatcher('收藏')
    else if (!await isOn('collected'))
      await collect()
  }, { otherwise: renew })

  async function collect() {
    const collected = !state.collected
    const collectCount = moved(state.collectCount, collected)
    await setCollected(objectType, objectId, collected, collectCount)
    Object.assign(state, { collected, collectCount })
    showToast(collected ? '收藏成功' : '取消收藏')
    onChange('collect', collected)
  }

  return {
    state,
    take,
    load,
    hear,
    like: toggleLike,
    collect: toggleCollect,
  }
}
