/*
 * Checks which addresses the guard opens to a visitor, and what it leaves for the login when it
 * refuses. The session outlasts a single test, so the user is forgotten before each one, and a
 * test that needs him calls `logIn`.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import * as session from '../session/index'
import { getAndClearLoginRedirectInfo } from './dispatcher'
import { permissionInterceptorHandler } from './guard'

function logIn() {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  session.setUserInfo({ id: 7 })
}

beforeEach(session.forgetUser)

describe('the guard', () => {
  // The web view's address as the guard meets it: the path after "quro_new_h5" is what gets
  // judged.
  const host = (path: string) => `/pages/webview/index?url=${encodeURIComponent(`https://h/quro_new_h5${path}`)}`
  // A listed path counts only as the page itself, not inside a query. A path that cannot be
  // decoded, as "index%", is refused, while a lone "%" in the query of an ordinary page is never
  // decoded.
  it.each([
    ['/pagesIndex/road/detail?id=3', true],
    ['/pagesMine/order/index?from=/pages/login/login', false],
    [host('/pagesIndex/topic-detail/index?id=1'), true],
    [host('/pagesMine/fans/index'), false],
    [host('/pagesMine/fans/index?x=/pages/index/index'), false],
    ['/pagesIndex/offroad-route/route-detail?id=5', true],
    ['/pages/webview/webview-person', true],
    ['/pages/mall/index', false],
    ['/pages/index%/index', false],
    ['/pagesIndex/road/detail?id=%', true],
    ['/pagesShopOrder/order/payResult?id=1', true],
  ])('lets a visitor to %s: %s', (url, allowed) => {
    expect(permissionInterceptorHandler(url)).toBe(allowed)
  })
  it('lets a user go anywhere', () => {
    logIn()
    expect(permissionInterceptorHandler('/pagesMine/order/index')).toBe(true)
  })
  it('tells the login what it is for, and where it leads', () => {
    permissionInterceptorHandler('/pagesMine/order/index?type=2')
    // Reading the target also clears it.
    expect([uni.getStorageSync('AppLoginSource'), getAndClearLoginRedirectInfo()]).toEqual(['我的订单', '/pagesMine/order/index?type=2'])
  })
})
