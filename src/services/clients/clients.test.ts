/*
 * Drives the main and the shop client against a faked `uni.request` and checks what is sent, what
 * an answer is turned into and when a session ends. A test sets `envelope` or its own answering
 * function, makes a call, then reads `asked`, the stored session or the mocks of `uni`. The clock
 * is fake, so expiry times can be compared exactly and delayed jumps happen only when a test
 * advances the time. A main call without a valid token first makes a visitor login, which then
 * stands in `asked` before the call itself.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { answerRequests, ok } from '../../test/uni'
import * as session from '../session'
import { currentShopUser } from '../shop/user'
import { Failure, SessionEnded } from './failure'
import { main } from './main'
import { shopReq } from './shop'

const HOUR = 3600_000
const asked: { path: string, query: URLSearchParams, headers: Record<string, string>, method?: string, body: any }[] = []
/**
 * What all requests but the visitor login are answered with, unless a test replaces the answering
 * function.
 */
let envelope: unknown

beforeEach(() => {
  vi.useFakeTimers()
  // Without this a token from the test before would still be valid, and the visitor login that
  // several tests count on would not take place.
  session.forgetUser()
  asked.length = 0
  envelope = ok('data')
  answerRequests(({ url, header, method, data }) => {
    const { pathname, searchParams } = new URL(url)
    asked.push({ path: pathname, query: searchParams, headers: header!, method, body: data })
    return pathname.endsWith('/quickLogin') ? ok({ token: 'visitor', user: { expireTime: Date.now() + 24 * HOUR } }) : envelope
  })
  // Vitest runs a function returned from `beforeEach` after the test.
  return () => vi.useRealTimers()
})

const path = '/content/queryPage'
/**
 * `raw` hands the text 'data' on as it is; the plain `main.post` expects a record and would make
 * null of it.
 */
const call = main.post.raw(path)
const calls = (end: string) => asked.filter(request => request.path.endsWith(end))

// Ten calls find no valid token and wait for the same `pendingVisitor`. It is cleared once the
// login has ended, so a later call can log in again.
it('makes one visitor login for all calls that start together', async () => {
  await Promise.all(Array.from({ length: 10 }, () => call()))
  expect(calls('/quickLogin')).toHaveLength(1)
  expect(calls(path).map(request => request.headers.token)).toEqual(Array.from({ length: 10 }, () => 'visitor'))
})

it('a visit that opens late leaves a login that has overtaken it', async () => {
  answerRequests(({ url }) => {
    if (!url.includes('/quickLogin'))
      return envelope
    // The user's own login is finished before the visitor's answer arrives. `openVisit` looks at
    // the session again after its wait and then stores nothing; without that second look 'visitor'
    // would replace 'mine'.
    session.setUserToken('mine')
    session.setTokenExpireTime(Date.now() + 24 * HOUR)
    return ok({ token: 'visitor', user: { expireTime: Date.now() + 24 * HOUR } })
  })
  await call()
  expect(session.token.value).toBe('mine')
})

// A token with less than an hour left is no longer sent: at 59 minutes a visitor login comes
// first, at 61 the old token goes out. `validToken` slides the end in both cases, so the visitor's
// 24 hours become a week too.
it.each([[59, 'visitor'], [61, 'old']])('with %i minutes left it sends the %s token, and slides the end to a week', async (minutes, token) => {
  session.setUserToken('old')
  session.setTokenExpireTime(Date.now() + minutes * 60_000)
  await call()
  expect(calls(path)[0].headers.token).toBe(token)
  expect(Number(session.expireTime.value)).toBe(Date.now() + 7 * 24 * HOUR)
})

it('signs GET and POST, and neither PUT nor DELETE', async () => {
  await main.get('/club/{id}')({ id: 3, none: undefined })
  await main.post('/club')({ name: 'x' })
  await main.put('/club/{id}')({ id: 3 })
  await main.delete('/club')()
  // The first request is the visitor login, hence `slice(1)`, and `asked[1]` below is the GET.
  expect(asked.slice(1).map(({ headers, query }) => [Boolean(headers.sign), query.has('nonce'), headers.token])).toEqual([
    [true, true, 'visitor'],
    [true, true, 'visitor'],
    [false, false, 'visitor'],
    [false, false, 'visitor'],
  ])
  // `id` has gone into the path, and a field that is `undefined` is left out of the query instead
  // of being sent as a word.
  expect(asked[1].query.has('none')).toBe(false)
})

