/** The clients of the shop and of the private back end: no signature, and the whole envelope as the answer. */
import type { Least, Needs } from './shapes'
import { jump } from '@/platform/jump'
import { recall, remember } from '@/platform/stored'
import { config } from '../config'
import { getUserToken, removeShopSession } from '../session'
import { fill, withQuery } from '../words/address'
import { Failure, noAnswer, SessionEnded } from './failure'
import { listOf, whole } from './shapes'

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'

export interface ShopResponse<T = any> {
  code: number
  message?: string
  /** Lists stand here, most of them with their total; single records are the first of a list. */
  queryResult: { list: T[], total?: number }
  [field: string]: any
}

export interface ShopOptions {
  /** Replaces the default header as a whole. */
  header?: Record<string, string>
  /** false: without the shop's own token */
  token?: boolean
  /** A shop session that has ended is left alone. The query may say so too. */
  hideErr?: boolean
}

export interface ShopShape<T> {
  /** Of each record in the answer's list, as `shapes` has them */
  least?: Least<T>
  needs?: Needs<T>
}

export const SESSION_ENDED = 10719

/** ms for which a session is new */
const NEW = 60_000
let given = 0

export function holdSession(token: string, user: object) {
  remember('shop_token', token)
  remember('shop_user_info', user)
  given = Date.now()
}

const REFUSED = 'shop_refused'

/** A shop that gives no session for this login, or refuses a new one at once, would do so again and again. */
export const giveUpSession = () => uni.setStorageSync(REFUSED, getUserToken().data)
export const isGivenUp = () => uni.getStorageSync(REFUSED) === getUserToken().data

/** Ends the session that was refused. `asked`: when */
export function dropSession(asked: number) {
  if (asked < given)
    return
  if (asked < given + NEW)
    giveUpSession()
  removeShopSession()
  jump('reLaunch', '/pages/mall/index')
}

/** When a request went out, and with which session */
interface Asked { at: number, sent?: string }

function reduce<T>(statusCode: number, body: ShopResponse<T> | null, { least, needs }: ShopShape<T>, { at, sent }: Asked, hideErr?: boolean): ShopResponse<T> {
  const answer = whole(body ?? {}) as ShopResponse<T>
  const { code, message = '', queryResult } = answer
  if (statusCode === 200 && code === 10000)
    return { ...answer, queryResult: { ...queryResult, list: listOf(queryResult?.list, least, needs) } }
  // Without a code it is not the shop that speaks, but the server before it, and not to users.
  const failure = new Failure(code ? message : '', false, body)
  if (code !== SESSION_ENDED || (hideErr && statusCode === 200))
    throw failure
  // Its user has ended it himself, or has another one by now.
  if (sent !== recall('shop_token'))
    throw new SessionEnded()
  if (statusCode === 200)
    failure.tell('登录状态已失效')
  setTimeout(dropSession, 500, at)
  throw new SessionEnded()
}

function client(base: string) {
  function request<T>(method: Method, path: string, data: Record<string, any> = {}, options: ShopOptions & ShopShape<T> = {}): Promise<ShopResponse<T>> {
    const header: Record<string, string> = { ...(options.header ?? { 'Content-Type': 'application/json;charset=UTF-8' }), 'user-source': 'app' }
    const token = recall('shop_token')
    if (token && options.token !== false)
      header.Authorization = token
    const asked = { at: Date.now(), sent: token }
    return new Promise((done, fail) => uni.request({
      url: base + (method === 'GET' ? withQuery(path, data) : path),
      data: method === 'GET' ? undefined : data,
      method,
      header,
      success({ statusCode, data: body }) {
        try {
          done(reduce(statusCode, body as ShopResponse<T>, options, asked, options.hideErr || data.hideErr === true))
        }
        catch (reason) {
          fail(reason)
        }
      },
      fail(reason: { errMsg: string, code?: number }) {
        if (reason.code !== 10705 && reason.code !== 20016)
          return fail(new Failure(noAnswer, false, reason))
        dropSession(asked.at)
        fail(new SessionEnded())
      },
    }))
  }

  const endpoint = (method: Method) =>
    <T = any, A extends Record<string, any> | void = Record<string, any> | void>(template: string, options?: ShopOptions & ShopShape<T>) =>
      (values: A): Promise<ShopResponse<T>> => {
        const { path, rest } = fill(template, values ?? {})
        return request<T>(method, path, rest, options)
      }

  return { get: endpoint('GET'), post: endpoint('POST'), put: endpoint('PUT'), del: endpoint('DELETE') }
}

/** Endpoints like those of `main`; the answer is the whole envelope. */
export const shopReq = client(config.baseShopUrl)
export const privateReq = client(config.basePrivateUrl)
