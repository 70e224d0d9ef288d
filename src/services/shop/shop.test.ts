/*
 * Pins down what a shopper pays, how many pieces he can take, how cart lines merge and age, and
 * what becomes of the cart when requests fail. Prices and lines are tested with tables of plain
 * records from small builders, so a row names just what differs from the default. The cart tests
 * run the store against a fake server kept in a few variables: a test says which request is held,
 * refused or lost, then compares the lines shown, the lines the server keeps and the paths it was
 * asked for. A new Pinia stands for a restarted app, which has to go by the phone's storage and
 * the server.
 */
import type { CartLineRecord, ShopProductRecord, ShopSkuRecord } from '../api/shop'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { answerRequests } from '@/test/uni'
import * as session from '../session'
import { useCartStore } from './cart'
import { addLines, changeLine, getDisableGoods, lineOf, refreshLine, skuOf } from './cart-lines'
import { fourTypeJump, threeTypeJump } from './links'
import { getMainSku, priceOf, stockOf, yuan } from './price'

const HOUR = 3600_000
/**
 * A buyType of 1 makes priceOf fill in both cash and points. The given fields are spread last, so
 * a case can override any default.
 */
const sku = (fields: Partial<ShopSkuRecord> = {}): ShopSkuRecord => ({ id: 1, productSku: 'A-1', buyType: '1', realPrice: 12900, integral: 1290, productStock: 10, deleteMark: 0, upStatus: 1, ...fields })
/**
 * The fields land inside the sale's configuration, not beside it. The one offer names A-1, the
 * default productSku, because priceOf finds its flash price by that code.
 */
const sale = (fields = {}) => ({ quroDiscountConfig: { appSourceType: 1, startTime: Date.now() - HOUR, endTime: Date.now() + HOUR, discountType4: [{ skuCode: 'A-1', price: 9900, integralNum: 990 }], ...fields } })

describe('a price', () => {
  // A running sale replaces 12900 by 9900 and keeps the old figure as cashBefore. With
  // appSourceType 2 even the plain discountPrice of 9900 is ignored, since the mere presence of a
  // sale configuration shuts it out. For points, a discountIntegralPrice of 900 goes before the
  // sale's 990, and one of 0 counts as no offer.
  it.each<[string, Partial<ShopSkuRecord>, object]>([
    ['in money or points', {}, { cash: 12900, points: 1290, joint: '或' }],
    ['in money alone', { buyType: 3 }, { cash: 12900 }],
    ['in points alone', { buyType: '2' }, { points: 1290 }],
    ['of a gift', { buyType: '4' }, {}],
    ['with a discount', { buyType: '3', discountPrice: '9900' }, { cash: 9900, cashBefore: 12900 }],
    ['in a flash sale', sale(), { cash: 9900, cashBefore: 12900, points: 990, pointsBefore: 1290, joint: '或' }],
    ['in another channel\'s flash sale', { discountPrice: 9900, ...sale({ appSourceType: 2 }) }, { cash: 12900, points: 1290, joint: '或' }],
    ['after its flash sale', sale({ endTime: Date.now() - 1 }), { cash: 12900, points: 1290, joint: '或' }],
    ['in a flash sale of other sizes', sale({ discountType4: [{ skuCode: 'A-2', price: 1 }] }), { cash: 12900, points: 1290, joint: '或' }],
    ['with fewer points, also in a flash sale', { ...sale(), discountIntegralStatus: 1, discountIntegralPrice: 900 }, { cash: 9900, cashBefore: 12900, points: 900, pointsBefore: 1290, joint: '或' }],
    ['with an offer of points that names none', { discountIntegralStatus: 1, discountIntegralPrice: 0 }, { cash: 12900, points: 1290, joint: '或' }],
  ])('%s', (_, fields, price) => {
    // The round trip through JSON drops keys that are undefined, such as cashBefore where there is
    // no offer.
    expect(JSON.parse(JSON.stringify(priceOf(sku(fields))))).toEqual(price)
  })

  // The smaller number wins: 10 in the shop and 2 left in the sale give 2. An endTime of 1 lies
  // long in the past, so a remainNum of 0 no longer holds back the shop's 10.
  it.each<[string, object, number]>([
    ['the shop\'s', {}, 10],
    ['the flash sale\'s, where that is less', { minSourceType: '1', remainNum: '2' }, 2],
    ['nothing once the flash sale is sold out', { minSourceType: 1, remainNum: 0 }, 0],
    ['the shop\'s again after the flash sale', { minSourceType: 1, remainNum: 0, endTime: 1 }, 10],
    ['the shop\'s, beside another channel\'s flash sale', { minSourceType: 2, remainNum: 2 }, 10],
  ])('stands beside a stock: %s', (_, fields, stock) => {
    // The sale builder also supplies discountType4, without which stockOf would pay no heed to
    // remainNum.
    expect(stockOf(sku(sale(fields)))).toBe(stock)
  })

  // Fen may come as a number or as text, and a missing amount reads as 0: 1250 gives 12.5, and 5
  // gives 0.05.
  it('reads in yuan without needless decimals', () => {
    expect([1200, 1250, '1999', 5, undefined].map(yuan)).toEqual(['12', '12.5', '19.99', '0.05', '0'])
  })

  // The comparison is strict: a mainSku of '2' as text does not count, so the first two SKUs alone
  // fall back to the first, id 1. An empty or missing list gives undefined.
  it('of a product is that of its main SKU, marked by a number', () => {
    const skus = [sku({ id: 1 }), sku({ id: 2, mainSku: '2' }), sku({ id: 3, mainSku: 2 })]
    expect([skus, skus.slice(0, 2), [], undefined].map(quroProductSkuList => getMainSku({ quroProductSkuList })?.id)).toEqual([3, 1, undefined, undefined])
  })
})

