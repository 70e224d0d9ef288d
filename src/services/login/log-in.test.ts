/*
 * Runs the login from its entry points down to storage, shop, chat and navigation, with the
 * requests answered in memory. Each request is first noted in `asked`, then answered by the case's
 * own entry in `answers` or by a default, so a case sets only what differs. Time is faked, and
 * what follows a login shows only once a case has advanced the clock far enough. The one-tap part
 * keeps state in its module between cases, which is why its cases begin with `start`.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { script } from '@/platform/browser'
import { maskOf } from '@/services/notices/mask'
import { answerRequests, ok } from '@/test/uni'
import { conversations, onMessage } from '../chat'
import { queryParams } from '../dictionary'
import { setQrCodeId } from '../navigation/attribution'
import { dispatcher } from '../navigation/dispatcher'
import { forgetUser, isLogged, setUserInfo, user } from '../session/index'
import { useAuthStore } from './auth'
import { codeLoginHandler, setLoginCommonData, settleLogin } from './log-in'
import '@/composables/picks'

const asked: { path: string, body: any }[] = []
/**
 * Compares the end of the path, so an expected end can include ids that are part of it, as in
 * `/addQrStatisticsByApplet/42/7`.
 */
const calls = (end: string) => asked.filter(({ path }) => path.endsWith(end))
/**
 * Keyed by the end of a path. The function runs anew for each request, so it may throw, stay
 * pending or replace `answers` itself.
 */
let answers: Record<string, () => unknown> = {}

/**
 * The first has a real name and an identity number, the second has neither: anything of the first
 * that survives a change of user shows up in the second's record.
 */
const people: Record<string, object> = {
  13800138000: { id: '7', nickName: '山野行者', dealerCode: 'SH001', userName: '周小山', idNumber: '51010719900520100X' },
  13800138001: { id: '8', nickName: '林深见鹿' },
}

beforeEach(() => {
  // This fakes `Date` as well, so expiry times and the ages of stored entries move with the
  // advanced timers.
  vi.useFakeTimers()
  setActivePinia(createPinia())
  asked.length = 0
  answers = {}
  answerRequests(async ({ url, data }) => {
    const { pathname: path, searchParams } = new URL(url)
    asked.push({ path, body: data })
    // The case's own answer comes before the defaults and is wrapped by `ok`, so it gives the
    // payload alone. An error thrown there fails the request.
    const own = Object.keys(answers).find(end => path.endsWith(end))
    if (own)
      return ok(await answers[own]())
    // The case of the ended session asks for this and expects the refusal to log the user out.
    if (path.endsWith('/queryParams'))
      return { resultCode: 403 }
    // The token contains the number, which lets a case tell whose token was stored or sent to the
    // car.
    if (path.endsWith('/loginByMobile'))
      return ok({ token: `token-${data.mobile}`, user: { ...people[data.mobile], expireTime: Date.now() + 7 * 86400_000 } })
    // Returned without `ok` because this answer has an envelope of its own. The id is read when
    // the request arrives, so the shop token belongs to whoever is logged in then.
    if (path.endsWith('/getUserByToken'))
      return { code: 10000, queryResult: { list: [{ id: 1, userId: user.value.id, token: `shop-${user.value.id}` }] } }
    // For most requests this comes to `false`. To `queryUnregistRecord` it means that no account
    // is being closed, so `settle` goes on to what follows a login.
    return ok(path.endsWith('/getUserSign') ? `sig-${user.value.id}` : searchParams.has('none'))
  })
  // Vitest runs a function returned from `beforeEach` as the clean-up after the case.
  return () => vi.useRealTimers()
})

const logIn = (mobile: string) => codeLoginHandler({ mobile, smsCode: '1234' })

/** Until the chat, which comes later, knows the user. */
async function chatReady() {
  await vi.advanceTimersByTimeAsync(2000)
  // Advancing fake time does not complete a dynamic import, so it is awaited between the two
  // advances; the second serves timers set after it.
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(100)
}

it('counts the login that was begun last, not the answer that comes last', async () => {
  let answer = () => {}
  answers['/loginByMobile'] = () => {
    // The override removes itself, so it holds back the first login alone and the second gets the
    // default answer.
    answers = {}
    return new Promise(done => answer = () => done({ token: 'late', user: { id: '7', expireTime: Date.now() + 7 * 86400_000 } }))
  }
  const first = logIn('13800138000')
  // Lets the first request reach its handler before the second login starts; otherwise the second
  // could be the one held back.
  await vi.advanceTimersByTimeAsync(10)
  await logIn('13800138001')
  answer()
  // The array is evaluated in order, so the user is read after the late answer has been dealt
  // with. The first login holds number 1 while `newest` is 2, and so it stops before
  // `finishLogin`.
  expect([await first, user.value.id]).toEqual(['unsettled', '8'])
})

