/*
 * Checks with a mocked `uni` that `sendOnce` sends nothing twice unasked. `stand` sets the page on
 * top, and thereby whether the buyer has left; `answer` settles the next question he is asked;
 * `setUserInfo` changes who he is. The tests then look at what comes back, how often `send` ran,
 * and which dialogs or jumps followed. The second call in a test mostly meets the mark that the
 * first has left in the storage.
 */
import { expect, it, vi } from 'vitest'
import { Failure } from './clients/failure'
import { seen, sendOnce } from './send-once'
import { setUserInfo } from './session'

const order = { goods: 'QP1001', quantity: 1 }
const ways = { show: '/pages/orders' }
/**
 * `sendOnce` takes this for a lost answer: it asks the user and gives back undefined instead of
 * throwing.
 */
const lost = () => Promise.reject(new Failure(''))
const refusal = new Failure('库存不足', false, { resultCode: 500 })
const answer = (confirm: boolean) => vi.mocked(uni.showModal).mockImplementationOnce(({ success }: any) => success({ confirm }))
const stand = (id: number, route = 'pages/index/index') => vi.stubGlobal('getCurrentPages', () => [{ route, $page: { id } }])

it('the same is on its way once, and something else beside it, unless it stands in a queue', async () => {
  // Does nothing until `send` runs, which is after the check of the network. The order in the
  // other queue passes that check later, so once it is done `arrive` is the real one.
  let arrive = (_: string) => {}
  const first = sendOnce(order, () => new Promise<string>(done => arrive = done), { ...ways, queue: 'shop' })
  const second = vi.fn(async () => 'second')
  await expect(sendOnce(order, second, ways)).rejects.toThrow('正在提交')
  // Another quantity gives another digest, but the first still holds the turn of the queue `shop`.
  await expect(sendOnce({ ...order, quantity: 2 }, second, { ...ways, queue: 'shop' })).rejects.toThrow('正在提交')
  expect(await sendOnce({ ...order, quantity: 2 }, second, { ...ways, queue: 'store' })).toBe('second')
  await vi.waitFor(() => arrive('first'))
  expect([await first, await sendOnce(order, second, ways)]).toEqual(['first', 'second'])
})

it('an order without an answer is not sent again before its buyer has looked, whoever else buys the same', async () => {
  const look = vi.fn()
  const send = vi.fn(lost)
  setUserInfo({ id: '1' })
  answer(false)
  await sendOnce(order, send, { look })
  // The first "no" left the mark `unheard`, so this call asks again and sends nothing.
  answer(false)
  await sendOnce(order, send, { look })
  expect([send.mock.calls.length, look.mock.calls.length]).toEqual([1, 0])
  setUserInfo({ id: '2' })
  // The marks are now read from `sent_2`, which has none for this order.
  expect(await sendOnce(order, async () => 'another\'s', { look })).toBe('another\'s')
  setUserInfo({ id: '1' })
  answer(true)
  await sendOnce(order, send, { look })
  expect([send.mock.calls.length, look.mock.calls.length]).toEqual([1, 1])
  expect(await sendOnce(order, async () => 'one more', { look })).toBe('one more')
})

it('nothing that follows an order reaches the next user of the phone', async () => {
  setUserInfo({ id: '1' })
  const made = sendOnce(order, async () => {
    setUserInfo({ id: '2' })
    return 'QS1'
  }, ways)
  // It began under `sent_1` and ended under `sent_2`, so the answer is withheld.
  expect(await made).toBeUndefined()
})

it('whoever has left before his order was made hears of it, and is led to it', async () => {
  answer(true)
  const made = sendOnce(order, async () => {
    stand(2)
    return 'QS1'
  }, { show: id => `/pages/orders?id=${id}` })
  // The answer does not wait for the dialog, which runs in the background; hence the wait for the
  // jump.
  expect(await made).toBe('QS1')
  await vi.waitFor(() => expect(uni.navigateTo).toHaveBeenCalledWith(expect.objectContaining({ url: expect.stringContaining('id=QS1') })))
  stand(1)
  expect(vi.mocked(uni.showModal).mock.calls[0][0]).toMatchObject({ content: '您的订单已提交' })
})

