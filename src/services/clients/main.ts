/** The one road to the main back end: session, signature, headers, and its envelope as data or as a failure. */
import type { Code, Page, PageQuery } from '../records'
import type { Least, Needs } from './shapes'
import { insideHost } from '@/platform'
import { TREE_KEY } from '@/platform/bridge'
import { askApp, tellApp } from '@/platform/hosted'
import { jump } from '@/platform/jump'
import { logsIn } from '@/platform/presence'
import { recall, remember } from '@/platform/stored'
import { apiWhiteList, config } from '../config'
import * as session from '../session'
import { decode, fill, isOutside, parse, withQuery } from '../words/address'
import { Failure, inBackground, noAnswer, SessionEnded } from './failure'
import { isRecord, listOf, recordOf, textOf, valueOf, whole } from './shapes'
import { getSignature, UUIDFast } from './signing'

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'
type Data = Record<string, any> | unknown[] | void

interface ApiResponse {
  resultCode: number
  message?: string
  data?: any
  errMsg?: string
}

const ROOT = '/api/c2app'
/** What is no record is asked for by `value` or `list`. */
type RecordAnswer<T> = [Extract<T, Code | boolean | unknown[]>] extends [never] ? T | null : never

let pendingVisitor: Promise<void> | undefined

async function openVisit() {
  const visit = await request.get<{ token: string, user: session.UserRecord }>(`/loginpage/${config.apiVersion}/quickLogin`)
  if (!visit?.token || !visit.user?.expireTime)
    throw new Failure(noAnswer)
  // Whoever has logged in while this was on its way keeps his own session.
  if (session.getUserToken().code === 1)
    return
  session.setUserToken(visit.token)
  session.setTokenExpireTime(visit.user.expireTime)
}

/** An anonymous session, one for all calls that start together. */
export function visitorLogin(): Promise<void> {
  pendingVisitor ??= openVisit().finally(() => pendingVisitor = undefined)
  return pendingVisitor
}

async function validToken(): Promise<string> {
  if (session.getUserToken().code !== 1)
    await visitorLogin()
  const { data } = session.getUserToken()
  session.refreshToken()
  return data
}

export function getPushClientId(): string {
  const known = recall('pushClientId')
  if (known || TARGET !== 'h5')
    return known || ''
  // Handed over by the host of this page.
  const handed = uni.getStorageSync('app_push_client_id')
  if (handed)
    remember('pushClientId', handed)
  return handed || ''
}

let homeTimer: ReturnType<typeof setTimeout> | undefined

/** Leads the user to the first tab once he has read why, unless he logs in again meanwhile. */
function leadHome() {
  const { id } = session.user.value
  const lead = () => jump('switchTab', '/pages/index/index')
  clearTimeout(homeTimer)
  homeTimer = setTimeout(() => {
    if (insideHost)
      inBackground(async () => await askApp(TREE_KEY.LOGS_IN) === 'true' || lead())
    else if (!logsIn() && session.user.value.id === id)
      lead()
  }, 2000)
}

function sessionEnded(): SessionEnded {
  if (insideHost)
    tellApp(TREE_KEY.SESSION_ENDED, { token: session.token.value })
  session.forgetUser()
  uni.showToast({ title: '登录状态已失效', icon: 'none' })
  leadHome()
  return new SessionEnded()
}

/** Codes of the envelope. Above `DETAILED` the text for the user has a field of its own. */
const SESSION_ENDED = 403
const REFUSED = [400, 405, 500]
const DETAILED = 5000

function reduce(body: unknown, sentToken?: string): any {
  const { resultCode, data = null, message = '', errMsg = '' } = whole(body ?? {}) as Partial<ApiResponse>
  // The page with which a hotel's network answers in place of the back end.
  if (typeof resultCode !== 'number')
    throw new Failure(noAnswer, false, body)
  if (resultCode === SESSION_ENDED) {
    // A late answer to an earlier session says nothing about the one that has followed it, nor to whoever has ended it himself.
    if (!sentToken || sentToken === session.token.value)
      throw sessionEnded()
    throw session.token.value ? new Failure('', true) : new SessionEnded()
  }
  if (REFUSED.includes(resultCode))
    throw new Failure(message, false, body)
  if (resultCode > DETAILED)
    throw new Failure(errMsg, false, body)
  return data
}

