/*
 * Drives `placeOrder` with a hand-made order and answered requests, and looks at two outcomes: the
 * first words the user sees, and how many requests to create an order went out. Each row changes
 * some fields of the order or some verdicts of the server.
 */
import type { useOrder } from './use-order'
import { expect, it, vi } from 'vitest'
import { setTokenExpireTime, setUserInfo, setUserToken } from '@/services/session'
import { answerRequests, ok } from '@/test/uni'
import { placeOrder } from './place-order'

type Order = ReturnType<typeof useOrder>

const line = { id: 7210, commodityId: 721, productNo: 'P7210', payType: 99891001, specsPrice: 1280, num: 1, shopId: '' }
/**
 * It names no `serviceType`, so the check for the product it builds on is not skipped.
 */
const builds = { preProduct: { productId: 721 } }
const inPoints = [{ ...line, payType: 99891002 }]

// A verdict of 2 refuses. Points are compared with the 100 of `sumIntegral`: 99 are too few,
// exactly 100 will do. In the last row `current` is false, so the order is only completed, with no
// words and no request.
it.each<[string, object, Record<string, number>, said: string | undefined, made: number]>([
  ['fits', {}, {}, undefined, 1],
  ['does not fit the vehicle', {}, { getUserHasCar: 2 }, '所选车辆不在商品使用车型范围内', 0],
  ['builds on another that its vehicle lacks', { benefits: { value: [builds] } }, { getIfExist: 2 }, '您未拥有当前权益产品所需的前置产品，不可进行该产品的购买!', 0],
  ['builds on another that its vehicle has', { benefits: { value: [builds] } }, { getIfExist: 1 }, undefined, 1],
  ['costs more points than there are', { lines: { value: inPoints }, available: { value: 99 } }, {}, '当前积分不足,可用积分99', 0],
  ['costs all points', { lines: { value: inPoints }, available: { value: 100 } }, {}, undefined, 1],
  ['has another price than the one that shows', { current: { value: false } }, {}, undefined, 0],
])('a benefit that %s', async (_, fields, verdicts, said, made) => {
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
  setUserInfo({ id: '7' })
  const asked: string[] = []
  answerRequests(({ url }) => {
    asked.push(url)
    // Verdicts are matched by a part of the URL; any other check gets 1, which does not refuse.
    const name = Object.keys(verdicts).find(name => url.includes(name))
    return ok(name ? verdicts[name] : url.includes('creatNewOrder') ? { orderNo: 'VM1' } : 1)
  })
  // The dialog confirms itself, or the refusal that waits for it would never return.
  vi.mocked(uni.showModal).mockImplementation(({ success }: any) => success({ confirm: true }))
  const order = {
    lines: { value: [line] },
    benefits: { value: [] },
    // Does nothing, so `benefits` stays as the row gives it.
    readBenefits: async () => {},
    isBenefit: { value: true },
    vehicle: { value: { VIN: 'LUR8', code: 'Y9' } },
    address: { data: {} },
    available: { value: 0 },
    payment: { value: {} },
    sums: { value: { sumPrices: 1280, sumIntegral: 100, actualPaymentAmount: 1280 } },
    current: { value: true },
    complete: vi.fn(),
    ...fields,
  }
  await placeOrder(order as unknown as Order, { orderRemark: '', dealerCode: null })
  // Toasts come before dialogs in this list; where neither was shown, `words[0]` is undefined.
  const words = [...vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title), ...vi.mocked(uni.showModal).mock.calls.map(([options]) => options!.content)]
  expect([words[0], asked.filter(url => url.includes('creatNewOrder')).length]).toEqual([said, made])
})
