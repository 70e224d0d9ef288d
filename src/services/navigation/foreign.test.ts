/*
 * Checks what `foreignLink` makes of links from outside: those that open, strangers' sites that
 * get the barred web view, and pages that stay closed however they are written. The last test runs
 * over the routes of the app itself, which are read with their sources from `src/pages.json` when
 * the file loads. Those paths are relative, so the tests have to start from the project's root.
 */
import { existsSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { config } from '../config'
import { foreignLink } from './foreign'
import { isLinked } from './linked'

/** Every route, with its page as it is written */
const routes = new Map<string, string>()
let folder = ''
// Order matters here: a "root" sets the folder for the paths after it, and paths before the first
// one have none. A page whose source is not found gets an empty text.
for (const [, kind, path] of readFileSync('src/pages.json', 'utf8').matchAll(/"(root|path)": "([^"]+)"/g)) {
  if (kind === 'root')
    folder = `${path}/`
  else
    routes.set(`/${folder}${path}`, ['vue', 'nvue'].map(end => `src/${folder}${path}.${end}`).filter(existsSync).map(file => readFileSync(file, 'utf8')).join())
}

const tree = `${config.nestedH5URL}/quro_new_h5`
const wap = `${config.H5URL}/quro_wap/pages/near-shop/index?from=app`
const [campaign] = config.campaignHosts
/**
 * Begins like the app's own site, but the host ends in "login.example", so a comparison of
 * beginnings alone would take it for the app's.
 */
const stranger = 'https://quro.cn.login.example/a?b=1'
/**
 * Encoding keeps the "?" and "&" of the inner address within the one field `url`.
 */
const inside = (page: string, url: string, more = '') => `/pages/${page}?url=${encodeURIComponent(url)}${more}`
const named = `${inside('webview/webview', stranger)}&stranger=1`

// Some links change on their way: `from=share` is dropped from the shared page, and "return%55rl"
// decodes to `returnUrl`, which is filtered out while `a=1` stays.
it.each([
  ['a page', '/pagesIndex/road/detail?id=12&title=a%26b', '/pagesIndex/road/detail?id=12&title=a%26b'],
  ['the login', '/pages/login/login', '/pages/login/login'],
  ['a shared page', `${tree}/pagesIndex/road/detail?from=share&id=12`, '/pagesIndex/road/detail?id=12'],
  ['a page in the host', inside('webview/index', `${tree}/pages/mine/index`), '/pages/mine/index'],
  ['the older site in the host', inside('webview/index', wap, '&dealerShortname=a%26b'), inside('webview/index', wap, '&dealerShortname=a%26b')],
  ['a campaign', inside('webview/webview', `${campaign}/a`), inside('webview/webview', `${campaign}/a`)],
  ['the customer service', '/pages/webview/webview?type=chat', '/pages/webview/webview?url=&type=chat'],
  ['a page that would lead on', '/pagesMine/data/index?return%55rl=%2Fpages%2Flogin%2Flogout&a=1', '/pagesMine/data/index?a=1'],
])('%s opens', (_, link, opened) => expect(foreignLink(link)).toBe(opened))

// Each spelling has to end in the same link. With two `url` fields the later one is judged,
// "a%26url" is a field of another name, and `type=x` is lost because a stranger's site keeps no
// other fields.
it.each([
  ['by itself', stranger],
  ['in the host', inside('webview/index', stranger)],
  ['in the host, by a name in other signs', inside('webview%2Findex', stranger)],
  ['in the host, after a better one', `/pages/webview/index?url=${encodeURIComponent(wap)}&url=${encodeURIComponent(stranger)}`],
  ['in the host, with a field that holds two', `/pages/webview/index?a%26url=x&url=${encodeURIComponent(stranger)}`],
  ['in a host within the host', inside('webview/index', tree + inside('webview/index', stranger))],
  ['as another kind of page', inside('webview/webview', stranger, '&type=x')],
])('a stranger\'s site %s gets the bar with its name', (_, link) => {
  expect(foreignLink(link)).toBe(named)
})