it('leaves nothing of one user to the next, in storage, shop or chat', async () => {
  uni.setStorageSync('pushClientId', 'p')
  uni.setStorageSync('app_user_id', '7')
  uni.setStorageSync('isMyCarFlag', true)
  uni.setStorageSync('pick_addressChange', { person: '周小山' })
  await logIn('13800138000')
  await chatReady()
  expect([script.chatUser, conversations.value.length]).toEqual(['7', 3])

  useAuthStore().logout()
  await vi.advanceTimersByTimeAsync(100)
  // `isMyCarFlag` goes because `logout` drops it by name; `forgetUser` alone would leave it.
  expect(uni.getStorageInfoSync().keys.sort()).toEqual(['pushClientId'])
  expect([script.chatUser, conversations.value.length, user.value]).toEqual(['', 0, {}])

  // A new login ends the one before in the same way.
  await logIn('13800138000')
  // There is no log-out between the two: `finishLogin` calls `forgetUser` before it stores the new
  // token and user.
  await logIn('13800138001')
  await chatReady()
  expect(user.value).toEqual({ ...people[13800138001], expireTime: expect.any(Number) })
  expect([uni.getStorageSync('TOKEN_KEY'), uni.getStorageSync('shop_token'), script.chatUser]).toEqual(['token-13800138001', 'shop-8', '8'])
})

// The last column lists the tokens reported as logged out. A guest's login also passes through
// `forgetUser`, but must report nothing.
it.each([
  ['a log-out', () => useAuthStore().logout(), ['token-13800138000']],
  ['an ended session', () => queryParams([1]).catch(() => {}), ['token-13800138000']],
  ['another login', () => logIn('13800138001'), ['token-13800138000']],
  ['a guest\'s login', () => {}, []],
])('the connected car hears of %s', async (_, leave, tokens) => {
  // Makes the case begin as a guest; the calls are emptied after it so that this step is not
  // counted.
  forgetUser()
  script.calls.length = 0
  uni.setStorageSync('calculatorData', 'x')
  await logIn('13800138000')
  await leave()
  expect(script.calls.filter(([name]) => name === 'userLogout')).toEqual(tokens.map(usertoken => ['userLogout', { usertoken }]))
  expect(uni.getStorageSync('calculatorData')).toBe(tokens.length ? '' : 'x')
})

it('forgets with a user what nobody has named, and no guest\'s way, nor what waits under its user\'s id', async () => {
  setUserInfo({ id: '7' })
  // Listed in sorted order, because the sorted keys are compared with it as it stands. `carnival`
  // has to go although `car` stays, so a name that merely begins like a kept one is not spared.
  const waiting = ['CACHE_H5_ARTICLE_REPORT', 'LOGIN_REDIRECT_INFO', 'car', 'isMyCarFlag', 'lottery_paid_7_3', 'pav', 'searchHistory_7', 'unsaved 7 article ']
  for (const key of [...waiting, 'calculatorData', 'carnival', 'whatever comes next'])
    uni.setStorageSync(key, 'x')
  forgetUser()
  expect(uni.getStorageInfoSync().keys.sort()).toEqual(waiting)
})

it('tells with what is bound later when its user has agreed, and forgets it with him', async () => {
  uni.setStorageSync('AGREEMENT_ACCEPT_TIME', '2026-05-01 08:00:00')
  await logIn('13800138000')
  // `finishLogin` reads the time before `forgetUser` and writes it back afterwards; without that
  // it would be empty here.
  expect(setLoginCommonData().agreementAcceptTime).toBe('2026-05-01 08:00:00')
  useAuthStore().logout()
  expect(setLoginCommonData().agreementAcceptTime).toBe('')
})

it('writes neither real name nor identity number to the phone', async () => {
  await logIn('13800138000')
  expect(user.value).toMatchObject({ userName: '周小山', idNumber: '51010719900520100X' })
  const kept = JSON.stringify(uni.getStorageInfoSync().keys.map(key => uni.getStorageSync(key)))
  // Shows that the user was stored at all; otherwise the next check would pass on empty storage.
  expect(kept).toContain('山野行者')
  expect(kept).not.toMatch(/周小山|51010719900520100X/)
})

