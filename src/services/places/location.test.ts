/*
 * Checks when the user's place is searched for, shared, stored or refused, with `script` as the
 * phone and `answerRequests` as the map service. The stored place is 上海市 while the phone stands in
 * 杭州市, so the name that comes back tells where an answer came from. Fake timers let the waits for
 * a silent phone or map service run out at once.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { script } from '@/platform/browser'
import { answerRequests } from '@/test/uni'
import { getCurrentCity, getCurrentLocation, getLocatedCity } from './location'

const hangzhou = { longitude: 120.15, latitude: 30.28 }
const stored = { cityName: '上海市', cityCode: '310100' }
const addressComponent = { province: '浙江省', city: '杭州市', district: '西湖区', adcode: '330106' }

beforeEach(() => {
  vi.useFakeTimers()
  // With 'no' the first consent counts as given, and `consent` looks at the phone's grant instead
  // of asking.
  uni.setStorageSync('isFirst', 'no')
  uni.setStorageSync('currentLocation', stored)
  script.position = hangzhou
  answerRequests(() => ({ status: '1', info: 'OK', regeocode: { addressComponent } }))
  return () => vi.useRealTimers()
})

const toasts = () => vi.mocked(uni.showToast).mock.calls.map(([options]) => options?.title)

it('whoever wants the place as it is now gets no stored one, not even from a question under way', async () => {
  const [known, found] = await Promise.all([getCurrentLocation(), getCurrentLocation({ anew: true })])
  expect([known.cityName, found.cityName]).toEqual(['上海市', '杭州市'])
})

it('a phone that never answers ends the wait, and holds no later one', async () => {
  script.position = 'slow'
  // Both callers share one search, but each deals with its failure alone: the silent one shows
  // nothing, hence a single toast.
  const [first, silent] = [getCurrentLocation({ anew: true }), getCurrentLocation({ anew: true, silent: true })].map(asked => asked.catch(reason => reason.message))
  await vi.advanceTimersByTimeAsync(15_000)
  expect([await first, await silent, toasts()]).toEqual(['位置信息获取失败', '位置信息获取失败', ['位置信息获取失败']])
  script.position = hangzhou
  // The failed search has cleared `locating`, so this call starts a new one instead of getting the
  // old failure.
  expect((await getCurrentLocation({ anew: true })).cityName).toBe('杭州市')
})

it('asks a new user once, however many want to know, and finds his place anew', async () => {
  uni.removeStorageSync('isFirst')
  // The first caller does not ask for a new search, yet gets 杭州市 too: fresh consent outweighs the
  // stored place.
  const asked = [getCurrentLocation(), getCurrentLocation({ anew: true })]
  expect(uni.showModal).toHaveBeenCalledTimes(1)
  vi.mocked(uni.showModal).mock.calls[0][0]!.success!({ confirm: true, cancel: false } as any)
  expect((await Promise.all(asked)).map(({ cityName }) => cityName)).toEqual(['杭州市', '杭州市'])
})

it.each([
  ['has no answer', () => ({ status: '0', info: 'INVALID_USER_KEY' })],
  ['never answers', () => new Promise(() => {})],
])('a position is one also when the map service %s, and then it names no city', async (_, answer) => {
  answerRequests(answer)
  const asked = [getCurrentLocation({ anew: true }), getLocatedCity({ anew: true }).catch(reason => reason.message), getCurrentCity(true)]
  await vi.advanceTimersByTimeAsync(5_000)
  // The first caller is content with a bare position, the second needs a city and fails, and the
  // third did not ask anew and gets the stored record. `keep` stores nothing without a city code,
  // so that record survives.
  expect(await Promise.all(asked)).toMatchObject([hangzhou, '位置信息获取失败', stored])
  expect([toasts(), uni.getStorageSync('currentLocation')]).toEqual([['位置信息获取失败'], stored])
})

it('whoever has refused to be found is not asked again for the city of a page', async () => {
  script.position = 'refused'
  // This is `defaultCity`, not the stored record of the same name: the refusal is thrown before
  // the stored one is read.
  expect((await getCurrentCity(true)).cityName).toBe('上海市')
  expect(uni.showModal).not.toHaveBeenCalled()
})

it.each([['the app\'s permissions', { position: 'refused' as const }, 'app'], ['the phone\'s location', { locationOn: false }, 'location']])('whoever lacks it is led to %s', async (_, phone, settings) => {
  Object.assign(script, { locationOn: true, calls: [] }, phone)
  // The call fails without waiting for the dialog's answer; the way to the settings follows only
  // when the user confirms.
  await expect(getCurrentLocation({ anew: true })).rejects.toThrow('location off')
  vi.mocked(uni.showModal).mock.calls[0][0]!.success!({ confirm: true, cancel: false } as any)
  await vi.advanceTimersByTimeAsync(1000)
  expect(script.calls).toEqual([['openSettings', settings]])
  // The setup before each test does not restore this switch.
  script.locationOn = true
})
