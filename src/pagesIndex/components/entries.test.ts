/*
 * Checks where a tap on each kind of entry leads, by comparing the addresses that were opened or
 * the offers that were made. Entries are built by hand or from road book and article records, then
 * go through one helper that fills in a plain context. Every test starts logged out with an empty
 * offer mock, so a test about a user has to log in first.
 */
import type { Entry } from './entries'
import { beforeEach, expect, it, vi } from 'vitest'
import { arrived } from '@/platform/rest'
import * as session from '@/services/session'
import { went } from '@/test/uni'
import { entryOfArticle, entryOfRoad, follow } from './entries'

const offer = vi.fn()
const article = { articleId: '7', articleTitle: '胎压 & 油门' }

function logIn() {
  session.setUserToken('t')
  // One day ahead in milliseconds, so the session cannot run out during a test.
  session.setTokenExpireTime(Date.now() + 86400_000)
  session.setUserInfo({ id: 7 })
}

beforeEach(() => {
  session.forgetUser()
  offer.mockClear()
})

/**
 * Type 0 is in none of the tables, so each test names only the fields that matter to it.
 */
const tap = (entry: Partial<Entry>, context = {}, place = 0) => follow({ type: 0, target: '', extra: '', ...entry }, { from: 'road', gallery: [], ...context }, offer, place)

// Each row has the type, the target and the address expected. All cards get the same extra text,
// yet it shows only for 13141010, whose page takes it as the name. The last type lies within the
// range of cards but has no destination, so nothing opens.
it.each([
  [13141005, 'https://a.b/?c=1&d=2', '/pages/webview/webview?url=https%3A%2F%2Fa.b%2F%3Fc%3D1%26d%3D2'],
  [13141006, '3', '/pagesEvent/activity/detail/detail?id=3&activitytype=offline'],
  [13141008, '', '/pagesCar/usedCar/register-page'],
  [13141010, '3', '/pagesShop/plp/plp?discountId=3&name=%E7%A7%8B%20%26%20%E5%86%AC'],
  [13141011, '', '/pagesCar/make-drive/index?from=road'],
  [13141012, '', '/pagesMine/invite/index'],
  [13141015, '', '/pagesCar/usedCar/register-page'],
  [13141019, '3', '/pagesIndex/recommend/detail?id=3'],
  [13141020, '3', '/pagesIndex/road/detail?id=3'],
  [13141021, '3', '/pages/index/components/video/detail?id=3'],
  [13141022, '3', '/pagesEvent/activity/detail/detail?id=3&activitytype=online'],
  [13141023, '3', '/pagesEvent/activity/detail/detail?id=3&activitytype=offline'],
  [13141024, '3', '/pagesIndex/offroad-route/route-detail?id=3'],
  [13141025, 'C3', '/pagesCommunity/campsite/index?campCode=C3'],
  [13141027, '上海', '/pagesCar/near-shop/shop-h5?from=app&dealerShortname=%E4%B8%8A%E6%B5%B7'],
  [13141028, '3', '/pagesCommunity/club/detail?id=3'],
  [13141029, '/pagesMine/quest/index?tab=2', '/pagesMine/quest/index?tab=2'],
  [13141017, '3', undefined],
])('a card %d with "%s" leads to %s', (type, target, url) => {
  logIn()
  tap({ type, target, extra: '秋 & 冬' })
  expect(went()).toEqual(url ? [url] : [])
})

it('articles and road books name a product differently and lead to the same', () => {
  logIn()
  // The remark must not show up in the address: only a mention takes it as extra, a product takes
  // its code. The id becomes the target, as content does in an article.
  tap(entryOfRoad({ objectType: 13141009, productCode: 'P1', productId: '9', objectRemark: '编辑推荐' }))
  arrived()
  tap(entryOfArticle({ content_type: '13141009', content: '9', content2: 'P1' }))
  expect(went()).toEqual(Array.from({ length: 2 }, () => '/pagesShop/productDetail/productDetail?productCode=P1&spuId=9'))
})

it('of two users called, each opens his own homepage', () => {
  logIn()
  // Place counts from 0, so 1 picks "12" out of "11,12".
  tap({ type: 13141016, target: '11,12', extra: '小满,老周' }, {}, 1)
  expect(went()).toEqual(['/pagesMine/homepage/index?userId=12'])
})

it('activities make their offers on the page', () => {
  logIn()
  // These three types call the offer with the target as activity id and open no page.
  for (const type of [13141013, 13141014, 13141018])
    tap({ type, target: '5' })
  expect(offer.mock.calls).toEqual([['lottery', '5'], ['media', '5'], ['coupon', '5']])
})

it('a promotion page hears of the article, also in a preview, where other cards do nothing', () => {
  logIn()
  // This target holds no promotion link, so the preview ends the tap before any page opens.
  tap({ type: 13141019, target: '3' }, { preview: true, article })
  // The promotion link is recognised before the preview is considered, and its type does not
  // matter. The id and title of the article are added to the query it already has.
  tap({ type: 13141029, target: '/pagesShop/quroDayPage/quroDayPage?id=1' }, { preview: true, article })
  expect(went()).toEqual(['/pagesShop/quroDayPage/quroDayPage?id=1&articleId=7&articleTitle=%E8%83%8E%E5%8E%8B%20%26%20%E6%B2%B9%E9%97%A8'])
})

it('a visitor gets the login', () => {
  tap({ type: 13141019, target: '3' })
  expect(went()).toEqual(['/pages/login/login'])
})
