/** Where the shop's links lead. */
import type { ShopProductRecord } from '../api/shop'
import { phone } from '@/platform'
import { userSendDiscountCoupon } from '../api/shop'
import { inBackground } from '../clients/failure'
import { config } from '../config'
import { open } from '../navigation'
import { leaveTrack } from '../navigation/hand-over'
import { showLongToast } from '../notices/messages'
import { same } from '../words/constant'
import { needShopUser } from './user'

export interface ShopLinkRecord {
  type?: string | number
  url?: string
  /** What the opened page is called, where the link knows */
  name?: string
}

const pages: Record<string, [path: string, field: string]> = {
  1: ['/pagesShop/article/article', 'id'],
  2: ['/pagesShop/productDetail/productDetail', 'productModelCode'],
  3: ['/pagesShop/plp/plp', 'id'],
}

/** An article, a product or a product list; other types lead nowhere. */
export function threeTypeJump({ type, url, name }: ShopLinkRecord) {
  const [path, field] = pages[String(type)] ?? []
  if (path)
    open(path, { [field]: url, name })
}

/** Whether the user has the coupon now; a guest is taken to the login instead. */
export async function claimCoupon(discountCode?: string): Promise<boolean> {
  const user = await needShopUser()
  if (user)
    await userSendDiscountCoupon({ userId: user.id, mobile: user.mobile, discountCode })
  return Boolean(user)
}

/** The same, and type 5 claims a coupon. */
export async function fourTypeJump({ type, url }: ShopLinkRecord) {
  if (!same(type, 5))
    return threeTypeJump({ type, url })
  if (await claimCoupon(url))
    showLongToast('领取成功!', { icon: 'success' })
}

/** A page of the shop's mini program; without WeChat nothing happens. */
export const openMallProgram = (path = '') => inBackground(phone.openMiniProgram({ id: config.mallMpId, path }))

/** Opens a product and remembers where the user found it. */
export function openProduct({ productCode, id }: Pick<ShopProductRecord, 'productCode' | 'id'>, source: string) {
  leaveTrack('sourcePage', source)
  open('/pagesShop/productDetail/productDetail', { productCode, spuId: id })
}
