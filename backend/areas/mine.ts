/*
 * Serves the figures and the menu of a user's own page. Starting points and levels are dealt out
 * to users by their place in world.users, going round when a list is shorter. Only the points are
 * kept as state: countersOf hands out the stored object itself, so a change to it shows in the
 * next count. The other figures are counted from the publications, collections and follows at each
 * request.
 */
import type { User } from '../world'
import type { AdventureLevel } from '@/services/api/levels'
import type { Counters, FuncEntry } from '@/services/api/mine'
import { main } from '../server'
import { keep, picture, world } from '../world'
import { collectedBy } from './collected'
import { fansOf, followsOf } from './people'
import { publishedBy } from './publications'

const beginnings: Pick<Counters, 'myCanUsePoint'>[] = [
  { myCanUsePoint: 8650 },
  { myCanUsePoint: 320 },
]

/**
 * Longer than the list of points, so the two go round separately: the third user has the third
 * level here but the first balance, 8650.
 */
const levels: AdventureLevel[] = [
  { levelCode: 'Lv5', levelName: '山脊行者', adventurePoint: 21800, auditResult: 12781001 },
  { levelCode: 'Lv2', levelName: '林间旅人', adventurePoint: 640 },
  { levelCode: 'Lv5', levelName: '山脊行者', adventurePoint: 20150, auditResult: 12781002 },
]

/**
 * The order here is the displayOrder that goes out, counted from 1.
 */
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
 * The user must be the very object held in world.users; for a copy, indexOf gives -1 and the
 * result is undefined.
 */
const of = <T>(list: T[], user: User) => list[world.users.indexOf(user) % list.length]

/**
 * Each user gets a copy, since users who share a starting entry would otherwise spend from the
 * same balance.
 */
const counters = keep(() => new Map(world.users.map(user => [user.id, { ...of(beginnings, user) }])))
/** What the user has; spending points changes it. */
export const countersOf = ({ id }: User) => counters.now.get(id)!

// The stored counters are spread into a new object, so the computed figures never get into the
// store.
main.post('/myPage/v1/myCount', ({ me }): Counters => ({ ...countersOf(me), myPubCount: publishedBy(me).length, myCollect: collectedBy(me).length, myFocus: followsOf(me).length, myFans: fansOf(me).length }))
main.get('/adventure/v1/levelByUser', ({ me }) => of(levels, me))
main.get('/userMission2C/v1/hasNewLimitMission', () => true)
main.get('/myPage/v1/funcCenter', () => entries.map(([name, icon, appUrl], i): FuncEntry => ({ name, icon: picture('icon', icon, 96, 96), appUrl, displayOrder: String(i + 1) })))