/** Sends a call whose path is encoded already. */
export async function service<T>(path: string, data: Data, method: Method, headers: Record<string, string> = {}): Promise<T | null> {
  const header: Record<string, string> = { ...headers, systag: config.clientType, appId: config.appId, clientType: config.clientType, brandGroupId: config.brandGroupId }
  if (!isOutside(path) && !apiWhiteList.some(end => path.split('?')[0].endsWith(end)))
    header.token = await validToken()
  const pushId = getPushClientId()
  if (pushId)
    header.unipushId = pushId
  return new Promise((done, fail) => uni.request({
    url: isOutside(path) ? path : config.baseUrl + ROOT + path,
    data: data as Record<string, any>,
    method,
    header,
    success({ statusCode, data: body }) {
      try {
        if (statusCode !== 200)
          throw Object.assign(new Failure(noAnswer), { statusCode })
        done(reduce(body, header.token))
      }
      catch (reason) {
        fail(reason)
      }
    },
    fail: reason => fail(new Failure(noAnswer, false, reason)),
  }))
}

/** The path with its signature. Signed is what the server reads after decoding, sent is the encoded form. */
function sign(path: string): { url: string, headers: Record<string, string> } {
  const nonce = UUIDFast()
  const timestamp = String(Date.now())
  const url = withQuery(path, { clientId: config.signClientId, nonce, timestamp })
  const { path: route, fields } = parse(url)
  const text = `${ROOT}${decode(route)}?${Object.entries(fields).map(pair => pair.join('=')).join('&')}`
  return { url, headers: { sign: getSignature(text, config.signSecret, timestamp, nonce) || '' } }
}

export const request = {
  async get<T>(path: string, data?: Data): Promise<T | null> {
    const { url, headers } = sign(isRecord(data) ? withQuery(path, data) : path)
    return service<T>(url, undefined, 'GET', headers)
  },
  async post<T>(path: string, data?: Data): Promise<T | null> {
    const { url, headers } = sign(path)
    return service<T>(url, data, 'POST', headers)
  },
  put: <T>(path: string, data?: Data) => service<T>(path, data, 'PUT'),
  delete: <T>(path: string, data?: Data) => service<T>(path, data, 'DELETE'),
}

function endpoint(method: keyof typeof request) {
  /** `read` makes of the answer what the endpoint says that it is. */
  function ask<T, A extends Data>(template: string, read: (data: unknown) => T) {
    const versioned = template.replace('{apiVersion}', config.apiVersion).replace('{apiVersion2}', config.apiVersion2)
    return async (values: A): Promise<T> => {
      const { path, rest } = isRecord(values) ? fill(versioned, values) : { path: versioned, rest: values }
      // What has all gone into the path leaves no body.
      return read(await request[method](path, path !== versioned && isRecord(rest) && !Object.keys(rest).length ? undefined : rest))
    }
  }

  /** Answers a record, null when there is none. `least` and `needs` are its fields as `shapes` has them, here and below. */
  const record = <T = unknown, A extends Data = Record<string, any> | void>(template: string, least?: Least<T>, ...needs: Needs<T>) =>
    ask<RecordAnswer<T>, A>(template, data => recordOf(data, least, needs) as RecordAnswer<T>)

  return Object.assign(record, {
    /** Answers a text, null when there is none. */
    text: <A extends Data = Record<string, any> | void>(template: string) => ask<string | null, A>(template, textOf),

    /** Answers a number, a code, or yes or no; null when there is none. */
    value: <T, A extends Data = Record<string, any> | void>(template: string) => ask<T | null, A>(template, valueOf<T>),

    /** Answers whatever comes. */
    raw: <T = unknown, A extends Data = Record<string, any> | void>(template: string) => ask<T | null, A>(template, data => data as T | null),

    /** Answers a list, empty when there is nothing in it. */
    list: <T, A extends Data = Record<string, any> | void>(template: string, least?: Least<T>, ...needs: Needs<T>) =>
      ask<T[], A>(template, data => listOf(data, least, needs)),

    /** Answers a page of a list, as `usePagedList` takes it. */
    page: <T, P = object>(template: string, least?: Least<T>) => ask<Page<T>, PageQuery<P>>(template, (data) => {
      const { rows, total } = isRecord(data) ? data : { rows: [], total: 0 }
      // Some lists count in texts, and some do not tell.
      return { rows: listOf(rows, least), total: total === undefined ? undefined : Number(total) }
    }),
  })
}

/**
 * An endpoint in one line: `main.get<Club, { clubId: string }>('/club/v1/clubDetail/{clubId}')`, for lists
 * `main.get.list<Topic>(…)` and `main.post.page<Club, ClubFilter>(…)`.
 * The places in braces are filled from the record and encoded; the other fields go as query or body.
 */
export const main = { get: endpoint('get'), post: endpoint('post'), put: endpoint('put'), delete: endpoint('delete') }
