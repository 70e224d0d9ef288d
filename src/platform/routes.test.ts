/*
 * Checks for sample routes whether the app draws the page itself and whether it has to be opened
 * there. Queries are included, as they must not change the answer.
 */
import { expect, it } from 'vitest'
import { isOwn, needsApp } from './routes'

const app = 'the app'
const tree = 'the page tree'
const asking = 'the side that asks'

// Neighbours with similar names are paired on purpose: 'config' must not catch 'configinfo'.
it.each([
  ['/pages/mine/index', app],
  ['/pages/index/components/video/detail?id=1', tree],
  ['/pages/h5/summary', tree],
  ['/pages/placard/index?shareType=12781001', tree],
  ['/pagesCar/store/order?from=/pagesCar/store/index', tree],
  ['/pagesCar/store/order-detail', tree],
  ['/pagesCar/store/order-confirm', app],
  ['/pagesCar/config/config?id=1', app],
  ['/pagesCar/config/configinfo', tree],
  ['/pagesCar/shop-list/index?type=1', asking],
  ['/pagesMine/medal/medal-detail?id=3', asking],
  ['/pagesMine/invite/qrcode/index', app],
  ['/pagesMine/invite/index', tree],
  ['/pagesMine/equity-center/index', app],
  ['/pagesMine/equity-center/equity', tree],
  ['/pagesMine/settings/index', tree],
  ['/pagesCar/one-rescue/one-rescue?vin=1', app],
  ['/pagesCar/maintenance/dealers', app],
  ['/pagesCar/usedCar/detail?id=1', tree],
  ['/pagesCar/usedCar/order', app],
  ['/pagesMine/settings/logoff-account', app],
])('%s opens in %s', (route, place) => {
  // The app gives [true, true], the page tree [false, false], and pages that work in both places
  // [true, false].
  expect([isOwn(route), needsApp(route)]).toEqual([place !== tree, place === app])
})
