/*
 * Runs the search history as a visitor and as different users, then checks the prices and badges
 * of found rows. Each letter typed is a search of its own, so a whole list reads as one string,
 * newest first. The history calls act on the list of whoever is logged in at that moment, so their
 * order around `logIn` and `forgetUser` matters.
 */
import { beforeEach, expect, it } from 'vitest'
import { forgetUser, setTokenExpireTime, setUserInfo, setUserToken } from '@/services/session'
import { priceOf } from '@/services/shop/price'
import { addToHistory, clearHistory, readHistory, removeFromHistory } from './history'
import { pricedSku, stateOf } from './kinds'

const words = () => readHistory().map(({ keyWord }) => keyWord).join('')

function logIn(id: string) {
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
  setUserInfo({ id })
}

beforeEach(forgetUser)

// A user's twelfth word finds eleven kept, so the oldest, `a`, is dropped first. Repeating `d`
// then also takes out the old `d`, which leaves ten. A visitor's list isn't cut.
it.each([
  ['a user', 'abcdefghijkl', 'lkjihgfedcb'],
  ['a user', 'abcdefghijkd', 'dkjihgfecb'],
  ['a user', 'aab', 'ba'],
  ['a visitor', 'abcdefghijkl', 'lkjihgfedcba'],
  ['a visitor', 'a ba', 'ab '],
])('%s who has looked for %s finds %s', (who, typed, found) => {
  if (who === 'a user')
    logIn('7')
  ;[...typed].forEach(addToHistory)
  expect(words()).toBe(found)
})

it('nobody sees what another one has looked for', () => {
  addToHistory('v')
  logIn('7')
  addToHistory('a')
  addToHistory('b')
  removeFromHistory(readHistory()[0].id)
  logIn('8')
  expect(words()).toBe('')
  addToHistory('c')
  // This removes the list of user 8 alone; the visitor's `v` has to outlive it.
  clearHistory()
  forgetUser()
  expect(words()).toBe('v')
})

it('a list that cannot be read is an empty one', () => {
  uni.setStorageSync('searchHistory', '{"a"')
  addToHistory('a')
  expect(words()).toBe('a')
})

it.each([
  ['without a way to pay', { realPrice: 1990 }, { cash: 1990 }],
  ['lowered', { buyType: '3', realPrice: 1990, originalPrice: 2990 }, { cash: 1990, cashBefore: 2990 }],
  ['given away', { realPrice: 0, originalPrice: 9900 }, { cash: 0, cashBefore: 9900 }],
  ['with its former price alone', { originalPrice: 9900 }, { cash: 9900 }],
  ['at its usual price', { buyType: 1, realPrice: 1990, originalPrice: '1990', integral: 199 }, { cash: 1990, points: 199, joint: '或' }],
  ['for points alone', { buyType: '2', realPrice: 1990, integral: 199 }, { points: 199 }],
])('a found product %s', (_, sku, price) => {
  expect(priceOf(pricedSku({ id: 1, ...sku }))).toEqual(price)
})

/**
 * The start times below carry no offset, so the badges one second after and one hour before this
 * moment depend on the zone `timeOf` reads them in.
 */
const now = Date.parse('2027-01-05T12:00:00+08:00')
it.each([
  ['97161003', '2027-02-01 10:00:00', 2],
  [97161002, '2027-02-01 10:00:00', 1],
  ['97161001', '2027-01-05 12:00:01', 0],
  ['97161001', '2027-01-05 11:00:00', undefined],
  [undefined, undefined, undefined],
])('an activity in state %s that begins at %s has the badge %s', (activityStatus, startTime, badge) => {
  expect(stateOf({ activityStatus, startTime }, now)).toBe(badge)
})