it('sends no token to a whole address, and none on a path that needs none', async () => {
  await main.get('https://example.com/http')()
  await main.post('/loginpage/v1/loginByMobile')({})
  // Two entries in all also prove that no visitor login was made for these calls.
  expect(asked.map(({ headers }) => headers.token)).toEqual([undefined, undefined])
})

// 500 and 405 are told by `message`, and a null there reads as an empty text. 5001 lies above
// 5000, so `errMsg` counts. The last three have no numeric `resultCode` and are taken for no
// answer at all, which is what `answered` tells apart.
it.each([
  [{ resultCode: 500, message: '服务器忙' }, '服务器忙', true],
  [{ resultCode: 405, message: null }, '', true],
  [{ resultCode: 5001, errMsg: '余额不足' }, '余额不足', true],
  // What a hotel's network answers in place of the back end, and a gateway
  ['<html>Wi-Fi</html>', '网络异常，请稍后再试', false],
  [{ status: 'ok' }, '网络异常，请稍后再试', false],
  [null, '网络异常，请稍后再试', false],
])('%j is a failure, which only whoever waits for it tells', async (body, message, answered) => {
  envelope = body
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 2 * HOUR)
  await expect(call()).rejects.toMatchObject({ message, answered, shown: false })
  await expect(shopReq.post('/order')()).rejects.toBeInstanceOf(Failure)
  // Rejecting alone shows nothing; a toast appears only when somebody calls `tell`.
  expect(uni.showToast).not.toHaveBeenCalled()
})

// The first `tell` uses up the failure, so the second, from another place that caught the same
// object, adds no toast.
it('a failure is read once, whoever hands it on', () => {
  const failure = new Failure('')
  failure.tell('提交失败')
  failure.tell()
  expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => options?.title)).toEqual(['提交失败'])
})

// `service` puts `noAnswer` in place of the transport's own text.
it('a broken line is told in the user\'s words', async () => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 2 * HOUR)
  answerRequests(() => {
    throw new Error('request:fail timeout')
  })
  await expect(call()).rejects.toMatchObject({ message: '网络异常，请稍后再试', answered: false, shown: false })
})

interface Day { id: number, name: string, hours: { at: string }[] }
const none = { rows: [], total: 0 }
/**
 * What is left of a row with nothing but an id once `least` has filled the gaps.
 */
const bare = { id: 1, name: '', hours: [] }

/** What each kind of endpoint makes of an answer: a record, a list, a page, the shop's list, a single value */
it.each<[answer: unknown, record: unknown, list: unknown[], page: unknown, value: unknown]>([
  [null, null, [], none, null],
  ['x', null, [], none, 'x'],
  [7, null, [], none, 7],
  [{}, null, [], { rows: [] }, 'failed'],
  [[null, {}], null, [], none, 'failed'],
  [[{ id: 1 }], null, [bare], none, 'failed'],
  [{ id: 1, name: null, hours: 'x', rows: null, total: '3' }, { ...bare, total: '3' }, [], { rows: [], total: 3 }, 'failed'],
  [{ id: 1, hours: [null, { at: null }, {}], rows: [{ id: 1 }, null] }, { ...bare, hours: [{ at: '' }], rows: [{ id: 1 }] }, [], { rows: [bare] }, 'failed'],
  [{ name: 'x' }, 'failed', [], { rows: [] }, 'failed'],
])('of %j each endpoint makes what it has said', async (data, record, list, page, value) => {
  // The row inside `hours` gives the shape of one entry and is no default: missing hours become an
  // empty list. Of `[null, { at: null }, {}]` one entry `{ at: '' }` remains, since null and an
  // empty record do not count as rows.
  const least = { name: '', hours: [{ at: '' }] as [{ at: string }] }
  // Only a failure for want of a usable answer becomes 'failed'. Another reason is returned itself
  // and so fails the comparison.
  const told = (call: Promise<unknown>) => call.catch(reason => reason instanceof Failure && !reason.answered ? 'failed' : reason)
  envelope = ok(data)
  expect(await told(main.get<Day>('/x', least, 'id')())).toEqual(record)
  expect(await main.get.list<Day>('/x', least, 'id')()).toEqual(list)
  // No needed field can be named for a page. A total of '3' is turned into 3, and one that is
  // missing stays `undefined`, which `toEqual` overlooks.
  expect(await main.post.page<Day>('/x', least)({ numb: 1, size: 20, param: {} })).toEqual(page)
  expect(await told(main.get.value('/x')())).toBe(value)
  envelope = { code: 10000, queryResult: { list: data } }
  expect((await shopReq.post<Day>('/x', { least, needs: ['id'] })()).queryResult.list).toEqual(list)
})

