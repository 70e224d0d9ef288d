/*
 * Answers the app's general questions: launch settings, version, dictionaries, parameters and what
 * a user is barred from. The handlers share no changing state; most return fixed values, while
 * dictionary and parameter requests are looked up in tables. The parameter table is exported, so
 * other modules can read the same values.
 */
import { main } from '../server'
import { picture, world } from '../world'
import { dictionaries } from './dictionaries'

/** System parameters by id: 12781001 is on, 12781002 off. */
export const params: Record<string, string> = {
  10000005: '6',
  10000020: '12781001',
  10000026: 'quro-stand-in-16',
  10000031: '12781001',
  // A getter, so that the origin is read when the parameter is asked for and not once while the
  // module loads.
  get 10000033() {
    return `${world.origin}/insurance?code`
  },
  10000035: '4008206700',
  10000036: '12781001',
  10000037: '5',
  10000038: '超值区',
  10000039: '精选车-改装车',
  10000040: '12781001',
  10000042: '12781001',
  10000044: '精选车商城',
  10000045: '准新车，特别价',
  10000046: '12781001',
  10000050: '12781002',
  10000051: '12781001',
  10000053: '12781001',
  10000054: '12781001',
  10000056: '报价有效期为7天，以到店评估为准',
  10000057: '3',
  get 10000058() {
    return `${world.origin}/quro_wap/pages/quroRegister/index`
  },
  10000059: '服务包购买后不支持转让',
  10000061: '12781001',
  10000062: JSON.stringify({ pav: 3, body: '我们更新了隐私政策，请阅读后继续使用。' }),
  10000071: 'png',
}

main.get('/app/common/getAppConfig', () => ({
  fileName: picture('land', 'launch0', 750, 1624),
  contentType: 97451003,
  url: '/pagesEvent/calendar/index',
  versionCode: 12,
  defaultPage: 98231001,
}))

main.post('/app/common/checkVersion', () => null)
// Gives a list of one-pair objects, not a single object; an unknown type gives an empty list.
main.get('/app/common/queryDictByType', ({ query }) => Object.entries(dictionaries[query.type] ?? {}).map(([code, label]) => ({ [code]: label })))
// The body itself is the array of ids. Answers keep its order, and an unknown id still gets an
// entry, with empty text.
main.post('/app/common/queryParams', ({ body }) => (body as (string | number)[]).map(id => ({ [id]: params[id] ?? '' })))
main.post('/blacklist/queryViolate', () => ({ result: '' }))
main.get('/app/common/queryBlackListByUserId', () => [])
main.get('/newUserAccount/queryPromptInfo', () => ({ disablePush: '您已被禁止发布内容', disableReview: '您已被禁止评论', disableTranspond: '您已被禁止转发', disableGiveLike: '您已被禁止点赞', disableActivity: '您已被禁止报名活动' }))
main.post('/app/common/saveUserActiveFlow', () => true)
main.post('/common/v1/saveAcceptRecord', () => true)
