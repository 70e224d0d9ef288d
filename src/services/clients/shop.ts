/** The clients of the shop and of the private back end: no signature, and the whole envelope as the answer. */
import { jump } from '@/platform/jump'
import { config } from '../config'
import { removeShopSession } from '../session'
import { fill, withQuery } from './address'
import { Failure, noAnswer, SessionEnded } from './failure'

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'

export interface ShopResponse<T = any> {
  code: number
  message?: string
  /** Lists stand here, with their total. */
  queryResult: { list: T[], total: number }
  [field: string]: any
}

export interface ShopOptions {
  /** Replaces the default header as a whole. */
  header?: Record<string, string>
  /** false: without the shop's own token */
  token?: boolean
  /** Shows the loading mask, for 3 s at most. */
  loading?: boolean
  /** No text for a refusal, and the shop session stays. */
  hideErr?: boolean
  /** The raw answer instead of its body */
  native?: boolean
  /** Shows the server's text after a success too. */
  showToast?: boolean
}

const SESSION_ENDED = 10719

function dropSession() {
  removeShopSession()
  jump('reLaunch', '/pages/mall/index')
}

const toast = (title?: string) => title && uni.showToast({ title, icon: 'none' })

function client(base: string) {
  async function request<T>(method: Method, path: string, data: any = {}, options: ShopOptions = {}): Promise<ShopResponse<T>> {
    const header: Record<string, string> = { ...(options.header ?? { 'Content-Type': 'application/json;charset=UTF-8' }), 'user-source': 'app' }
    const hideErr = options.hideErr || data?.hideErr === true
    const token = uni.getStorageSync('shop_token')
    if (token && options.token !== false)
      header.Authorization = token
    if (options.loading) {
      uni.showLoading({ title: '操作中', mask: true })
      setTimeout(() => uni.hideLoading(), 3000)
    }
    return new Promise((done, fail) => uni.request({
      url: base + (method === 'GET' ? withQuery(path, data) : path),
      data: method === 'GET' ? undefined : data,
      method,
      header,
      success(answer) {
        if (options.loading)
          uni.hideLoading()
        const body = answer.data as ShopResponse<T>
        if (options.native)
          return done(answer as any)
        const ended = body?.code === SESSION_ENDED
        if (answer.statusCode !== 200) {
          uni.hideLoading()
          if (ended)
            setTimeout(dropSession, 500)
          return fail(ended ? new SessionEnded() : new Failure(body?.message ?? noAnswer, false, body))
        }
        if (body.code === 10000) {
          if (options.showToast)
            toast(body.message)
          return done(body)
        }
        if (!hideErr)
          toast(body.message)
        if (ended && !hideErr) {
          setTimeout(dropSession, 500)
          return fail(new SessionEnded())
        }
        fail(new Failure(body.message ?? '', !hideErr, body))
      },
      fail(reason: { errMsg: string, code?: number }) {
        uni.hideLoading()
        if (reason.code === 10705 || reason.code === 20016) {
          dropSession()
          return fail(new SessionEnded())
        }
        fail(new Failure(noAnswer, false, reason))
      },
    }))
  }

  const endpoint = (method: Method) =>
    <T = any, A extends Record<string, any> | void = Record<string, any> | void>(template: string, options?: ShopOptions) =>
      (values: A): Promise<ShopResponse<T>> => {
        const { path, rest } = fill(template, values ?? {})
        return request<T>(method, path, rest, options)
      }

  return { get: endpoint('GET'), post: endpoint('POST'), put: endpoint('PUT'), del: endpoint('DELETE') }
}

/** Endpoints like those of `main`; the answer is the whole envelope. */
export const shopReq = client(config.baseShopUrl)
export const privateReq = client(config.basePrivateUrl)
