/*
 * Keeps two stores in memory and answers requests about them: messages, each belonging to one
 * user, and service appraisals, which form one list shared by everybody. Message requests first
 * narrow the store to the asking user, and marking as read changes the stored records themselves,
 * so the next list and count show it. An appraisal is opened by askFor, answered through
 * updateAppraiseInfo, which also pays points, and reported back to service orders by saidOf.
 */
import type { User } from '../world'
import type { AppraisalRecord } from '@/services/api/appraisals'
import type { MessageRecord } from '@/services/api/messages'
import { main, pageOf } from '../server'
import { day, keep, picture, world } from '../world'
import { earn } from './points'

/**
 * The id stays text because it is larger than the whole numbers JavaScript can hold exactly.
 */
const road = '/pagesIndex/road/detail?id=1750000000000000201'

/**
 * The position in this list sets a message's hour, and the length of the list spaces the ids, so a
 * new entry shifts the ids of later rounds.
 */
const texts: [category: number, text: string, fields?: Partial<MessageRecord>][] = [
  [7, '周末去哪儿？「星空露营·千岛湖」开始报名，限30组家庭。', { imgPath: picture('land', 'camp7'), jumpToUrlForcomp: '/pagesEvent/activity/detail/detail?id=1&activitytype=offline' }],
  [7, '环湖越野赛道日，资深领队带你体验沙地、涉水与交叉轴。', { imgPath: picture('land', 'track3'), jumpToUrlForcomp: '/pagesEvent/activity/detail/detail?id=2&activitytype=offline' }],
  [0, '恭喜您获得勋章「初次远行」，快去佩戴吧。', { jumpToUrlForcomp: '/pagesMine/medal/medal-detail?id=601' }],
  [0, '您发布的文章《高原反应不是病：海拔四千六的一夜》未通过审核，请修改后重新提交。', { jumpToUrlForcomp: '/pagesMine/publish/index' }],
  [2, '您的订单已发货，预计明天送达，请保持电话畅通。', { jumpToUrlForcomp: '/pagesShopOrder/order/orderDetail?id=88003' }],
  [1, '您的爱车右后轮胎压偏低，建议尽快检查。', { msgType: 4, extData: { messageId: 'tyre-1' } }],
  [4, '您有一次保养服务待评价，说说这次的感受吧。'],
  [5, '林深见鹿 评论了你：这条线路太美了，请问十月底还能走吗？', { jumpToUrlForcomp: road }],
  [6, '风吹麦浪 收藏了你的路书《川西三日》', { jumpToUrlForcomp: road }],
]

/**
 * Each round lies one day further back, and within it the hour falls from 18 by position, so a
 * user's messages run from new to old. The first user gets 24 rounds of nine, the others one round
 * of the two in category 7. An id is the user's index and a four-digit count: user 0, round 1,
 * position 2 gives 1 * 9 + 2, so 00011. The first two rounds are unread.
 */
const messages = keep<(MessageRecord & { userId: string })[]>(() => world.users.flatMap((user, who) =>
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

/**
 * The scores add up to the questionnaireScore of 30 used below; change them together.
 */
const questions: [text: string, score: number][] = [['服务人员是否主动接待并说明项目？', 10], ['是否在约定的时间内完成？', 10], ['交车时车辆是否干净整洁？', 10]]

/**
 * The first appraisal is still open, without stars or answers; the other two are answered, with
 * appraiseShow at 2.
 */
const appraisals = keep<AppraisalRecord[]>(() => ['保养服务', '维修服务', '交车服务'].map((name, i) => ({
  id: `a${i + 1}`,
  questionnaireDesc: `${name}评价`,
  questionnaireTheme: `感谢您选择Quro，请为本次${name}打分，帮助我们做得更好。`,
  questionnaireScore: 30,
  questionsList: questions.map(([questionDesc, questionScore], at) => ({ questionDesc, questionScore, questionAnswer: 20001001, appraiseAnswer: i ? 20001001 + (at % 2) : undefined })),
  appraiseStarScore: i ? 4 : 0,
  appraiseRemark: i ? '师傅很专业，休息区的咖啡也不错。' : '',
  isReturnVisit: 12781002,
  CREATED_AT: day(-i * 9 - 1),
  appraiseShow: i ? 2 : 0,
})))

/** Asks for an opinion about a service that has ended, and hands back the number of the question. */
export function askFor(service: string) {
  // The newest appraisal serves as the pattern for fields that are not set below, so the list must
  // not be empty.
  const [latest] = appraisals.now
  // The list only grows, so its length gives a fresh number: after the first three comes a4.
  const id = `a${appraisals.now.length + 1}`
  // The questions are built anew without appraiseAnswer, and stars, remark and appraiseShow are
  // reset, so that an answered pattern does not pass its answers on.
  appraisals.now.unshift({ ...latest, id, questionnaireDesc: `${service}评价`, questionnaireTheme: `感谢您选择Quro，请为本次${service}打分，帮助我们做得更好。`, questionsList: questions.map(([questionDesc, questionScore]) => ({ questionDesc, questionScore, questionAnswer: 20001001 })), appraiseStarScore: 0, appraiseRemark: '', CREATED_AT: day(0, new Date().toTimeString().slice(0, 8)), appraiseShow: 0 })
  return id
}
/** What has been said about it, as the orders of the service show it */
export function saidOf(id?: string) {
  const said = appraisals.now.find(appraisal => appraisal.id === id)
  // An unknown or missing id gives an empty object, which a caller can spread into a record
  // without adding anything.
  return said ? { appraiseStarScore: said.appraiseStarScore, appraiseShow: said.appraiseShow } : {}
}

const mine = (user: User) => messages.now.filter(({ userId }) => userId === user.id)
const read = (list: MessageRecord[]) => list.forEach(message => message.is_read = 12781001)

// Category 0 is a real one, so the filter is skipped only for undefined; a test for falsy would
// show everything instead.
main.post('/message/v1/myMessageList', ({ body, me }) => pageOf(mine(me).filter(({ msgCategory }) => body.param.msgCategory === undefined || msgCategory === Number(body.param.msgCategory)), body))
main.post('/message/v1/myMessageCount', ({ me }) => mine(me).filter(({ is_read }) => !is_read).length)
// The page of appraisals tells by 0 that it was opened.
main.post('/message/v1/read', ({ body, me }) => read(mine(me).filter(({ id, msgCategory }) => body.id === 0 ? msgCategory === 4 : id === body.id)))
// Compared without conversion, unlike in the list above, so the category must arrive as a number.
main.post('/message/v1/readAll', ({ body, me }) => read(mine(me).filter(({ msgCategory }) => msgCategory === body.msgCategory)))
// Status 2 asks for answered appraisals and 1 for open ones; another status matches nothing.
main.get('/appraise/v1/listByStatus', ({ query }) => appraisals.now.filter(({ appraiseShow }) => Number(query.status) === (appraiseShow ? 2 : 1)))
main.get('/common/appraiseCenter/getAppraiseInfo', ({ query }) => appraisals.now.find(({ id }) => id === query.appraiseId))
main.post('/common/appraiseCenter/updateAppraiseInfo', ({ body, me }) => {
  earn(me, 20, '服务评价')
  // The body replaces the whole record, so it has to bring every field back, not just the answers.
  // appraiseShow is set after the spread, so the appraisal counts as answered whatever the body
  // says.
  appraisals.now = appraisals.now.map(appraisal => appraisal.id === body.id ? { ...body, appraiseShow: 2 } : appraisal)
  return { returnFlag: 0, returnMessage: '感谢您的评价，20积分已存入您的账户' }
})