it.each([['7002', 1, 0], [undefined, 0, 1]])('whose account nobody could ask about stays where he is, and is asked about once more: %s', async (unregistId, pages, missions) => {
  answers['/queryUnregistRecord'] = () => {
    throw new Error('request:fail')
  }
  // The failed question rejects inside `finishLogin`, and `logIn` turns that into a message and
  // `unsettled` while the token stays.
  expect(await logIn('13800138000')).toBe('unsettled')
  expect([isLogged(), uni.getStorageSync('TOKEN_KEY')]).toEqual([true, 'token-13800138000'])
  expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => options?.title)).toEqual(['网络异常，请稍后再试'])
  expect([calls('/createUserMission'), vi.mocked(uni.switchTab).mock.calls, maskOf('1')]).toEqual([[], [], undefined])

  await expect(settleLogin()).rejects.toThrow()
  answers['/queryUnregistRecord'] = () => unregistId
  await settleLogin()
  // Has nothing left to ask, since the answer has cleared `UNSETTLED_LOGIN`. That makes three
  // requests: the login's, the failed repeat and the answered one.
  await settleLogin()
  // `settle` starts what follows without awaiting it, so those requests need a turn before they
  // are counted.
  await vi.advanceTimersByTimeAsync(0)
  expect(calls('/queryUnregistRecord')).toHaveLength(3)
  expect([vi.mocked(uni.navigateTo).mock.calls.length, calls('/createUserMission').length]).toEqual([pages, missions])
})

it('hears the messages that arrive, until it stops listening', async () => {
  await logIn('13800138001')
  await chatReady()
  const texts: string[] = []
  const stop = onMessage(({ payload }) => texts.push(payload.text))
  const write = (text: string) => dispatchEvent(new CustomEvent('chat', { detail: { from: '42', text } }))
  write('你好')
  expect(conversations.value[0]).toMatchObject({ conversationID: 'C2C42', unreadCount: 1 })
  stop()
  write('在吗')
  expect(texts).toEqual(['你好'])
})

describe('after the login', () => {
  const logInWith = async (storage: Record<string, unknown>) => {
    Object.entries(storage).forEach(([key, value]) => uni.setStorageSync(key, value))
    // The next page opens from the `success` callback of `switchTab`, so the mock has to call it.
    vi.mocked(uni.switchTab).mockImplementation(((options: { success: () => void }) => options.success()) as never)
    await logIn('13800138000')
    // Goes past the 850 ms that `openSoon` waits before it opens a page above the tab.
    await vi.advanceTimersByTimeAsync(900)
  }
  const ago = (seconds: number) => Date.now() - seconds * 1000

  it.each([[599, 1], [601, 0]])('the page wanted %i s ago opens: %i', async (seconds, times) => {
    await logInWith({ LOGIN_REDIRECT_INFO: { targetUrl: '/pagesShop/cart/cart', timestamp: ago(seconds) } })
    expect(vi.mocked(uni.navigateTo).mock.calls).toHaveLength(times)
    // The entry is used up in both cases, whether its page was opened or had expired.
    expect(uni.getStorageSync('LOGIN_REDIRECT_INFO')).toBe('')
  })

  it.each([[299, 1], [301, 0]])('an article read %i s ago is reported: %i', async (seconds, times) => {
    await logInWith({ CACHE_H5_ARTICLE_REPORT: { params: { id: 3 }, time: ago(seconds) } })
    expect(calls('/reportH5Article')).toHaveLength(times)
    expect(uni.getStorageSync('CACHE_H5_ARTICLE_REPORT')).toBe('')
  })

  // `homeTab` subtracts 98231001 to get an index: 98231002 gives 1 and '98231004' gives 3.
  // 98231005 gives 4, beyond the four tabs allowed, and a missing value gives NaN; both fall back
  // to the first tab.
  it.each([[98231002, '/pages/community/index'], ['98231004', '/pages/mall/index'], [98231005, '/pages/index/index'], [undefined, '/pages/index/index']])('home %s is %s', async (defaultPage, tab) => {
    answers['/pageByMobile'] = () => ({ defaultPage })
    await logInWith({})
    expect(uni.switchTab).toHaveBeenCalledWith(expect.objectContaining({ url: tab }))
  })

  it('the code that led here is credited once', async () => {
    setQrCodeId('42')
    await logInWith({})
    await logInWith({})
    expect(calls('/addQrStatisticsByApplet/42/7')).toHaveLength(1)
  })

  it.each([
    ['after 44 s', 44, '7', 1],
    ['once somebody else is there', 12, '8', 0],
    ['never', Infinity, '7', 0],
  ])('the phone learns %s under which id notices reach it', async (_, seconds, id, reports) => {
    script.pushId = undefined
    await logInWith({})
    // Capped at 60 because the clock cannot be advanced by Infinity.
    await vi.advanceTimersByTimeAsync(Math.min(seconds, 60) * 1000)
    setUserInfo({ id })
    script.pushId = seconds === Infinity ? undefined : 'push-7'
    // Leaves time for the id to be noticed, and for a second report to show up if there were one.
    await vi.advanceTimersByTimeAsync(60_000)
    expect(calls('/updateAppUser').map(({ body }) => body.deviceId)).toEqual(Array.from({ length: reports }, () => 'push-7'))
  })

  it('what fails beside it changes nothing', async () => {
    const broken = () => {
      throw new Error('request:fail')
    }
    // `/queryUnregistRecord` is not among them, since its failure does leave a login unsettled.
    answers = Object.fromEntries(['/getUserByToken', '/pageByMobile', '/createUserMission', '/saveUserActiveFlow'].map(end => [end, broken]))
    await logInWith({})
    expect(vi.mocked(uni.switchTab).mock.calls[0][0]).toMatchObject({ url: '/pages/index/index' })
  })
})

