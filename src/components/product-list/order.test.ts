/*
 * Follows a product order from its first state through taps and filters to the query that is sent,
 * for both kinds of list.
 */
import type { ListKindName, ShopFilterRecord } from './order'
import { expect, it } from 'vitest'
import { firstOrder, queryOf, sorted } from './order'

it.each<[ListKindName, (1 | 2 | 3)[], unknown[]]>([
  ['list', [3, 3, 1], ['', 1, 2, 2]],
  ['search', [3, 3, 2, 3], [undefined, 2, 1, undefined, 2]],
])('the direction that a %s sends after the taps %j', (kind, taps, directions) => {
  // The first order stays in front, so there is one direction more than taps. In a list the first
  // tap on 3 turns '' into 1, the second into 2, and a tap on 1 keeps that 2.
  const orders = taps.reduce((all, tap) => [...all, sorted(all[all.length - 1], tap)], [firstOrder(kind)])
  expect(orders.map(order => queryOf(kind, order).sortDesc)).toEqual(directions)
})

const category = (linkType: string | number) => ({ id: 1, level: 3, navigationName: '帐篷', linkType, linkUrl: '221' })

it.each<[string, ShopFilterRecord, object]>([
  ['prices and a category', { min: 100, max: 900, classList: [category('3')] }, { startPrice: 100, endPrice: 900, productCode: '221' }],
  ['a category that holds no products', { min: 100, max: 900, classList: [category('')] }, { startPrice: 100, endPrice: 900 }],
  ['no category', { min: 100, max: 900, classList: [] }, { startPrice: 100, endPrice: 900 }],
  ['nothing, since the prices never came', { classList: [] }, {}],
])('a filter with %s', (_, filter, sent) => {
  // The trip through JSON drops undefined keys, among them sortDesc, which a search sends with
  // sortType 3 only.
  expect(JSON.parse(JSON.stringify(queryOf('search', { ...firstOrder('search'), filter })))).toEqual({ sortType: 1, ...sent })
})
