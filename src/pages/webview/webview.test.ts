/*
 * Follows an address from the host's web view to the page tree and back: `hostedAddress` wraps it
 * for the start page, and `wantedPath` unwraps it there. Also covers the topic put into a link and
 * the choice of one action among several messages.
 */
import { expect, it } from 'vitest'
import { wantedPath } from '../startup/entry'
import { chosen } from './actions'
import { hostedAddress } from './address'
import { withTopic } from './wish'

const tree = 'https://h.cn/quro_new_h5'

it.each([
  ['a page of the tree', { url: `${tree}/pagesIndex/road/detail?id=1&title=a%26b` }, '/pagesIndex/road/detail?id=1&title=a%26b'],
  ['one that names the tree twice', { url: `${tree}/pagesMine/x?from=quro_new_h5` }, '/pagesMine/x?from='],
  ['one for a dealer', { url: `${tree}/pagesCar/x?a=1`, dealerShortname: '上海&东', seriesId: '7' }, '/pagesCar/x?a=1&form=app&dealerShortname=%E4%B8%8A%E6%B5%B7%26%E4%B8%9C&seriesId=7&seriesName='],
])('%s passes the start page and arrives whole', (_, query, path) => {
  const address = hostedAddress(query)
  // The wrapped address may hold no bare `&` or `?`, or its own query would mix with the start
  // page's.
  expect(address).toMatch(/^https:\/\/h\.cn\/quro_new_h5\/pages\/startup\/startup-h5\?t=\d+&url=[^&?]+$/)
  expect(wantedPath(new URL(address).search)).toBe(path)
})

it('other addresses are shown as they are', () => {
  expect(hostedAddress({ url: 'https://h.cn/quro_wap/near-shop?a=1' })).toBe('https://h.cn/quro_wap/near-shop?a=1')
})

// A missing slash is put in front, a stray `%` does not make decoding fail, and a search without
// `url` gives an empty path.
it.each([
  ['?url=x%2Fquro_new_h5pagesMine%2Fa', '/pagesMine/a'],
  ['?t=1&url=%2FpagesMine%2Fa%3Fb%3D%25', '/pagesMine/a?b=%'],
  ['?url=/pagesMine/100%', '/pagesMine/100%'],
  ['?t=1', ''],
])('%s names the page %s', (search, path) => {
  expect(wantedPath(search)).toBe(path)
})

// The former topic is dropped and the new one goes last, behind the parameters that stay; an empty
// topic changes nothing.
it.each([
  ['/pagesCommunity/article/create?topic=old&from=day', '山野 同行', '/pagesCommunity/article/create?from=day&topic=%E5%B1%B1%E9%87%8E%20%E5%90%8C%E8%A1%8C'],
  ['/pagesCommunity/article/create', 'a', '/pagesCommunity/article/create?topic=a'],
  ['/pagesCommunity/article/create?topic=old', '', '/pagesCommunity/article/create?topic=old'],
  ['/pages/index/index', 'a', '/pages/index/index'],
])('%s with the topic %s', (appUrl, topic, page) => {
  expect(withTopic(appUrl, topic)).toBe(page)
})

// Loading is named second but stands first in the table, so it wins; a name that no entry has
// gives `undefined`.
it.each([
  [['webviewShare', 'webviewLoadFinash'], 'webviewLoadFinash'],
  [['webviewGetAppAccessFineLocation', 'webviewImageSave'], 'webviewImageSave'],
  [['webviewLogin'], undefined],
])('of %s the app does %s', (names, action) => {
  expect(chosen(names.map(action => ({ action })))?.entry.action).toBe(action)
})
