/*
 * Checks how a right's records are read: amounts, tabs, dates, codes and links, and above all
 * which actions a right offers and what a tap on one unit does. Rows override a few fields of a
 * shared right and a shared usable unit. Codes come as numbers in some rows and as text in others,
 * since both have to match.
 */
import type { RightsCodeItem, RightsDetail } from '@/services/api/rights'
import { expect, it } from 'vitest'
import { actionsOf, amountOf, callIn, claimEnd, inFours, isRight, partnerLink, starsOf, tabsOf, urgencyOf, wayOf } from './rights'

const right = { productId: '7', userRightsDetailId: '89', productName: '洗车' }
/**
 * Claimed and usable unless a row says otherwise: an empty `verifyCode` makes it unclaimed.
 */
const unit = (fields: Partial<RightsCodeItem> = {}): RightsCodeItem => ({ productId: '7', productName: '洗车', userRightsProductDetailId: '1', verifyCode: '812345678901', writeOffStatus: 97991001, ...fields })

it('a right is known by its two ids, not by their joined text', () => {
  // Both pairs would join to 789.
  expect([isRight(right, { productId: '7', userRightsDetailId: '89' }), isRight(right, { productId: '78', userRightsDetailId: '9' })]).toEqual([true, false])
})

it('there is a tab for each type that the vehicle has, in the dictionary\'s order', () => {
  const types = [['97901001', '保养'], ['97901002', '救援'], ['97901003', '流量']].map(([code, value]) => ({ code, value }))
  // The rights come in reverse order and the tabs still follow the types; the type without a right
  // gets no tab.
  expect(tabsOf(types, [{ ...right, rightsType: 97901003 }, { ...right, rightsType: '97901001' }]).map(({ label }) => label)).toEqual(['保养', '流量'])
})

// 10 less 3 leaves 7, which is 70 percent. A total of 0 gives a rate of 0 instead of dividing by
// it, and a right without end ignores its counts.
it.each([
  [{ serviceType: 97911001, productNum: 10, usedCount: 3 }, { rate: 70, title: '剩余数量', text: '7', total: '总数10' }],
  [{ serviceType: 97911001, productNum: 0, usedCount: 0 }, { rate: 0, title: '剩余数量', text: '0', total: '总数0' }],
  [{ serviceType: 97911001, productNum: 10, usedCount: 3, useDefine: 98001003 }, { text: '权益数量≥1' }],
  [{ serviceType: 97911003, productNum: 2, productUnit: 97921001, flowFrequency: 97931001 }, { rate: 100, text: '2次/月' }],
  [{ serviceType: 97911004 }, undefined],
])('%o shows %o', (fields, amount) => {
  expect(amountOf({ ...right, ...fields }, type => type === 9792 ? '次' : '月')).toEqual(amount)
})

// The match reaches from the first mark to the last, so inner marks stay in the number; a single
// mark leaves the text whole.
it.each([
  ['请拨打##4008200000##，全年无休', ['请拨打', '4008200000', '，全年无休']],
  ['甲##12##乙##12##丙', ['甲', '12##乙##12', '丙']],
  ['没有##电话', ['没有##电话', '', '']],
  [undefined, ['', '', '']],
])('%s holds a number to be called', (text, parts) => {
  expect(Object.values(callIn(text))).toEqual(parts)
})

it('tells how near the end of a claim is', () => {
  // Missing days count as 7, the first value that is no longer urgent.
  expect([-1, 0, 3, 7, undefined].map(urgencyOf)).toEqual(['已失效', '今晚失效', '即将失效', '', ''])
  expect(claimEnd(unit({ earnTime: '2027-06-28 10:00:00', receivePeriod: '7' }))).toBe('2027-07-5')
})

it('reads codes and stars', () => {
  expect([inFours('812345678901'), inFours('8123456789')]).toEqual(['8123 4567 8901 ', '8123 4567 89'])
  // Stars are what the code exceeds 97981000 by; a 9 is out of range and reads as unrated.
  expect([97981004, '97981001', 97981009, undefined].map(starsOf)).toEqual([4, 1, 0, 0])
})

// The id is escaped, as a bare "+" or "=" could be read differently in a query; the separator
// depends on whether the address already has one.
it.each([
  [['https://a.b/c', 'x+/=', '81'], 'https://a.b/c?oneId=x%2B%2F%3D&verifycode=81'],
  [['https://a.b/c?d=1', 'x'], 'https://a.b/c?d=1&oneId=x'],
] as const)('%o becomes the partner\'s link', (parts, link) => {
  expect(partnerLink(...parts as [string, string, string?])).toBe(link)
})

// One unclaimed unit holds back everything but claiming and the booking details, which depend on
// their address alone. A booked unit still counts for booking, a used one does not. An empty list
// passes as claimed, and the right's type then keeps the other actions away.
it.each<[string, Partial<RightsDetail>, RightsCodeItem[], string]>([
  ['some units unclaimed', { useDefine: 98001002, reserveInfoUrl: 'https://a.b' }, [unit(), unit({ verifyCode: '' })], '领取 预约详情'],
  ['one code for all', { useDefine: 98001002 }, [unit()], '去使用 去预约 使用明细'],
  ['unit by unit', { useDefine: 98001001 }, [unit({ writeOffStatus: '97991005' })], '去预约 使用明细'],
  ['used at a partner\'s', { useDefine: 98001003, isExternal: 12781001 }, [unit()], '去预约 使用明细'],
  ['used at a counter', { useDefine: 98001001 }, [unit({ productType: 97951004 })], '使用明细'],
  ['all used up', { useDefine: 98001001 }, [unit({ writeOffStatus: 97991002 })], '使用明细'],
  ['nothing to count', { serviceType: 97911003 }, [], ''],
])('%s: what can be done', (_, fields, codes, actions) => {
  expect(actionsOf({ ...right, serviceType: 97911001, ...fields }, codes).join(' ')).toBe(actions)
})

// The partner is decided before the code is looked at, so a usable unit without a code still leads
// there. Once booked it no longer does, and its code is not offered for scanning either.
it.each<[Partial<RightsCodeItem>, Partial<RightsDetail>, string | undefined]>([
  [{}, {}, 'scan'],
  [{ verifyCode: '' }, {}, undefined],
  [{ writeOffStatus: 97991002 }, {}, undefined],
  [{ productType: 97951004 }, {}, 'copy'],
  [{ verifyCode: '' }, { isExternal: 12781001 }, 'partner'],
  [{ writeOffStatus: 97991005 }, { isExternal: 12781001 }, undefined],
])('a tap on the unit %o of %o', (item, fields, way) => {
  expect(wayOf(unit(item), { ...right, ...fields })).toBe(way)
})
