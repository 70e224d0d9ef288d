/** What users are told, and what they tell each other by reading, liking and collecting. */
import type { User } from '../../world'
import type { Content } from '../community/contents/records'
import type { MessageRecord } from '@/services/api/messages'
import { constant } from '@/services/words/constant'
import { day, keep, newId, picture, stamp, world } from '../../world'

const road = '/pagesIndex/road/detail?id=1750000000000000201'

const texts: [category: number, text: string, fields?: Partial<MessageRecord>][] = [
  [7, '周末去哪儿？「星空露营·千岛湖」开始报名，限30组家庭。', { imgPath: picture('land', 'camp7', 638, 280), jumpToUrlForcomp: '/pagesEvent/activity/detail/detail?id=1&activitytype=offline' }],
  [7, '环湖越野赛道日，资深领队带你体验沙地、涉水与交叉轴。', { imgPath: picture('land', 'track3', 638, 280), jumpToUrlForcomp: '/pagesEvent/activity/detail/detail?id=2&activitytype=offline' }],
  [0, '恭喜您获得勋章「初次远行」，快去佩戴吧。', { jumpToUrlForcomp: '/pagesMine/medal/medal-detail?id=601' }],
  [0, '您发布的文章《高原反应不是病：海拔四千六的一夜》未通过审核，请修改后重新提交。', { jumpToUrlForcomp: '/pagesMine/publish/index' }],
  [2, '您的订单已发货，预计明天送达，请保持电话畅通。', { jumpToUrlForcomp: '/pagesShopOrder/order/orderDetail?id=88003' }],
  [1, '您的爱车右后轮胎压偏低，建议尽快检查。', { msgType: 4, extData: { messageId: 'tyre-1' } }],
  [4, '您有一次保养服务待评价，说说这次的感受吧。'],
  [5, '林深见鹿 评论了你：这条线路太美了，请问十月底还能走吗？', { jumpToUrlForcomp: road }],
  [6, '风吹麦浪 收藏了你的路书《川西三日》', { jumpToUrlForcomp: road }],
]

export const messages = keep<(MessageRecord & { userId: string })[]>(() => world.users.flatMap((user, who) =>
  // The first user has more of them than a page holds, and the only orders and writings that they tell of.
  Array.from({ length: who ? 1 : 24 }, (_, round) => texts.filter(([category]) => !who || category === 7).map(([msgCategory, msgContent, fields], i): MessageRecord & { userId: string } => ({
    id: `${who}${String(round * texts.length + i).padStart(4, '0')}`,
    userId: user.id,
    msgCategory,
    msgContent,
    CREATED_AT: day(-round - 1, `${String(18 - i).padStart(2, '0')}:24:00`),
    is_read: round > 1 ? 12781001 : undefined,
    ...fields,
  }))).flat()))

/** Tells somebody something; a tap on it opens the page. */
export function tell(user: Pick<User, 'id'>, msgCategory: number, msgContent: string, jumpToUrlForcomp: string) {
  messages.now.unshift({ id: newId(), userId: user.id, msgCategory, msgContent, CREATED_AT: stamp(), jumpToUrlForcomp })
}

const works: Record<number, [kind: string, page: string]> = {
  [constant.article]: ['文章', '/pagesIndex/recommend/detail'],
  [constant.roadBook]: ['路书', '/pagesIndex/road/detail'],
  [constant.adventure]: ['冒险视频', '/pages/index/components/video/detail'],
}

/** Tells an author what somebody else has made of his work. */
export function tellAuthor({ objectId, objectType, publisher, title }: Content, { id, nickName }: User, did: '评论' | '赞' | '收藏', words?: string) {
  const [kind, page] = works[objectType]
  if (publisher !== id)
    tell({ id: publisher }, did === '评论' ? 5 : 6, words ? `${nickName} ${did}了你：${words}` : `${nickName} ${did}了你的${kind}《${title}》`, `${page}?id=${objectId}`)
}
