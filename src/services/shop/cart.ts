/**
 * The shop's cart, as several places tell of it. Where they differ:
 * - The server's cart counts, and for a guest the one on this phone. `known` is what it last was.
 * - `changes` are what the user has done since. They show at once, and are dropped when their save fails.
 * - After a failed save nobody knows what the server holds: it is read again before anything else is saved.
 * - What it must not miss waits on the phone until a save has taken it along, and every read puts it over what the server
 *   says: what somebody has chosen as a guest, and what has been ordered.
 */
import type { Ref } from 'vue'
import type { CartLineRecord } from '../api/shop'
import { defineStore } from 'pinia'
import { computed, ref, shallowRef } from 'vue'
import { stillThere } from '@/platform/presence'
import { checkSKUStock, createCart, findCart, getProductPageApi, saveCart } from '../api/shop'
import { Failure, noAnswer, quietly } from '../clients/failure'
import { digest } from '../clients/signing'
import { open } from '../navigation'
import { onSessionEnd } from '../session'
import { same } from '../words/constant'
import { readJson } from '../words/texts'
import { addLines, afterOrders, isOff, refreshLine, skuOf } from './cart-lines'
import { boughtNow } from './draft'
import { currentShopUser, shopUser } from './user'

interface GuestCart {
  carList: CartLineRecord[]
  /** The cart in which it has gone to the server since, and whose that is: from then on it is nobody else's. */
  sent?: string
  owner?: string | number
}

/** Where a guest's cart waits for him, and for his login. */
const guestKey = 'car'
function guest(user?: string | number): GuestCart {
  const cart: GuestCart | undefined = uni.getStorageSync(guestKey) || undefined
  return cart && (!cart.owner || same(cart.owner, user)) ? cart : { carList: [] }
}

/** What each user has ordered out of his cart (`true`), or perhaps has */
const orderedKey = (owner?: string | number) => `ordered_${owner}`
const orderedBy = (owner?: string | number): Record<string, boolean> | undefined => uni.getStorageSync(orderedKey(owner)) || undefined

async function refresh(lines: CartLineRecord[]): Promise<CartLineRecord[]> {
  if (!lines.length)
    return lines
  const [products, stocks] = await Promise.all([
    getProductPageApi({ modelCodeList: lines.map(({ productModelCode }) => productModelCode) }),
    checkSKUStock({ skuIdList: lines.map(({ id }) => id) }),
  ])
  const { list, total } = products.queryResult
  // Nothing has been said of them: that takes none off the shelf.
  if (!list.length && total === undefined)
    throw new Failure(noAnswer)
  return lines.map(line => refreshLine(line, list, stocks.queryResult.list))
}

type Change = (lines: CartLineRecord[]) => CartLineRecord[]

interface Cart {
  /** The shop user whose it is; a guest has none. */
  owner?: string | number
  /** Its id on the server, once it was read */
  id?: string | number
  lines: CartLineRecord[]
}