it('of something small nobody hears once he has left, and it is not sent twice all the same', async () => {
  const small = { ...ways, small: true }
  const send = vi.fn()
  // The first outcome leaves no mark, so the second round sends too. That one is lost and leaves
  // `unheard`, though no dialog is shown.
  for (const outcome of [async () => {}, lost]) {
    send.mockImplementationOnce(() => {
      stand(2)
      return outcome()
    })
    await sendOnce('好路', send, small)
    stand(1)
  }
  expect(uni.showModal).not.toHaveBeenCalled()
  answer(false)
  await sendOnce('好路', send, small)
  expect([send, uni.showModal].map(call => vi.mocked(call).mock.calls.length)).toEqual([2, 1])
})

it.each([[undefined, '请到我的订单中查看或支付，以免重复下单。'], [{ text: '投票已发起' }, '投票已发起']])('whoever sends once more what is there reads what it is (%j), once', async (made, text) => {
  // A dialog that fails is no answer, so the mark `made` stays. The "no" further down is one, and
  // clears it.
  vi.mocked(uni.showModal).mockImplementationOnce(({ fail }: any) => fail({ errMsg: 'left open' }))
  await sendOnce(text, async () => void stand(2), { ...ways, made })
  await vi.waitFor(() => expect(uni.showModal).toHaveBeenCalledTimes(1))
  stand(1)
  answer(false)
  await sendOnce(text, vi.fn(), { ...ways, made })
  expect(vi.mocked(uni.showModal).mock.calls[1][0]).toMatchObject({ content: text })
  expect(await sendOnce(text, async () => 'next', { ...ways, made })).toBe('next')
})

it.each([
  ['a form gives way to', false, [1, 0]],
  ['a page that is none stays below', true, [0, 1]],
])('%s what its user looks for', async (_, stays, jumps) => {
  stand(1, 'pages/form')
  answer(true)
  await sendOnce([order, stays], lost, { ...ways, stays })
  expect([uni.redirectTo, uni.navigateTo].map(call => vi.mocked(call).mock.calls.length)).toEqual(jumps)
  stand(1)
})

it('whoever has seen by himself what became of it is not asked to look', async () => {
  answer(false)
  await sendOnce(order, lost, ways)
  seen(order)
  expect(await sendOnce(order, async () => 'next', ways)).toBe('next')
})

it('from a form that he comes back to nobody orders the same a second time', async () => {
  const send = vi.fn(async () => 'first')
  await sendOnce(order, send, { ...ways, asksAgain: true })
  // With `asksAgain` the mark `made` is set even while he is still there, and a "no" does not
  // clear it.
  answer(false)
  expect([await sendOnce(order, send, { ...ways, asksAgain: true }), send.mock.calls.length]).toEqual([undefined, 1])
})

it('nobody is asked to look for an order that cannot have left the phone', async () => {
  vi.mocked(uni.getNetworkType).mockImplementationOnce(options => options!.success!({ networkType: 'none', errMsg: '' }))
  const send = vi.fn()
  await expect(sendOnce(order, send, ways)).rejects.toThrow('网络异常')
  expect([send, uni.showModal].map(call => vi.mocked(call).mock.calls.length)).toEqual([0, 0])
})

it('what is refused, or could not even be sent, stands in no way of the next order', async () => {
  for (const reason of [refusal, new Failure('上传失败，请重试')])
    await expect(sendOnce(order, () => Promise.reject(reason), ways)).rejects.toBe(reason)
  // Throws before there is a promise. `attempt` calls `send` inside its `try`, so the mark is
  // cleared here too.
  await expect(sendOnce(order, () => {
    throw new TypeError('no address')
  }, ways)).rejects.toThrow('no address')
  expect(await sendOnce(order, async () => 'next', ways)).toBe('next')
  expect(uni.showModal).not.toHaveBeenCalled()
})
