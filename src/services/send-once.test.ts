import { expect, it, vi } from 'vitest'
import { Failure } from './clients/failure'
import { sendOnce } from './send-once'

const lost = () => new Failure('')
const refusal = new Failure('库存不足', false, { resultCode: 500 })

it('one order is on its way at a time, and the next one after it', async () => {
  const pages = getCurrentPages
  let arrive = (_: string) => {}
  const answer = new Promise<string>(done => arrive = done)
  const first = sendOnce(() => answer, vi.fn())
  const second = vi.fn(async () => 'second')
  await expect(sendOnce(second, vi.fn())).rejects.toThrow('正在提交')
  // Help is called while a test drive is still on its way.
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pagesCar/one-rescue/one-rescue' }])
  expect(await sendOnce(async () => 'other', vi.fn())).toBe('other')
  vi.stubGlobal('getCurrentPages', pages)
  arrive('first')
  expect([await first, second.mock.calls.length, await sendOnce(second, vi.fn())]).toEqual(['first', 0, 'second'])
})

it.each([
  ['would see his orders', (options: any) => options.success({ confirm: true }), 1],
  ['would not', (options: any) => options.success({ confirm: false }), 0],
  ['gives no answer', (options: any) => options.fail({ errMsg: 'showModal:fail page left' }), 0],
])('a buyer whose answer is lost is told, and %s', async (_, answer, shown) => {
  vi.mocked(uni.showModal).mockImplementationOnce(answer as typeof uni.showModal)
  const show = vi.fn()
  expect(await sendOnce(() => Promise.reject(lost()), show)).toBeUndefined()
  expect(show).toHaveBeenCalledTimes(shown)
})

it('nobody is asked to look for an order that cannot have left the phone', async () => {
  vi.mocked(uni.getNetworkType).mockImplementationOnce(options => options!.success!({ networkType: 'none', errMsg: '' }))
  const send = vi.fn()
  await expect(sendOnce(send, vi.fn())).rejects.toThrow('网络异常')
  expect([send, uni.showModal].map(call => vi.mocked(call).mock.calls.length)).toEqual([0, 0])
})

it('what is refused, or could not even be sent, stands in no way of the next order', async () => {
  await expect(sendOnce(() => Promise.reject(refusal), vi.fn())).rejects.toBe(refusal)
  await expect(sendOnce(() => {
    throw new TypeError('no address')
  }, vi.fn())).rejects.toThrow('no address')
  expect(await sendOnce(async () => 'next', vi.fn())).toBe('next')
  expect(uni.showModal).not.toHaveBeenCalled()
})