const site = encodeURIComponent(stranger)
/**
 * Pages that the app opens itself but a link must not. Some also carry a stranger's site in `url`
 * or `src`, and that must not open in their place either.
 */
const closed = [
  '/pages/login/logout?unregistId=1',
  '/pages/sub/order/pay?plateform=app&from=SMALL&tradeId=t5',
  '/pagesCar/store/pay-mode?orderNo=5&amount=1',
  '/pagesCar/result/result?type=success',
  '/pagesCar/bind/confirm?from=add&dataInfo=%7B%7D',
  '/pagesMine/focus/follow-success',
  '/pagesMine/result/index',
  '/pagesMine/sign-in/index?id=1',
  '/pagesShopOrder/order/payResult?id=1',
  '/pages/login/input-code?mobile=13800138000',
  '/pages/common/pay?orderId=1',
  '/pages/common/pay-success?title=a',
  `/pages/webview/pay?src=${site}`,
  `/pages/webview/protocol-confirm?src=${site}`,
  `/pages/webview/webview-new?url=${site}`,
  `/pages/webview/webview-person?url=${site}&title=a`,
  `/pages/startup/startup-h5?url=${site}`,
  `/pagesCar/store/pay-webview?src=${site}`,
]

// Each function rewrites a closed link without changing where it leads: in other signs,
// "/pages/login/logout" becomes "/pages%2F%6Cogin/logout".
it.each([
  ['as it is', (link: string) => link],
  ['without its first sign', (link: string) => link.slice(1)],
  ['in other signs', (link: string) => link.replace('/pages/', '/pages%2F').replace('log', '%6Cog')],
  ['by a way around', (link: string) => link.replace('/pages', '/pagesMine/../pages')],
  ['as a whole address', (link: string) => tree + link],
  ['as a whole address in other signs', (link: string) => (tree + link).replace('quro_new', '%71uro_new')],
  ['as a whole address by a way around', (link: string) => (tree + link).replace('/quro_new', '/x/../quro_new')],
  ['in the host', (link: string) => inside('webview/index', tree + link)],
  ['in the host by a way around', (link: string) => inside('webview/index', (tree + link).replace('/quro_new', '/x/../quro_new'))],
  ['on the start page of the page tree', (link: string) => inside('startup/startup-h5', link)],
])('what is closed stays closed %s', (_, written) => {
  // Collects the links that did open, so a failure names them.
  expect(closed.filter(link => foreignLink(written(link)))).toEqual([])
})

it.each([
  'https://quro.cn@login.example/',
  'https://quro.cn\\@login.example/',
  'https:///login.example/',
])('a site that hides its name does not open: %s', (url) => {
  // What stands before an "@" can be a user name and not the site, and three slashes leave the
  // place of the host empty. `siteLink` then finds no host to show in the bar and gives an empty
  // text, by itself as in the host.
  expect([foreignLink(url), foreignLink(inside('webview/index', url))]).toEqual(['', ''])
})

it('of all pages a link opens only those that are named for it, and no payment or outcome is among them', () => {
  const opened = [...routes.keys()].filter(route => foreignLink(`${route}?id=1`))
  // Should the pattern above stop matching `pages.json`, the search for payment pages would pass
  // with nothing to search.
  expect(routes.size).toBeGreaterThan(200)
  // These two are handled before `isLinked` is asked, since what they may show depends on their
  // `url`.
  expect(opened.filter(route => !isLinked(route))).toEqual(['/pages/webview/index', '/pages/webview/webview'])
  // Payment and outcome pages are known by what their source imports or shows, so a new one is
  // found without being listed here.
  expect(opened.filter(route => /use-(?:gateway|outcome)'|<(?:result-card|pay-page)/.test(routes.get(route)!))).toEqual([])
})
