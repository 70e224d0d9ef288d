import type { CartLineRecord } from '../api/shop'
import { defineStore } from 'pinia'
import { computed, shallowRef } from 'vue'
import { checkSKUStock, createCart, findCart, getProductPageApi, saveCart } from '../api/shop'
import { Failure, inBackground, orElse } from '../clients/failure'
import { same } from '../words/constant'
import { addLines, isOff, refreshLine, skuOf } from './cart-lines'
import { readJson } from './products'
import { shopUser } from './user'

/** Where a guest's cart waits for him, and for his login. */
const guestKey = 'car'

const guestLines = (): CartLineRecord[] => uni.getStorageSync(guestKey)?.carList ?? []

async function refresh(lines: CartLineRecord[]): Promise<CartLineRecord[]> {
  if (!lines.length)
    return lines
  const [products, stocks] = await Promise.all([
    getProductPageApi({ modelCodeList: lines.map(({ productModelCode }) => productModelCode) }),
    checkSKUStock({ skuIdList: lines.map(({ id }) => id) }),
  ])
  return lines.map(line => refreshLine(line, products.queryResult.list, stocks.queryResult.list))
}

/**
 * The one cart of the app. Writes go one after another; a read that a write has overtaken is dropped, since every
 * write is followed by a read of its own.
 */
export const useCartStore = defineStore('cart', () => {
  const lines = shallowRef<CartLineRecord[]>([])
  /** What is bought at once, past the cart. The checkout takes it, and drops it when it closes. */
  const buyNow = shallowRef<CartLineRecord>()
  const count = computed(() => lines.value.reduce((sum, line) => sum + (skuOf(line).checkNum || 1), 0))

  let owner: string | number | undefined
  /** The cart's id on the server, once it was read */
  let id: string | number | undefined
  let writes = 0
  let last: Promise<unknown> = Promise.resolve()

  /** What was read for one shop user is nobody else's. */
  function currentUser() {
    const user = shopUser()
    if (user?.id !== owner) {
      owner = user?.id
      id = undefined
      lines.value = []
    }
    return user
  }

  async function read() {
    const user = currentUser()
    if (!user) {
      lines.value = guestLines()
      return
    }
    const before = writes
    const { queryResult: { list: [cart] } } = await findCart({ userId: user.id })
    const stored = readJson<CartLineRecord[] | undefined>(cart?.productInfo || '[]', undefined)
    // Taken for an empty cart, the next save would wipe it out.
    if (!stored)
      throw new Failure('购物车数据异常，请稍后再试')
    const fresh = await refresh(stored)
    if (writes !== before || currentUser()?.id !== user.id)
      return
    id = cart?.id
    lines.value = fresh
  }

  async function save() {
    const user = shopUser()
    const productInfo = JSON.stringify(lines.value)
    if (!user)
      uni.setStorageSync(guestKey, { carList: lines.value })
    else if (id)
      await saveCart({ id, productInfo })
    else
      await createCart({ userId: user.id, productInfo })
  }

  async function write(change: (lines: CartLineRecord[]) => CartLineRecord[]) {
    // Without the lines that the server holds, a save would wipe them out.
    if (!currentUser() || !id)
      await read()
    writes++
    const before = lines.value
    lines.value = change(before)
    try {
      await save()
    }
    catch (reason) {
      lines.value = before
      throw reason
    }
  }

  function inTurn(run: () => Promise<void>): Promise<void> {
    const mine = last.then(run)
    last = mine.catch(() => {})
    return mine
  }

  /** After a login the guest's lines join those that the user had, the newest first. */
  async function handOver() {
    const waiting = shopUser() ? guestLines() : []
    if (!waiting.length)
      return
    await write(mine => addLines(mine, waiting.reverse()))
    uni.removeStorageSync(guestKey)
  }

  /** Reads the cart. When that fails, what was known stays. */
  async function getCarApi() {
    await orElse(inTurn(handOver), undefined)
    await read()
  }

  /** Changes the cart and settles once it is saved. What shows changes at once, and is taken back if the server refuses. */
  function updateCar(change: (lines: CartLineRecord[]) => CartLineRecord[]): Promise<void> {
    const saved = inTurn(() => write(change))
    inBackground(saved.then(getCarApi))
    return saved
  }

  /** Whether all of it can be bought today; fails with the reason. */
  async function checkSKUBuy(items: { id: string | number, num: number }[]) {
    const { queryResult: { list } } = await checkSKUStock({ skuIdList: items.map(({ id }) => id) })
    const found = items.map(item => ({ ...item, sku: list.find(({ id }) => same(id, item.id)) }))
    if (found.some(({ sku }) => !sku || isOff(sku) || !same(sku.quroProductSpu?.upStatus, 1)))
      throw new Failure('商品已下架')
    if (found.some(({ sku, num }) => num > Number(sku!.productStock)))
      throw new Failure('库存不足')
  }

  return { lines, count, buyNow, getCarApi, updateCar, checkSKUBuy }
})