/**
 * The size stands in the second entry, so sizeOf has to look past the colour to find S.
 */
const small = sku({ id: 1, param: '[{"颜色":"绿"},{"尺码":"S"}]' })
const large = sku({ id: 2, productSku: 'A-2', param: '[{"尺码":"L"}]' })
const medium = sku({ id: 3 })
const product: ShopProductRecord = { id: 50, productModelCode: 'A', productName: 'T恤', productType: '精品', param: '{"颜色":"绿"}', upStatus: 1, quroProductSkuList: [small, large, medium] }
/**
 * The last argument changes the cart line itself; to change the SKU inside it, pass another SKU as
 * the first.
 */
const line = (of = small, num = 1, fields: Partial<CartLineRecord> = {}): CartLineRecord => ({ ...lineOf(product, of, num), ...fields })
/**
 * A quantity is stored twice, in the SKU and on the line. Showing both makes a change that updates
 * just one of them fail.
 */
const brief = (lines: CartLineRecord[]) => lines.map(item => [item.id, skuOf(item).checkNum, item.checkNum, Boolean(item.checked)])

describe('the lines of a cart', () => {
  it('know their size, and what money pays for', () => {
    // A SKU that can be paid for either way starts out as bought with money, 3, while one for
    // points alone keeps its 2.
    expect(addLines([], [line()])[0]).toMatchObject({ id: 1, spuId: 50, rule: 'S', parentParam: '{"颜色":"绿"}', useBuyType: '3', quroProductSkuList: [{ id: 1, checkNum: 1 }] })
    expect(addLines([], [line(sku({ buyType: '2' }))])[0].useBuyType).toBe('2')
  })
  it.each<[string, CartLineRecord[], unknown[]]>([
    ['a new one stands first', addLines([line(small, 1, { checked: true })], [line(large)]), [[2, 1, 1, false], [1, 1, 1, true]]],
    ['a known one grows in its place', addLines([line(large), line(small, 2, { checked: true })], [line(small, 3)]), [[2, 1, 1, false], [1, 5, 5, true]]],
    ['none grows beyond its stock', addLines([line(small, 8)], [line(small, 8)]), [[1, 10, 10, false]]],
    ['another quantity', changeLine([line(large), line(small, 2, { checked: true })], 1, line(small, 7)), [[2, 1, 1, false], [1, 7, 7, true]]],
    ['another size stands first and stays chosen', changeLine([line(sku({ id: 9 })), line(small, 2, { checked: true })], 1, line(large, 3)), [[2, 3, 3, true], [9, 1, 1, false]]],
    ['another size that was there already', changeLine([line(small, 2, { checked: true }), line(large, 1)], 1, line(large, 3)), [[2, 4, 4, false]]],
    ['another size, once more', changeLine([line(large, 3)], 1, line(large, 3)), [[2, 3, 3, false]]],
  ])('%s', (_, lines, expected) => {
    expect(brief(lines)).toEqual(expected)
  })

  // Each size gets a price of its own, so a refresh that took the wrong SKU of the product would
  // show.
  const dearer = { ...product, quroProductSkuList: [{ ...small, realPrice: 200 }, { ...large, realPrice: 300 }] }
  // Each row gives the stored line, the products found today and the stock records. Too little
  // stock, 1 for a wish of 2, takes away the tick but leaves the line on sale. A missing product,
  // a missing size or a deleteMark sets upStatus to 2, and the deleteMark does so although the
  // product still lists the SKU.
  it.each<[string, CartLineRecord, ShopProductRecord[], Partial<ShopSkuRecord>[], object]>([
    ['takes today\'s price', line(small, 2, { checked: true }), [dearer], [], { realPrice: 200, upStatus: 1, checked: true, checkNum: 2 }],
    ['and so does the other size of its colour', line(large), [dearer], [], { realPrice: 300, upStatus: 1 }],
    ['is not chosen once too little is left', line(small, 2, { checked: true }), [product], [{ id: 1, productStock: 1, deleteMark: 0 }], { checked: false, productStock: 1, upStatus: 1 }],
    ['goes with its product', line(small, 1, { checked: true }), [], [], { checked: false, upStatus: 2 }],
    ['goes with its size', line(small), [{ ...product, quroProductSkuList: [large] }], [], { upStatus: 2 }],
    ['goes with a deleted SKU', line(small), [product], [{ id: 1, productStock: 5, deleteMark: 1 }], { upStatus: 2 }],
    ['goes when the product leaves the shelf', line(small), [{ ...product, upStatus: '2' }], [], { upStatus: 2 }],
  ])('a stored one %s', (_, stored, products, stocks, expected) => {
    expect(refreshLine(stored, products, stocks as ShopSkuRecord[])).toMatchObject(expected)
  })
  // Any one of the three reasons is enough, and the codes count as text too: '2' is off the shelf
  // and '0' is sold out.
  it('cannot be bought when off the shelf, deleted or sold out', () => {
    const lines = [line(), line(small, 1, { upStatus: '2' }), line(sku({ deleteMark: 1 })), line(sku({ productStock: '0' }))]
    expect(lines.map(getDisableGoods)).toEqual([false, true, true, true])
  })
})