it.each([
  ['a field', { id: 1, name: null }, { id: 1, name: undefined }],
  ['one that lies deep', { id: 1, rule: { skus: [{ id: 2, price: null }] } }, { id: 1, rule: { skus: [{ id: 2, price: undefined }] } }],
  ['a day of which nothing is told', { id: 1, days: [{ '2027-01-02': null }, null, {}] }, { id: 1, days: [{ '2027-01-02': undefined }] }],
  ['all that there is', { id: null }, { id: undefined }],
])('%s that is `null` is missing, and keeps its name', async (_, sent, read) => {
  envelope = ok(sent)
  // `toStrictEqual` is needed here, because `toEqual` does not tell a key that holds `undefined`
  // from one that is absent.
  expect(await main.get('/x')()).toStrictEqual(read)
  expect(await main.get.raw('/x')()).toStrictEqual(read)
  envelope = ok([sent])
  expect(await main.get.list('/x')()).toStrictEqual([read])
  envelope = ok({ rows: [sent], total: null })
  // The null total has to be `undefined` before the page is read, as `Number(null)` would claim 0
  // rows.
  expect(await main.post.page('/x')({ numb: 1, size: 20, param: {} })).toStrictEqual({ rows: [read], total: undefined })
  envelope = { code: 10000, queryResult: { list: [sent], more: sent }, data: sent }
  expect(await shopReq.post('/x')()).toStrictEqual({ code: 10000, queryResult: { list: [read], more: read }, data: read })
})

it.each([
  [{ token: 't', user: { expireTime: 7 } }, 7],
  [{ token: 't', user: { expireTime: null } }, 'failed'],
  [{ token: 't', user: null }, 'failed'],
  [{ user: { expireTime: 7 } }, 'failed'],
])('of %j there is an answer only with what it needs, however deep', async (data, answer) => {
  envelope = ok(data)
  // A need with a dot leads into a nested record. One missing need fails the whole answer.
  const login = main.get<{ token: string, user: { expireTime: number } }>('/x', {}, 'token', 'user.expireTime')
  expect(await login().then(found => found!.user.expireTime, () => 'failed')).toBe(answer)
})

// These are codes of the envelope and not HTTP statuses: 404 is not among the refused ones, and
// 5000 is the last that is not above `DETAILED`.
it.each([404, 5000])('code %i is a success', async (resultCode) => {
  envelope = { resultCode, data: 'data' }
  expect(await call()).toBe('data')
})

it('ends the session once for two answers with 403', async () => {
  session.setUserInfo({ id: 7 })
  uni.setStorageSync('shop_token', 's')
  await call()
  envelope = { resultCode: 403 }
  await expect(call()).rejects.toBeInstanceOf(SessionEnded)
  // The second 403 comes at 1500 ms and starts the 2000 ms anew, so the jump is due at 3500: not
  // yet at 3000, and once after the last 500.
  vi.advanceTimersByTime(1500)
  await expect(call()).rejects.toBeInstanceOf(SessionEnded)
  vi.advanceTimersByTime(1500)
  expect(uni.switchTab).not.toHaveBeenCalled()
  vi.advanceTimersByTime(500)
  expect(uni.switchTab).toHaveBeenCalledTimes(1)
  expect([uni.getStorageSync('USER_KEY'), uni.getStorageSync('shop_token')]).toEqual(['', ''])
})

