import type { ShopOptions, ShopResponse } from '@/services/clients/shop'
import { dropSession, SESSION_ENDED } from '@/services/clients/shop'
import { config } from '@/services/config'
import { uploadPic } from '@/services/upload'
import { withQuery } from '@/services/words/address'

interface Options extends ShopOptions {
  /** A mask over the page until the answer is there, three seconds at most */
  loading?: boolean
  /** The answer's own words are shown. */
  showToast?: boolean
  /** The answer as it comes, whatever it says */
  native?: boolean
}

const tell = (title = '') => title && uni.showToast({ title, icon: 'none' })

function headerOf({ header, token }: Options): Record<string, string> {
  const held = token === false ? '' : uni.getStorageSync('shop_token')
  return { ...header ?? { 'Content-Type': 'application/json;charset=UTF-8', 'user-source': 'app' }, ...held && { Authorization: held } }
}

/** Answers that are no success fail with what came, once the user has read why. */
function call(method: 'GET' | 'POST' | 'PUT' | 'DELETE') {
  return (path: string, data: Record<string, any> = {}, options: Options = {}) => new Promise<unknown>((done, fail) => {
    const asked = Date.now()
    if (options.loading) {
      uni.showLoading({ title: '操作中', mask: true })
      setTimeout(uni.hideLoading, 3000)
    }
    uni.request({
      url: config.baseShopUrl + (method === 'GET' ? withQuery(path, data) : path),
      data: method === 'GET' ? undefined : data,
      method,
      header: headerOf(options),
      success(answer) {
        uni.hideLoading()
        const body = answer.data as ShopResponse | undefined
        const ended = body?.code === SESSION_ENDED
        const silent = answer.statusCode === 200 && (options.hideErr || data.hideErr)
        if (options.native)
          return done(answer)
        if (answer.statusCode === 200 && body?.code === 10000) {
          if (options.showToast)
            tell(body.message)
          return done(body)
        }
        if (answer.statusCode === 200 && !silent)
          tell(body?.message)
        if (ended && !silent)
          setTimeout(dropSession, 500, asked)
        // The mall opens in place of whoever waits.
        if (!ended || answer.statusCode === 200)
          fail(body)
      },
      fail(reason: { errMsg: string, code?: number }) {
        uni.hideLoading()
        if (reason.code === 10705 || reason.code === 20016)
          dropSession(asked)
        fail(reason)
      },
    })
  })
}

/** The shop's back end */
export default { get: call('GET'), post: call('POST'), put: call('PUT'), del: call('DELETE'), uploadPic }
