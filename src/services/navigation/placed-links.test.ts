/*
 * Checks the links that operators place: first how a field is put into an address, then how the
 * type of a link decides whether and where it opens. Each jump brings a channel, which may appear
 * in the address for one type only.
 */
import { expect, it } from 'vitest'
import { went } from '../../test/uni'
import { jumpDetail, withField } from './placed-links'

// An older x is taken out and the new one goes to the end. Names are compared whole, so xx stays,
// and "%26" is left encoded.
it.each([
  ['/a', '/a?x=1'],
  ['/a?b=2', '/a?b=2&x=1'],
  ['/a?x=0&b=%26&xx=3', '/a?b=%26&xx=3&x=1'],
])('a field joins %s', (link, expected) => expect(withField(link, 'x', '1')).toBe(expected))

const web = (url: string) => `/pages/webview/webview?url=${encodeURIComponent(url)}`

// Type 97471001 adds the channel, as number or text, but a tab drops it with the query. Type
// 97471015 shuts out web addresses. A path with "http" inside its query is still a path, and an
// empty link gets no channel and opens nothing.
it.each([
  [97471001, '/pages/mall/index', '/pages/mall/index'],
  ['97471001', '/pagesIndex/road/detail?id=1', '/pagesIndex/road/detail?id=1&channel=banner'],
  [97471001, 'https://h/x', web('https://h/x?channel=banner')],
  [97471006, 'https://h/x', web('https://h/x')],
  [97471015, 'https://h/x', undefined],
  [97471002, '/pagesIndex/topic-list/index?from=http://x', '/pagesIndex/topic-list/index?from=http://x'],
  [97471001, '', undefined],
] as const)('a link of type %s to %s', (type, link, url) => {
  jumpDetail(link, type, { channel: 'banner', source: 'Banner' })
  expect(went()).toEqual(url ? [url] : [])
})

it.each([97471012, '97471014'])('a page of type %s opens in the app itself', (type) => {
  jumpDetail('/pagesIndex/road/detail?id=1', type, { channel: 'banner', source: 'Banner' })
  // The bare path shows that no web view was put around the page.
  expect(uni.navigateTo).toHaveBeenCalledWith(expect.objectContaining({ url: '/pagesIndex/road/detail?id=1' }))
})
