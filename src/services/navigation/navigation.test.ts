/*
 * Checks how addresses become jumps, how a finished page leads back, and what is remembered of the
 * current page. The link tests log in first and compare the uni calls, method and address
 * together. The tests of backTo put a made-up page stack in place of the real one and look at
 * three outcomes at once: steps back, a wish left for the page below, and new pages. The last test
 * follows one address through the detour to the login.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { config } from '../config'
import * as session from '../session'
import { needShopUser } from '../shop/user'
import { withQuery } from '../words/address'
import { getAndClearLoginRedirectInfo } from './dispatcher'
import { backTo, getCurrentPathUrl, isTab, messageJump, openLink, takeWish } from './index'

/**
 * Lists the jumps grouped by method and not by time, which matters as soon as a test makes more
 * than one.
 */
function opened() {
  return (['navigateTo', 'redirectTo', 'reLaunch', 'switchTab'] as const)
    .flatMap(way => vi.mocked(uni[way]).mock.calls.map(([options]) => `${way} ${(options as { url: string }).url}`))
}

function logIn() {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  session.setUserInfo({ id: 7 })
}

describe('links', () => {
  beforeEach(logIn)
  const from = `from=${encodeURIComponent('弹窗')}`
  // A tab takes no query, so "a=1" and the origin are both dropped there. The shop's page opens
  // directly, while the road book goes into the web view with its whole address encoded as one
  // field.
  it.each([
    ['/pages/community/index?a=1', 'switchTab /pages/community/index'],
    // The page tree has no session of the shop.
    ['/pagesShop/productDetail/productDetail?id=1', `navigateTo /pagesShop/productDetail/productDetail?id=1&${from}`],
    ['/pagesIndex/road/detail?id=1', `navigateTo /pages/webview/index?url=${encodeURIComponent(`${config.nestedH5URL}/quro_new_h5/pagesIndex/road/detail?id=1&${from}`)}`],
  ])('of messages open in their place and say where they come from: %s', (link, jump) => {
    messageJump(link)
    expect(opened()).toEqual([jump])
  })
  it('that need a login lead a visitor there', () => {
    // Undoes the login made before each test, so that isNeedLogin=1 has a visitor to send away.
    session.forgetUser()
    openLink('/pagesIndex/road/detail?isNeedLogin=1')
    expect(opened()).toEqual(['navigateTo /pages/login/login'])
  })
  it('to a tab open it also where pages of the app are meant', () => {
    openLink('/pages/mall/index?a=1', { page: 'app' })
    expect(opened()).toEqual(['switchTab /pages/mall/index'])
  })
  it('are outside only when they begin with a scheme', () => {
    // The option "none" keeps web addresses shut, so an empty list shows that this one was taken
    // for an outside link.
    openLink('https://x.cn/a?b=1', { web: 'none' })
    expect(opened()).toEqual([])
    expect(isTab('/pages/index/index?x=1')).toBe(true)
  })
})

describe('a page that is not needed twice', () => {
  const orders = '/pagesMine/order/car'
  const page = (route: string, url = '') => ({ route, $page: { id: 1, fullPath: '', options: { url } } })
  const host = (url: string) => page('pages/webview/index', url)
  const result = page('pages/common/pay-success')
  // Each row gives the stack from bottom to top, the steps back and the wish. In the first, the
  // orders lie two below the top of three pages, hence 2. In the second, the web view is one step
  // back and the wish tells it which page to show.
  it.each([
    ['is found below', [page('pagesMine/order/car'), page('a'), result], 2, ''],
    ['is looked for in the web view below', [host(`${config.nestedH5URL}/quro_new_h5/pagesMine/order/index`), result], 1, orders],
    ['is not looked for on the older site', [host(`${config.H5URL}/quro_wap/a`), result], undefined, ''],
    ['stays where it is', [page('a'), page('pagesMine/order/car')], undefined, ''],
  ])('%s', (what, pages, delta, wish) => {
    vi.stubGlobal('getCurrentPages', () => [...pages])
    logIn()
    backTo(orders)
    // Only the older site needs a fresh page, so one jump is expected there and none in the other
    // rows.
    expect([vi.mocked(uni.navigateBack).mock.calls[0]?.[0]?.delta, takeWish(), opened().length]).toEqual([delta, wish, what.includes('older') ? 1 : 0])
  })
})

it('a guest of the shop comes back to the very page, and reports name nobody', async () => {
  // The "&" in the name would split the query if the address were decoded once too often or
  // encoded once too little.
  const options = { name: 'a&b', ownerName: '周小山', licenseNo: '1', vin: '2' }
  // As browsers hold it: encoded twice
  const fullPath = withQuery('/pagesShop/plp/plp', { ...options, name: 'a%26b', ownerName: encodeURIComponent('周小山') })
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pagesShop/plp/plp', $page: { id: 1, fullPath, options } }])
  session.forgetUser()
  await needShopUser()
  // The address kept for the return is encoded once, although the page held it encoded twice.
  expect(getAndClearLoginRedirectInfo()).toBe(withQuery('/pagesShop/plp/plp', options))
  // The address for reports is readable, and ownerName and licenseNo keep their keys but lose
  // their values.
  expect(getCurrentPathUrl()).toBe('/pagesShop/plp/plp?name=a&b&ownerName=&licenseNo=&vin=2')
})
