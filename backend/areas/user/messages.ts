/*
 * Serves the message box of a user and the questionnaires about services that have ended. Messages
 * come from the list in `message-box`, narrowed to the user who asks, and are marked as read in
 * place. Questionnaires stand in one list of their own: `askFor` puts a blank one in front and
 * returns its id, the update route stores the answers and has `earn` credit the points, and
 * `saidOf` finds the stars again by that id.
 */
import type { User } from '../../world'
import type { AppraisalRecord } from '@/services/api/appraisals'
import type { MessageRecord } from '@/services/api/messages'
import { main, pageOf } from '../../server'
import { day, keep, stamp } from '../../world'
import { messages } from './message-box'
import { earn } from './points'

const questions: [text: string, score: number][] = [['服务人员是否主动接待并说明项目？', 10], ['是否在约定的时间内完成？', 10], ['交车时车辆是否干净整洁？', 10]]

const aboutActivities: typeof questions = [['领队是否准时集合并讲解安排？', 10], ['行程是否与介绍一致？', 10], ['营地是否干净、安全？', 10]]

/**
 * With `i` at 0 the questionnaire is still waiting: no stars, no remark, no answers. Any other `i`
 * gives an answered one with 4 stars, its answers alternating between 20001001 and 20001002. `i`
 * sets the date as well: 1, 10 and 19 days back.
 */
function appraisal(id: string, name: string, i: number, said: string, asked = questions): AppraisalRecord {
  return {
    id,
    questionnaireDesc: `${name}评价`,
    questionnaireTheme: `感谢您选择Quro，请为本次${name}打分，帮助我们做得更好。`,
    questionnaireScore: 30,
    questionsList: asked.map(([questionDesc, questionScore], at) => ({ questionDesc, questionScore, questionAnswer: 20001001, appraiseAnswer: i ? 20001001 + (at % 2) : undefined })),
    appraiseStarScore: i ? 4 : 0,
    appraiseRemark: i ? said : '',
    isReturnVisit: 12781002,
    CREATED_AT: day(-i * 9 - 1),
    appraiseShow: i ? 2 : 0,
  }
}

const appraisals = keep<AppraisalRecord[]>(() => [
  ...['保养服务', '维修服务', '交车服务'].map((name, i) => appraisal(`a${i + 1}`, name, i, '师傅很专业，休息区的咖啡也不错。')),
  // Asked for with the ticket, and not among the messages about services
  ...[0, 1].map(i => appraisal(`activity${i + 1}`, '活动', i, '篝火很暖，领队很细心。', aboutActivities)),
])

/** Asks for an opinion about a service that has ended, and hands back the number of the question. */
export function askFor(service: string) {
  // The newest one serves as a pattern for the fields not named below, such as the full score. The
  // list starts filled and nothing is taken out of it, so there is one.
  const [latest] = appraisals.now
  // Five stand here at the start, so the first new id is a6. Counting works as long as nothing is
  // removed from the list.
  const id = `a${appraisals.now.length + 1}`
  appraisals.now.unshift({ ...latest, id, questionnaireDesc: `${service}评价`, questionnaireTheme: `感谢您选择Quro，请为本次${service}打分，帮助我们做得更好。`, questionsList: questions.map(([questionDesc, questionScore]) => ({ questionDesc, questionScore, questionAnswer: 20001001 })), appraiseStarScore: 0, appraiseRemark: '', CREATED_AT: stamp(), appraiseShow: 0 })
  return id
}
/** What has been said about it, as the orders of the service show it */
export function saidOf(id?: string) {
  const said = appraisals.now.find(appraisal => appraisal.id === id)
  return said ? { appraiseStarScore: said.appraiseStarScore, appraiseShow: said.appraiseShow } : {}
}

/**
 * The records themselves, not copies, so what `read` sets on them stays in the shared list.
 */
const mine = (user: User) => messages.now.filter(({ userId }) => userId === user.id)
const read = (list: MessageRecord[]) => list.forEach(message => message.is_read = 12781001)

// Without a category all messages are given. `Number` lets the category come as text too.
main.post('/message/v1/myMessageList', ({ body, me }) => pageOf(mine(me).filter(({ msgCategory }) => body.param.msgCategory === undefined || msgCategory === Number(body.param.msgCategory)), body))
main.post('/message/v1/myMessageCount', ({ me }) => mine(me).filter(({ is_read }) => !is_read).length)
// The page of appraisals tells by 0 that it was opened.
main.post('/message/v1/read', ({ body, me }) => read(mine(me).filter(({ id, msgCategory }) => body.id === 0 ? msgCategory === 4 : id === body.id)))
main.post('/message/v1/readAll', ({ body, me }) => read(mine(me).filter(({ msgCategory }) => msgCategory === body.msgCategory)))
// Status 2 asks for the answered ones and 1 for those still waiting.
main.get('/appraise/v1/listByStatus', ({ query }) => appraisals.now.filter(({ id, appraiseShow }) => !id.startsWith('activity') && Number(query.status) === (appraiseShow ? 2 : 1)))
main.get('/common/appraiseCenter/getAppraiseInfo', ({ query }) => appraisals.now.find(({ id }) => id === query.appraiseId))
main.post('/common/appraiseCenter/updateAppraiseInfo', ({ body, me }) => {
  earn(me, 20, '服务评价')
  // The body takes the place of the whole record, so it has to bring all fields back.
  // `appraiseShow` is set here, whatever was sent, and moves it to the answered ones.
  appraisals.now = appraisals.now.map(appraisal => appraisal.id === body.id ? { ...body, appraiseShow: 2 } : appraisal)
  return { returnFlag: 0, returnMessage: '感谢您的评价，20积分已存入您的账户' }
})
