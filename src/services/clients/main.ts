/** The one road to the main back end: session, signature, headers, and its envelope as data or as a failure. */
import { insideHost } from '@/platform'
import { TREE_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/host'
import { jump } from '@/platform/jump'
import { apiWhiteList, config } from '../config'
import * as session from '../session'
import { decode, fill, isOutside, parse, withQuery } from './address'
import { Failure, noAnswer, SessionEnded } from './failure'
import { getSignature, UUIDFast } from './signing'

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'
type Data = Record<string, any> | unknown[] | void

interface ApiResponse {
  resultCode: number
  message?: string
  data: any
  errMsg?: string
}

const ROOT = '/api/c2app'
const isRecord = (data: unknown): data is Record<string, unknown> => Boolean(data) && typeof data === 'object' && !Array.isArray(data)

let pendingVisitor: Promise<void> | undefined

/** An anonymous session. Calls that start together share one, and a failure for five seconds. */
export function visitorLogin(): Promise<void> {
  if (!pendingVisitor) {
    const forget = () => pendingVisitor = undefined
    pendingVisitor = request.get<{ token: string, user: session.UserRecord }>(`/loginpage/${config.apiVersion}/quickLogin`)
      .then(({ token, user }) => {
        session.setUserToken(token)
        session.setTokenExpireTime(user.expireTime!)
        forget()
      })
    pendingVisitor.catch(() => setTimeout(forget, 5000))
  }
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
  const known = uni.getStorageSync('pushClientId')
  if (known || TARGET !== 'h5')
    return known || ''
  // Handed over by the host of this page.
  const handed = uni.getStorageSync('app_push_client_id')
  if (handed)
    uni.setStorageSync('pushClientId', handed)
  return handed || ''
}

let homeTimer: ReturnType<typeof setTimeout> | undefined

function sessionEnded(): SessionEnded {
  if (insideHost)
    tellApp(TREE_KEY.SESSION_ENDED, { token: session.token.value })
  session.removeAuth()
  uni.showToast({ title: '登录状态已失效', icon: 'none' })
  clearTimeout(homeTimer)
  homeTimer = setTimeout(() => jump('switchTab', '/pages/index/index'), 2000)
  return new SessionEnded()
}

function reduce({ resultCode, data, message, errMsg }: ApiResponse, showError: boolean, sentToken?: string): any {
  if ([400, 405, 500].includes(resultCode)) {
    if (showError) {
      uni.showToast({ title: message || noAnswer, icon: 'none' })
      setTimeout(() => uni.hideLoading(), 3000)
    }
    else {
      uni.hideLoading()
    }
    throw new Failure(message ?? '', showError)
  }
  if (resultCode === 403) {
    // A late answer to an earlier session says nothing about the one that has followed it.
    const over = sentToken && session.token.value && sentToken !== session.token.value
    throw over ? new Failure('', true) : sessionEnded()
  }
  if (resultCode > 5000)
    throw new Failure(errMsg ?? '')
  return data
}

/** Sends a call whose path is encoded already. */
export async function service<T>(path: string, data: Data, method: Method, showError = true, headers: Record<string, string> = {}): Promise<T> {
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
        done(reduce(body as ApiResponse, showError, header.token))
      }
      catch (reason) {
        if (statusCode !== 200)
          uni.hideLoading()
        fail(reason)
      }
    },
    fail(reason) {
      uni.hideLoading()
      fail(new Failure(noAnswer, false, reason))
    },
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
  async get<T>(path: string, data?: Data, showError = true): Promise<T> {
    const { url, headers } = sign(isRecord(data) ? withQuery(path, data) : path)
    return service<T>(url, undefined, 'GET', showError, headers)
  },
  async post<T>(path: string, data?: Data, showError = true): Promise<T> {
    const { url, headers } = sign(path)
    return service<T>(url, data, 'POST', showError, headers)
  },
  put: <T>(path: string, data?: Data, showError = true) => service<T>(path, data, 'PUT', showError),
  delete: <T>(path: string, data?: Data, showError = true) => service<T>(path, data, 'DELETE', showError),
}

/** Whether the client itself tells the user of a refusal; on unless an endpoint says otherwise. */
interface EndpointOptions { showError?: boolean }

function endpoint(method: 'get' | 'post' | 'put' | 'delete') {
  return <T = unknown, A extends Data = Record<string, any> | void>(template: string, { showError = true }: EndpointOptions = {}) => {
    const versioned = template.replace('{apiVersion}', config.apiVersion).replace('{apiVersion2}', config.apiVersion2)
    return (values: A): Promise<T> => {
      if (!isRecord(values))
        return request[method]<T>(versioned, values, showError)
      const { path, rest } = fill(versioned, values)
      return request[method]<T>(path, rest, showError)
    }
  }
}

/**
 * An endpoint in one line: `main.get<Club, { clubId: string }>('/club/v1/clubDetail/{clubId}')`.
 * The places in braces are filled from the record and encoded; the other fields go as query or body.
 */
export const main = { get: endpoint('get'), post: endpoint('post'), put: endpoint('put'), delete: endpoint('delete') }