/** The one cart of the app. Reads and writes go one after another. */
export const useCartStore = defineStore('cart', () => {
  const known = shallowRef<Cart>({ lines: [] })
  /** On their way to the server */
  const changes = shallowRef<Change[]>([])
  const lines = computed<CartLineRecord[]>(() => changes.value.reduce((all, change) => change(all), known.value.lines))
  /** What was put in before the login is still on this phone alone. */
  const unsaved = ref(false)
  const count = computed(() => lines.value.reduce((sum, line) => sum + (skuOf(line).checkNum || 1), 0))

  let last: Promise<unknown> = Promise.resolve()

  function inTurn<T>(run: () => Promise<T>): Promise<T> {
    const mine = last.then(run)
    last = mine.catch(() => {})
    return mine
  }

  onSessionEnd(() => {
    known.value = { lines: [] }
    changes.value = []
  })

  async function read(): Promise<Cart> {
    const user = await currentShopUser()
    if (!user)
      return known.value = { lines: guest().carList }
    const { queryResult: { list: [cart] } } = await findCart({ userId: user.id })
    const stored = readJson<CartLineRecord[] | undefined>(cart?.productInfo || '[]', undefined)
    // Taken for an empty cart, the next save would wipe it out.
    if (!stored)
      throw new Failure('购物车数据异常，请稍后再试')
    const { sent } = guest(user.id)
    if (sent && sent === digest(cart?.productInfo ?? ''))
      uni.removeStorageSync(guestKey)
    const fresh = { owner: user.id, id: cart?.id, lines: afterOrders(await refresh(addLines(stored, guest(user.id).carList.reverse())), orderedBy(user.id) ?? {}) }
    // Whoever has logged in meanwhile gets his own.
    return shopUser()?.id === user.id ? known.value = fresh : read()
  }

  async function save({ owner, id, lines }: Cart) {
    const productInfo = JSON.stringify(lines)
    if (!owner)
      return uni.setStorageSync(guestKey, { carList: lines })
    const { carList } = guest(owner)
    if (carList.length)
      uni.setStorageSync(guestKey, { carList, sent: digest(productInfo), owner })
    try {
      await (id ? saveCart({ id, productInfo }) : createCart({ userId: owner, productInfo }))
    }
    catch (reason) {
      // Saved without a word of it, the same pieces would be added once more.
      if (!(reason instanceof Failure) || !reason.unheard || (await quietly(findCart({ userId: owner }), undefined))?.queryResult.list[0]?.productInfo !== productInfo) {
        known.value = { ...known.value, id: undefined }
        throw reason
      }
    }
    // Another user's may wait there.
    if (carList.length)
      uni.removeStorageSync(guestKey)
    uni.removeStorageSync(orderedKey(owner))
  }

  async function write(change: Change) {
    // Without the lines that the server holds, a save would wipe them out.
    const cart = known.value.id && known.value.owner === shopUser()?.id ? known.value : await read()
    const changed = { ...cart, lines: change(cart.lines) }
    await save(changed)
    if (shopUser()?.id === cart.owner)
      known.value = changed
  }

  /**
   * Reads the cart. When that fails, what was known stays. After a login a guest's lines stand among those that the user
   * had, the newest first, and are saved with them.
   */
  const getCarApi = () => inTurn(async () => {
    const cart = await read()
    const joins = Boolean(cart.owner && guest(cart.owner).carList.length)
    unsaved.value = (joins || Boolean(orderedBy(cart.owner))) && await quietly(save(cart).then(() => false), joins)
  })

  /** After an order, `made` or not heard of: its lines leave the cart, or are no longer ticked, however long the server takes to hear of it. */
  async function settle(owner: string | number, ids: (string | number)[], made: boolean) {
    await inTurn(async () => {
      const ordered = { ...orderedBy(owner), ...Object.fromEntries(ids.map(id => [id, made])) }
      uni.setStorageSync(orderedKey(owner), ordered)
      known.value = { ...known.value, id: undefined, lines: afterOrders(known.value.lines, ordered) }
    })
    await getCarApi()
  }

  /** Changes the cart and settles once it is saved. What shows changes at once, and is taken back if the server refuses. */
  async function updateCar(change: Change) {
    changes.value = [...changes.value, change]
    try {
      await inTurn(async () => {
        // The user who wanted it may have gone.
        if (changes.value.includes(change))
          await write(change).finally(() => changes.value = changes.value.filter(other => other !== change))
      })
    }
    finally {
      if (!changes.value.length)
        quietly(getCarApi)
    }
  }

  /** Settles once nothing that was changed is on its way any more. */
  const saved = () => inTurn(async () => {})

  /** Whether all of it can be bought today; fails with the reason. */
  async function checkSKUBuy(items: { id: string | number, num: number }[]) {
    const { queryResult: { list } } = await checkSKUStock({ skuIdList: items.map(({ id }) => id) })
    const found = items.map(item => ({ ...item, sku: list.find(({ id }) => same(id, item.id)) }))
    if (found.some(({ sku }) => !sku || isOff(sku) || !same(sku.quroProductSpu?.upStatus, 1)))
      throw new Failure('商品已下架')
    if (found.some(({ sku, num }) => num > Number(sku!.productStock)))
      throw new Failure('库存不足')
  }

  /** To the checkout, for one thing or for what is ticked here. Whoever has left may stand in another checkout by now. */
  function checkOut(item?: CartLineRecord) {
    if (!stillThere())
      return
    boughtNow.give(item)
    open('/pagesShopOrder/order/payOrder')
  }

  // The types of the store lose those of computed values.
  return { lines: lines as Ref<CartLineRecord[]>, count: count as Ref<number>, unsaved, getCarApi, updateCar, settle, saved, checkSKUBuy, checkOut }
})
