/*
 * Hands three address lists to `onRecord`, which registers a snapshot test for each address: for a
 * guest, for user 2 and for user 1. An address may stand in several lists, as the user becomes
 * part of the test's title.
 */
import { onRecord } from './record'

// `null` means a guest; left out, it would mean user 0.
onRecord([
  '/pages/index/index',
  '/pages/community/index',
  '/pages/quro/index',
  '/pages/mall/index',
  '/pages/mine/index',
  '/pagesCar/make-drive/index',
  '/pagesCommunity/club/detail?id=6',
  '/pagesEvent/activity/detail/detail?id=1&activitytype=offline',
  '/pagesIndex/recommend/detail?id=1750000000000000102',
  '/pagesIndex/road/detail?id=1750000000000000202',
  '/pagesMine/homepage/index?userId=90071992547409930',
  '/pagesShop/productDetail/productDetail?productCode=QP1002',
], null)

// Whoever has wishes, and no vehicle
onRecord([
  '/pages/quro/index',
  '/pages/mine/index',
  '/pagesCommunity/club/detail?id=6',
  '/pagesShop/myCollection/myCollection',
], 2)

// Whoever has something in his cart
onRecord([
  '/pages/quro/index',
  '/pagesCar/store/cart',
  '/pagesShop/cart/cart',
  '/pagesShopOrder/order/orderList',
  '/pagesShopOrder/order/payOrder',
], 1)