describe('the login with one tap', async () => {
  const { initYdLogin } = await import('./one-tap')
  const { playedPlugin } = await import('@/platform/plugins')
  const opened = () => vi.mocked(uni.navigateTo).mock.calls.map(([{ url }]) => url)
  const toasts = () => vi.mocked(uni.showToast).mock.calls.map(([options]) => options?.title)

  async function start(changes: object = {}, oneTap: typeof script.oneTap = 'agree') {
    Object.assign(script, { sim: '13800138000', oneTap })
    // Starts `prepare` anew, which sets `offered` again whatever the case before has left there.
    initYdLogin({ ...playedPlugin('YD-Login', script) as any, ...changes })
    await vi.advanceTimersByTimeAsync(100)
  }

  it('asks three times for the number, and then for the user to type it', async () => {
    await start()
    answers['/onlineCheck'] = () => new Promise(() => {})
    dispatcher()
    // Each attempt waits 5000 ms for an answer and then pauses 500 ms, so three take 16,500 ms. At
    // 15,900 the third is still waiting; 1500 ms later the login page is open.
    await vi.advanceTimersByTimeAsync(15_900)
    expect(opened()).toEqual([])
    await vi.advanceTimersByTimeAsync(1500)
    expect([opened(), toasts(), calls('/onlineCheck').length]).toEqual([['/pages/login/login'], ['获取手机号失败，请重试'], 3])
  })

  it.each([[119, 1], [121, 2]])('uses the operator\'s word for two minutes: after %i s it is number %i', async (seconds, words) => {
    await start()
    answers['/onlineCheck'] = () => '13800138000'
    answers['/loginByMobileQuick'] = () => ({ token: 't', user: { id: '7', expireTime: Date.now() + 7 * 86400_000 } })
    // `start` has already used 100 ms. At 119 s the word fetched there still serves; at 121 s it
    // is over the 120,000 ms limit and a second one is fetched.
    await vi.advanceTimersByTimeAsync(seconds * 1000 - 100)
    dispatcher()
    await vi.advanceTimersByTimeAsync(1000)
    expect(calls('/loginByMobileQuick')[0].body.token).toBe(`number-13800138000-${words}`)
    // Whoever logs in again wants another account.
    dispatcher()
    await vi.advanceTimersByTimeAsync(100)
    expect(opened()).toEqual(['/pages/login/login'])
  })

  it.each(['registerWithBusinessID', 'shouldQuickLogin', 'getPhoneNumberCompletion'])('lets the user type a number that the operator does not know: %s', async (question) => {
    // The callback is the last argument of all three methods, so `pop` finds it whether or not
    // options come before it.
    await start({ [question]: (...details: any[]) => details.pop()({ success: false }) })
    script.calls = []
    dispatcher()
    await vi.advanceTimersByTimeAsync(100)
    expect([opened(), script.calls]).toEqual([['/pages/login/login'], []])
  })

  it('does not wait for an operator who never answers', async () => {
    await start({ shouldQuickLogin: () => {} })
    dispatcher()
    // `run` gives the operator 3000 ms from the tap: 2800 falls short of that, 3100 is past it.
    await vi.advanceTimersByTimeAsync(2800)
    expect(opened()).toEqual([])
    await vi.advanceTimersByTimeAsync(300)
    expect(opened()).toEqual(['/pages/login/login'])
  })

  it('closes a page that nobody answers, and offers it again', async () => {
    await start({}, 'nothing')
    dispatcher()
    // Dropped, because the first run is still going on; it must not bring a second page or
    // message.
    dispatcher()
    await vi.advanceTimersByTimeAsync(61_000)
    expect([opened(), toasts()]).toEqual([[], ['长时间未操作，请重新发起登录']])
    script.calls.length = 0
    dispatcher()
    await vi.advanceTimersByTimeAsync(100)
    // An idle end keeps both the offer and the word, so the operator's page comes up again at
    // once.
    expect(script.calls).toEqual([['operatorPage']])
  })
})