it('says nothing to whoever has ended the session himself, and leads nobody out of his next login', async () => {
  await call()
  answerRequests(() => {
    // The session is gone before the 403 arrives. The token that was sent no longer matches the
    // empty one, so the call ends without toast or jump.
    session.forgetUser()
    return { resultCode: 403 }
  })
  await expect(call()).rejects.toBeInstanceOf(SessionEnded)
  vi.advanceTimersByTime(2000)
  expect([uni.showToast, uni.switchTab].map(told => vi.mocked(told).mock.calls)).toEqual([[], []])

  answerRequests(({ url }) => url.includes('quickLogin') ? ok({ token: 't', user: { expireTime: Date.now() + 24 * HOUR } }) : { resultCode: 403 })
  await expect(call()).rejects.toBeInstanceOf(SessionEnded)
  expect(uni.showToast).toHaveBeenCalledTimes(1)
  // The login page lies beneath the protocol page and still counts as logging in, so the timer
  // leads nobody away.
  const stack = vi.spyOn(globalThis, 'getCurrentPages').mockReturnValue([{ route: 'pages/login/login' }, { route: 'pages/webview/protocol-confirm' }] as any)
  vi.advanceTimersByTime(2000)
  stack.mockRestore()
  expect(uni.switchTab).not.toHaveBeenCalled()
})

it('keeps the session of whoever has logged in since the call was made', async () => {
  await call()
  answerRequests(() => {
    session.setUserToken('new')
    session.setUserInfo({ id: 8 })
    return { resultCode: 403 }
  })
  // The 403 belongs to the visitor's token and not to 'new'. It becomes a failure without text,
  // and the later session stays untouched.
  await expect(call()).rejects.toMatchObject({ name: 'Failure', message: '' })
  expect([session.token.value, session.user.value.id]).toEqual(['new', 8])
})

it('hands over the shop\'s whole answer, and drops its session alone', async () => {
  uni.setStorageSync('shop_token', 's')
  const order = shopReq.post('/order')
  const list = { list: [1], total: 1 }
  envelope = { code: 10000, queryResult: list }
  expect(await order({ id: 1 })).toMatchObject({ queryResult: list })
  // The shop's request is the first one made: it carries its own token and needs no visitor login.
  expect(asked[0].headers).toMatchObject({ 'Authorization': 's', 'user-source': 'app' })

  envelope = { code: 10001, message: '库存不足' }
  await expect(order()).rejects.toMatchObject({ message: '库存不足', shown: false })

  envelope = { code: 10719, message: '请重新登录' }
  // With `hideErr` the same code is a plain rejection; without it, the next call ends the shop's
  // session.
  await expect(shopReq.post('/order', { hideErr: true })()).rejects.not.toBeInstanceOf(SessionEnded)
  await expect(order()).rejects.toBeInstanceOf(SessionEnded)
  vi.advanceTimersByTime(500)
  expect(uni.getStorageSync('shop_token')).toBe('')
  expect(vi.mocked(uni.reLaunch).mock.calls[0][0]).toMatchObject({ url: '/pages/mall/index' })
})

it('asks for no other session while the shop refuses the one that it has just given', async () => {
  // Asks for the shop's user, has an order refused, and lets 500 ms pass so that the shop's
  // session is dropped before the next round. Answers whether a user was given.
  const spend = async (minutes: number) => {
    vi.advanceTimersByTime(minutes * 60_000)
    const user = await currentShopUser()
    await shopReq.post('/order')().catch(() => {})
    vi.advanceTimersByTime(500)
    return Boolean(user)
  }
  answerRequests(({ url }) => url.endsWith('/getUserByToken') ? { code: 10000, queryResult: { list: [{ userId: 7, token: 's' }] } } : { code: 10719 })
  const logIn = (token: string) => {
    session.setUserToken(token)
    session.setTokenExpireTime(Date.now() + 24 * HOUR)
    session.setUserInfo({ id: 7 })
  }
  logIn('first')
  // The rounds run one after the other. The refusal in the first blocks the next two, even an hour
  // later; only another main login lifts this.
  expect([await spend(0), await spend(0), await spend(60)]).toEqual([true, false, false])
  logIn('second')
  expect(await spend(0)).toBe(true)
})