describe('the cart', () => {
  /** The server's cart, and what was asked of it */
  let server: { id: number, productInfo: string }[]
  // Paths are noted on arrival, so requests that are then held, refused or lost are listed as
  // well.
  let asked: string[]
  /** A part of the path whose next answer waits for `release` */
  let hold = ''
  // Does nothing until a request is actually held; calling it earlier would leave that request
  // waiting for good.
  let release = () => {}
  // A part of the path that is answered with code 500 until the test clears it, unlike `hold`,
  // which catches a single request.
  let refuse = ''
  /** Parts of the paths whose answers never come, each of them once and in this order */
  let lose: string[] = []
  let answerProducts = [product]
  const shopOk = (list: unknown[]) => ({ code: 10000, queryResult: { list, total: list.length } })
  // Waits 5 ms of real time, enough for requests already under way to reach the fake server.
  const tick = () => new Promise(done => setTimeout(done, 5))
  // Reads the text the server has stored, not the store's own lines, and cuts each line down to
  // its id and quantity.
  const kept = () => brief(JSON.parse(server[0]?.productInfo ?? '[]')).map(([id, num]) => [id, num])

  // Sets up the app's user and the shop's token and user together. shopUser needs both of the
  // latter, and with them in place no shop session has to be opened first.
  function logIn(id = 7) {
    session.setUserInfo({ id })
    uni.setStorageSync('shop_token', `t${id}`)
    uni.setStorageSync('shop_user_info', { id })
  }

  beforeEach(() => {
    setActivePinia(createPinia())
    server = [{ id: 90, productInfo: JSON.stringify([line(large, 1)]) }]
    asked = []
    hold = ''
    refuse = ''
    lose = []
    answerProducts = [product]
    answerRequests(async ({ url, data }) => {
      const path = url.split('/').slice(-2).join('/')
      asked.push(path)
      // Copied before any waiting, so a held read answers with the cart as it was when the request
      // came in, even if a write has landed since.
      const cart = [...server]
      if (hold && path.includes(hold)) {
        // Cleared at once, so later requests with the same path pass.
        hold = ''
        await new Promise<void>(done => release = done)
      }
      // Refusal comes before the writes: the server's cart stays as it was.
      if (refuse && path.includes(refuse))
        return { code: 500, message: '系统繁忙' }
      if (path === 'quroGoodsCar/update')
        server = [{ id: data.id, productInfo: data.productInfo }]
      if (path === 'quroGoodsCar/create')
        server = [{ id: 91, productInfo: data.productInfo }]
      // Loss comes after the writes: the server has saved the cart, but the client hears of a
      // timeout. Moving this above them would make it the same as a refusal.
      if (lose.length && path.includes(lose[0])) {
        lose.shift()
        throw new Error('request:fail timeout')
      }
      // Whatever stands before getUserBy is cut off so that the key matches; a path that is not
      // listed gets an empty list.
      return shopOk({ 'quroGoodsCar/findList': cart, 'product/findPage': answerProducts, 'getUserByToken': [{ userId: 7, token: 't7' }] }[path.replace(/^.*(?=getUserBy)/, '')] ?? [])
    })
  })

  // No request at all is made for a guest: the second store finds the 2 pieces in the phone's
  // storage.
  it('of a guest stays on the phone and outlives the app', async () => {
    await useCartStore().updateCar(lines => addLines(lines, [line(small, 2)]))
    setActivePinia(createPinia())
    const cart = useCartStore()
    await cart.getCarApi()
    expect([cart.count, asked]).toEqual([2, []])
  })

  it('of a guest joins the account\'s after the login', async () => {
    const cart = useCartStore()
    await cart.updateCar(lines => addLines(lines, [line(small, 2)]))
    await cart.updateCar(lines => addLines(addLines(lines, [line(large)]), [line(medium)]))
    logIn()
    refuse = 'update'
    await cart.getCarApi()
    // With the update refused, the server still has its one line and the phone its three.
    expect([kept(), uni.getStorageSync('car').carList.length]).toEqual([[[2, 1]], 3])
    // What he was about to pay for stays in sight.
    expect([cart.count, cart.unsaved]).toEqual([5, true])
    refuse = ''
    await cart.getCarApi()
    // Once saved, the large size has 1 + 1 pieces, the guest's copy is gone from storage, and the
    // count is still 5.
    expect([kept(), uni.getStorageSync('car'), cart.count, cart.unsaved]).toEqual([[[3, 1], [1, 2], [2, 2]], '', 5, false])
  })

  // Just the first entry of a list is compared, so with update before findList the first read gets
  // through, the save is lost, and then the read after it.
  it.each([
    ['nobody hears that they are saved', ['update'], false],
    ['the cart cannot be asked either', ['update', 'findList'], false],
    ['the next change fails as well', ['update', 'findList'], true],
  ])('takes a guest\'s lines in once, also where %s', async (_, paths, failsAgain) => {
    await useCartStore().updateCar(lines => addLines(lines, [line(small, 2)]))
    logIn()
    // Copied because the fake server removes entries as it goes.
    lose = [...paths]
    await useCartStore().getCarApi()
    if (failsAgain) {
      refuse = 'update'
      await expect(useCartStore().updateCar(lines => lines.map(other => ({ ...other, checked: true })))).rejects.toThrow()
      refuse = ''
    }
    // The app may have been closed since.
    setActivePinia(createPinia())
    const cart = useCartStore()
    await cart.getCarApi()
    // The guest's 2 pieces stay 2; sending them again blindly would make 4. The empty `lose`
    // proves that each planned loss took place.
    expect([kept(), cart.count, uni.getStorageSync('car'), lose]).toEqual([[[1, 2], [2, 1]], 3, '', []])
  })

  it('of a guest that has been sent for one user reaches no other, and is not lost to the first', async () => {
    await useCartStore().updateCar(lines => addLines(lines, [line(small, 2)]))
    logIn()
    refuse = 'update'
    await useCartStore().getCarApi()
    refuse = ''
    // Whoever holds the phone next: a guest, and another user
    const counts = []
    // A guest sees nothing, user 8 just the server's single piece, and user 7, back again, that
    // piece and the 2 from the phone.
    for (const next of [session.forgetUser, () => logIn(8), logIn]) {
      next()
      setActivePinia(createPinia())
      const cart = useCartStore()
      await cart.getCarApi()
      counts.push(cart.count)
    }
    expect(counts).toEqual([0, 1, 3])
  })

  it.each([
    ['leaves it', true, [[2, false]]],
    ['that nobody has heard of is no longer ticked', false, [[1, false], [2, false]]],
  ])('what was ordered %s, however late the server hears of it', async (_, made, left) => {
    const ticks = (lines: CartLineRecord[]) => lines.map(({ id, checked }) => [id, Boolean(checked)])
    logIn()
    server[0].productInfo = JSON.stringify([line(small, 1, { checked: true }), line(large)])
    await useCartStore().getCarApi()
    // Settling resolves although the server refuses the save, so the outcome has to be remembered
    // on the phone.
    refuse = 'update'
    await useCartStore().settle(7, [1], made)
    // The app may have been closed since.
    setActivePinia(createPinia())
    const cart = useCartStore()
    await cart.getCarApi()
    // The server still sends the ticked line here; the remembered outcome has to be applied to
    // what is read.
    expect([ticks(cart.lines), cart.unsaved]).toEqual([left, false])
    refuse = ''
    await cart.getCarApi()
    expect(ticks(JSON.parse(server[0].productInfo))).toEqual(left)
    // What its buyer puts in and ticks from now on is a wish of its own.
    await cart.updateCar(lines => addLines(lines, [line(small)]).map(other => ({ ...other, checked: true })))
    // Reading once more must not apply the old order again, or the newly added line would vanish
    // or lose its tick.
    await cart.getCarApi()
    expect(ticks(cart.lines)).toEqual([[1, true], [2, true]])
  })

  it('is read before the first write, and the write fails with it', async () => {
    logIn()
    refuse = 'findList'
    const cart = useCartStore()
    await expect(cart.updateCar(lines => addLines(lines, [line(small)]))).rejects.toThrow('系统繁忙')
    // A write made without knowing the server's lines would replace them, as an update carries the
    // whole cart.
    expect(asked).not.toContain('quroGoodsCar/update')
    refuse = ''
    await cart.updateCar(lines => addLines(lines, [line(small)]))
    expect(kept()).toEqual([[1, 1], [2, 1]])
  })

  it('that nobody can read is not taken for an empty one, which a save would leave of it', async () => {
    logIn()
    // JSON that breaks off in the middle, so it cannot be parsed.
    server = [{ id: 90, productInfo: '[{"id":2,' }]
    await expect(useCartStore().updateCar(lines => addLines(lines, [line(small)]))).rejects.toThrow('购物车数据异常')
    expect(asked).not.toContain('quroGoodsCar/update')
  })

  it('shows a change at once, also while it is being read, and keeps it', async () => {
    logIn()
    const cart = useCartStore()
    await cart.getCarApi()
    hold = 'findList'
    const slow = cart.getCarApi()
    // The read has to reach the server before the change is made; its answer then holds the cart
    // without it.
    await tick()
    const saved = cart.updateCar(lines => addLines(lines, [line(small)]))
    // Checked before the release, so the 2 can come from nowhere but the change itself.
    expect(cart.count).toBe(2)
    release()
    await Promise.all([slow, saved])
    await tick()
    expect([kept(), cart.count]).toEqual([[[1, 1], [2, 1]], 2])
  })

  it('loses none of five quick ticks, however slow the saves are', async () => {
    logIn()
    const ids = [11, 12, 13, 14, 15]
    server[0].productInfo = JSON.stringify(ids.map(id => line(sku({ id }))))
    // The products must list all five SKUs, as a line whose size is missing from its product is
    // taken off sale.
    answerProducts = [{ ...product, quroProductSkuList: ids.map(id => sku({ id })) }]
    const cart = useCartStore()
    await cart.getCarApi()
    hold = 'update'
    const ticks = ids.map(id => cart.updateCar(lines => lines.map(other => other.id === id ? { ...other, checked: true } : other)))
    // Nothing is awaited before this: all five ticks must show while no save has been answered
    // yet.
    expect(cart.lines.every(({ checked }) => checked)).toBe(true)
    await tick()
    release()
    await Promise.all(ticks)
    expect(brief(JSON.parse(server[0].productInfo)).map(([, , , checked]) => checked)).toEqual([true, true, true, true, true])
  })

  it('is still there when the shop\'s session has ended', async () => {
    // Just the app's session is set up, with no shop token, so reading the cart has to open a shop
    // session, which brings t7.
    session.setUserToken('t')
    session.setTokenExpireTime(Date.now() + 86400_000)
    session.setUserInfo({ id: 7 })
    const cart = useCartStore()
    await cart.getCarApi()
    expect([cart.count, uni.getStorageSync('shop_token')]).toEqual([1, 't7'])
  })

  it('is saved by one write after another', async () => {
    logIn()
    const cart = useCartStore()
    await cart.getCarApi()
    hold = 'update'
    const both = Promise.all([1, 2].map(() => cart.updateCar(lines => addLines(lines, [line(small)]))))
    await tick()
    // While the first save is held, the second must not have been sent; two at once could
    // overwrite each other.
    expect(asked.filter(path => path.includes('update')).length).toBe(1)
    release()
    await both
    expect(kept()).toEqual([[1, 2], [2, 1]])
  })

  it('shows what it held when a save or a read fails', async () => {
    logIn()
    const cart = useCartStore()
    await cart.getCarApi()
    // This part of the path covers both reading and saving, so both calls fail and the one piece
    // stays in view.
    refuse = 'quroGoodsCar'
    await expect(cart.updateCar(() => [])).rejects.toThrow()
    await expect(cart.getCarApi()).rejects.toThrow()
    expect(cart.count).toBe(1)
  })

  it('of one user is not the next one\'s', async () => {
    logIn()
    const cart = useCartStore()
    await cart.getCarApi()
    logIn(8)
    server = []
    await cart.updateCar(lines => addLines(lines, [line(small)]))
    // User 8 has no cart on the server, so one is created. An update would mean that the record of
    // user 7 was still remembered.
    expect([kept(), asked.filter(path => path.includes('update'))]).toEqual([[[1, 1]], []])
  })

  // Asking for exactly the 3 in stock is allowed and 4 is too many; a product off the shelf is
  // refused although 1 piece would be there.
  it.each([
    ['', 3, 1, 3],
    ['库存不足', 3, 1, 4],
    ['商品已下架', 3, 2, 1],
  ])('says "%s" before buying', async (reason, productStock, upStatus, num) => {
    answerRequests(() => shopOk([{ id: '1', productStock, quroProductSpu: { upStatus } }]))
    // Turns success into an empty text and a failure into its message, so one comparison serves
    // all rows.
    const checked = useCartStore().checkSKUBuy([{ id: 1, num }]).then(() => '', ({ message }) => message)
    expect(await checked).toBe(reason)
  })
})

it('links lead to articles, products and lists, and a coupon is claimed', async () => {
  const opened = () => vi.mocked(uni.navigateTo).mock.calls.map(([{ url }]) => url)
  for (const type of ['1', 2, '3', '4', '5', '', '6'])
    threeTypeJump({ type, url: 'a&b' })
  // Seven types are tried and three open a page; the others must do nothing. The & is escaped, or
  // it would cut the id short.
  expect(opened()).toEqual(['/pagesShop/article/article?id=a%26b', '/pagesShop/productDetail/productDetail?productModelCode=a%26b', '/pagesShop/plp/plp?id=a%26b'])
  uni.setStorageSync('shop_token', 't')
  uni.setStorageSync('shop_user_info', { id: 7, mobile: '138' })
  const sent = vi.fn((_: unknown) => ({ code: 10000 }))
  answerRequests(({ data }) => sent(data))
  // For a coupon the url field holds the code to claim, not an address.
  await fourTypeJump({ type: 5, url: 'C1' })
  expect(sent).toHaveBeenCalledWith({ userId: 7, mobile: '138', discountCode: 'C1' })
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '领取成功!' }))
})
