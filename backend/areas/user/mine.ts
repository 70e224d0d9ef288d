/*
 * Supplies the figures and the entries of the user's own page. The points are kept here, in
 * `counters`, and `countersOf` hands out the stored object itself, so that a change made by the
 * points code shows in the next count. Publications, collections and follows are counted anew for
 * each request.
 */
import type { User } from '../../world'
import type { Counters, FuncEntry } from '@/services/api/mine'
import { main } from '../../server'
import { keep, picture, world } from '../../world'
import { fansOf, followsOf } from '../community/people'
import { publishedBy } from '../community/publications'
import { collectedBy } from './collected'

const beginnings: Pick<Counters, 'myCanUsePoint' | 'monthExpirePoint'>[] = [
  { myCanUsePoint: 8650, monthExpirePoint: 420 },
  { myCanUsePoint: 3260, monthExpirePoint: 60 },
]

const entries: [name: string, icon: string, appUrl: string][] = [
  ['我的订单', 'receipt', '/pagesMine/order/index'],
  ['我的爱车', 'jeep', '/pages/quro/my-bind-car'],
  ['权益中心', 'crown-simple', '/pagesMine/equity-center/index'],
  ['优惠券', 'ticket', '/pagesShop/discounts/discountCard'],
  ['爱车互联', 'broadcast', 'smartCouplet'],
  ['服务预约', 'wrench', '/pagesCar/maintenance/dealers'],
  ['一键救援', 'siren', '/pagesCar/one-rescue/one-rescue'],
  ['我的活动', 'tent', '/pagesEvent/activity/my-activity/index'],
  ['我的勋章', 'medal', '/pagesMine/medal/medal'],
  ['心愿单', 'heart', '/pagesMine/wish/index'],
  ['草稿箱', 'notebook', '/pagesMine/roadbook-draft/index'],
  ['在线客服', 'headset', 'onlineService'],
]

/**
 * Each user gets a copy of a beginning. The two rows are dealt out in turn, and without the copy
 * the first and the third user would spend from the same balance.
 */
const counters = keep(() => new Map(world.users.map(({ id }, i) => [id, { ...beginnings[i % beginnings.length] }])))
/** What the user has. `earn` and `spend` of the points change it and write it down. */
export function countersOf({ id }: User) {
  // `set` returns the map, so the `get` after it yields the very object that was stored, and later
  // changes to it last.
  const { now } = counters
  // Whoever has just registered has nothing yet.
  return now.get(id) ?? now.set(id, { myCanUsePoint: 0, monthExpirePoint: 0 }).get(id)!
}

main.post('/myPage/v1/myCount', ({ me }): Counters => ({ ...countersOf(me), myPubCount: publishedBy(me).length, myCollect: collectedBy(me).length, myFocus: followsOf(me).length, myFans: fansOf(me).length }))
main.get('/myPage/v1/funcCenter', () => entries.map(([name, icon, appUrl], i): FuncEntry => ({ name, icon: picture('icon', icon, 96, 96), appUrl, displayOrder: String(i + 1) })))
