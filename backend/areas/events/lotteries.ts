/** Lotteries of online activities: draws that are free, earned or bought, and the prizes that are claimed. */
import type { User } from '../../world'
import type { LotteryLogRecord, LotteryPrize, LotteryRecord, LotteryTaskRecord, UserPrizeRecord } from '@/services/api/lotteries'
import { constant, same } from '@/services/words/constant'
import { lotteryPictures, playedPictures } from '../../pictures/lottery'
import { app, main, Refusal } from '../../server'
import { day, keep, newId, picture, stamp, world } from '../../world'
import { order, orders } from '../shops/orders'
import { earn, spend } from '../user/points'

// Registers one route per picture when the module loads. A picture is drawn on request, and
// clients may keep it for a day (86400 seconds).
for (const [folder, pictures] of Object.entries({ 'lottery': lotteryPictures, 'miniProgram-static': playedPictures })) {
  for (const [file, draw] of Object.entries(pictures))
    app.get(`/${folder}/${file}`, c => c.body(draw(), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' }))
}
const drawn = (file: string) => `${world.origin}/lottery/${file}.svg`

// ---- What there is to win ----

interface Prize extends LotteryPrize {
  prizeName: string
  level: string
  type: number
  /** The shop's article */
  skuId?: number
  /**
   * Left out for prizes that bring no points; a draw then counts them as 0.
   */
  points?: number
}

/**
 * Short names for the table below. The constant points is hidden inside the draw route, where the
 * same name holds the prize's number of points.
 */
const { prizeTypeForBoutique: goods, prizeTypeForPoint: points, prizeTypeForOther: other, prizeTypeForCard: card } = constant

/**
 * Ids come from the position, 501 to 508. Lotteries take the first size entries and luck holds
 * positions, so reordering the table changes what is won and what older prize ids refer to.
 */
function prizes(): Prize[] {
  return ([
    ['山野珐琅马克杯', '一等奖', goods, 'thing', 'mug-pine-1', { skuId: 70100 }],
    ['50 积分', '四等奖', points, 'icon', 'coins', { points: 50 }],
    ['道路救援服务卡', '二等奖', card, 'icon', 'lifebuoy'],
    ['谢谢参与', '', other, 'icon', 'smiley'],
    ['越野遮阳帽', '一等奖', goods, 'thing', 'cap-navy-1', { skuId: 70900 }],
    ['10 积分', '五等奖', points, 'icon', 'coin', { points: 10 }],
    ['精洗服务卡', '三等奖', card, 'icon', 'drop'],
    ['神秘路书', '三等奖', other, 'icon', 'map-trifold'],
  ] as [string, string, number, 'thing' | 'icon', string, Partial<Prize>?][]).map(([prizeName, level, type, kind, seed, more], i) => ({ id: 501 + i, prizeName, level, type, prizePic: picture(kind, seed, 240, 240), ...more }))
}

/** Whoever draws gets them in this order: luck would be hard to test. */
const luck = [0, 2, 5, 4, 1, 3]

/**
 * Builds new objects on each call, because completeCount is changed in place; a shared list would
 * mix the progress of different players.
 */
function tasks(): LotteryTaskRecord[] {
  return [
    { id: 1, missionType: 98991001, periodType: 98981002, missionCText: '分享活动', missionDesc: '把活动分享给朋友，每天可获得一次免费抽奖机会。', completeCount: 0, missionCount: 1 },
    { id: 2, missionType: 98991002, periodType: 98981001, missionCText: '预约一次试乘试驾', completeCount: 0, missionCount: 1, jumpUrlApplet: '/pagesCar/make-drive/index' },
    { id: 3, missionType: 98991003, periodType: 98981001, missionCText: '邀请新朋友注册并绑定邀请关系', missionDesc: '朋友通过你的邀请码注册后计入，每邀请一位增加一次机会。', completeCount: 1, missionCount: 3, jumpUrlApplet: '/pagesMine/invite/index' },
    { id: 4, missionType: 98991004, periodType: 98981001, missionCText: '邀请朋友完成试驾', completeCount: 1, missionCount: 1, jumpUrlApplet: '/pagesMine/invite/index' },
  ]
}

/**
 * Keyed by the id of the online activity, while players are kept by lotteryId. The kind picks both
 * the lottery's name and its main picture, and look is spread last in recordOf, so it can override
 * the colours there.
 */
const lotteries: Record<string, { lotteryId: string, lotteryStyle: number, kind: string, size: number, look: Partial<LotteryRecord> }> = {
  1002: { lotteryId: 'lottery-1002', lotteryStyle: 98931002, kind: 'forest', size: 8, look: { lotteryButtonColor: '#d9772b' } },
  1026: { lotteryId: 'lottery-1026', lotteryStyle: 98931001, kind: 'snow', size: 6, look: { spendPointColor: '#33506a' } },
  1027: { lotteryId: 'lottery-1027', lotteryStyle: 98931003, kind: 'night', size: 8, look: { lotteryButtonColor: '#d9772b' } },
}

// ---- What a user has done in them ----

interface Player {
  free: number
  bought: boolean
  /** Draws that are paid for, by their ids */
  paid: string[]
  /**
   * Counts free and paid draws together. It selects the next entry of luck and makes the detailId
   * unique within the lottery.
   */
  draws: number
  /**
   * Newest first, like log. Claiming a prize changes the entry in place.
   */
  won: UserPrizeRecord[]
  log: LotteryLogRecord[]
  tasks: LotteryTaskRecord[]
}

const newcomer = (): Player => ({ free: 2, bought: false, paid: [], draws: 0, won: [], log: [], tasks: tasks() })
const players = keep(() => new Map<string, Player>())

/**
 * A guest gets a fresh player that isn't stored, so he sees the starting state and changes to it
 * are lost. For a user the entry is created at the first look, separately for each lottery.
 */
function playerOf(user: User | undefined, lotteryId: unknown): Player {
  const key = `${user?.id}/${lotteryId}`
  const player = players.now.get(key) ?? newcomer()
  if (user)
    players.now.set(key, player)
  return player
}

function lotteryOf(activityId: string, lotteryId?: string) {
  const lottery = lotteries[activityId]
  // The lottery id is compared when it is given, so a request can't pair one activity with
  // another's lottery.
  if (!lottery || (lotteryId && !same(lottery.lotteryId, lotteryId)))
    throw new Refusal(500, '抽奖活动不存在')
  return lottery
}

function recordOf({ lotteryId, lotteryStyle, kind, size, look }: typeof lotteries[string], user?: User): LotteryRecord {
  const { free, bought, tasks } = playerOf(user, lotteryId)
  return {
    lotteryId,
    lotteryStyle,
    lotteryName: { forest: '秋日抽奖', snow: '山野大转盘', night: '补给站的盲盒' }[kind],
    remainCount: free,
    buyPoint: 20,
    hasExchanged: String(bought ? constant.isTrue : constant.isFalse),
    lotteryPrizeList: prizes().slice(0, size).map(({ id, prizePic, prizeName }) => ({ id, prizePic, prizeName })),
    assistantMissionList: tasks,
    lotteryRule: '<p>1. 活动期间，每位用户可免费抽奖两次，完成任务可获得更多机会。</p><p>2. 免费次数用完后，可消耗 20 积分再抽一次。</p><p>3. 实物奖品请在 30 天内填写收货地址，逾期视为放弃。</p><p>4. 积分与卡券即时到账，不可转让。</p>',
    ruleButtonText: '具体规则',
    detailButtonText: '我的奖品',
    kvPiv: drawn(kind),
    ruleBackgroudPic: drawn('paper'),
    mypageBackgroudPic: drawn('gold'),
    lotteryButtonPic: drawn('start'),
    lotteryButtonGrayPic: drawn('wait'),
    pointButtonColor: '#ffffff',
    ruleButtonColor: '#ffe0b0',
    detailButtonColor: '#ffe0b0',
    ...look,
  }
}

main.get('/naToC/queryLottery2C', ({ query, user }) => recordOf(lotteryOf(query.activityId), user))
main.get('/naToC/queryLotteryDetail', ({ query, user }) => {
  // Searches by lottery id, as this route isn't given the activity's.
  const found = Object.values(lotteries).find(({ lotteryId }) => same(lotteryId, query.id))
  if (!found)
    throw new Refusal(500, '抽奖活动不存在')
  // The same record as in queryLottery2C, with the list of tasks under another name.
  const { assistantMissionList: lotteryAssistantMissionList, ...record } = recordOf(found, user)
  return { ...record, lotteryAssistantMissionList }
})

main.get('/naToC/exchangeLottery', ({ query, me }) => {
  const { lotteryId } = lotteryOf(query.activityId, query.lotteryId)
  // Comes after the lottery is looked up, so an unknown one costs nothing, and before the id is
  // issued, so a spend that throws leaves no paid draw behind.
  spend(me, 20, '积分抽奖')
  const player = playerOf(me, lotteryId)
  player.bought = true
  // This id is handed out as the ticket for one draw; userLottery expects it back as exchangeId.
  const id = `E${newId()}`
  player.paid.push(id)
  return id
})

main.get('/naToC/userLottery', ({ query, me }) => {
  const { lotteryId, size } = lotteryOf(query.activityId, query.lotteryId)
  const player = playerOf(me, lotteryId)
  if (query.exchangeId) {
    if (!player.paid.includes(query.exchangeId))
      throw new Refusal(500, '该次兑换已使用')
    // Removed before the prize is picked, so the same id can't be used for a second draw.
    player.paid = player.paid.filter(id => id !== query.exchangeId)
  }
  else if (!player.free--) {
    // The test has already lowered the counter from 0 to -1. Without this reset the next attempt
    // would see a truthy -1 and be let through.
    player.free = 0
    throw new Refusal(500, '抽奖次数不足')
  }
  // The prizes come round again after six draws: positions 0, 2, 5, 4, 1, 3, so the second draw
  // wins 道路救援服务卡. The positions stay below 6 because the smallest lottery has six prizes.
  const { id: prizeId, prizeName, prizePic, level: prizeLevel, type: prizeType, points = 0 } = prizes().slice(0, size)[luck[player.draws++ % luck.length]]
  earn(me, points, `抽奖：${prizeName}`)
  const lotteryTime = stamp()
  // Points alone carry an expiry, a year ahead. Goods get a boutiqueId, for example 9000 + 501 =
  // 9501 for the mug.
  const result = { prizeId, prizeName, prizePic, lotteryTime, validTime: points ? day(365, '23:59:59') : '', boutiqueId: prizeType === goods ? 9000 + Number(prizeId) : '' }
  // The counter was already raised above, so the first draw in lottery-1002 is stored as
  // lottery-1002-1.
  player.won.unshift({ ...result, prizeLevel, prizeType, isOrdered: constant.isFalse, detailId: `${lotteryId}-${player.draws}`, prizeQuantity: 1, cardId: `card-${prizeId}`, cardQuantity: 1, cardType: 98971001 })
  player.log.unshift({ happenedTime: lotteryTime, eventName: `${query.exchangeId ? '积分抽奖' : '免费抽奖'}：${prizeName}` })
  return { ...result, noticeDesc: prizeType === other ? prizeName : `恭喜你，抽中了${prizeName}` }
})

main.get('/naToC/queryUserLotteryResult', ({ query, me }) => {
  const { won, log } = playerOf(me, query.lotteryId)
  return { detailList: log, prizeList: won }
})

// ---- Claims and tasks ----

function claim(me: User, detailId: string, type: number): UserPrizeRecord {
  // Only a detailId is given, so the user's prizes from all lotteries are searched; the lottery id
  // within it keeps them distinct. The type must match too, so goods can't be claimed through the
  // card route.
  const prize = Object.values(lotteries).flatMap(({ lotteryId }) => playerOf(me, lotteryId).won).find(prize => prize.detailId === detailId && prize.prizeType === type)
  if (!prize || prize.isOrdered === constant.isTrue)
    throw new Refusal(500, '奖品不存在或已领取')
  // Marks the stored entry itself, which makes a second claim fail and shows up in
  // queryUserLotteryResult.
  prize.isOrdered = constant.isTrue
  return prize
}

main.get('/naToC/exchangeCardForLottery', ({ query, me }) => Boolean(claim(me, query.detailId, card)))

main.post('/naToC/lunvekOrder', ({ query, body, me }) => {
  // Checked before the claim, since a claim can't be repeated and a wrong phone number would
  // otherwise use up the prize. The number must be a 1 followed by ten digits. This failure is
  // returned as a result code, while a failed claim throws.
  if (String(body.userId) !== me.id || body.orderSource !== 'app' || !/^1\d{10}$/.test(body.userPhone) || !body.userAddressRegion)
    return { resultCode: 500, message: '收货信息有误' }
  const { prizeId } = claim(me, query.detailId, goods)
  // Both goods in the table have a skuId, which a new prize of that type needs as well.
  const { skuId } = prizes().find(({ id }) => id === prizeId)!
  orders.now.push(order({ ...body, orderSkuList: [{ skuId: skuId!, quantity: Number(query.prizeQuantity), buyType: '4' }] }, 88001 + orders.now.length, 0))
  return { resultCode: 200, message: null }
})

main.post('/naToC/processAssistantMission', ({ body, user }) => {
  const lottery = lotteries[body.shareActivityId]
  // For an activity without a lottery this stays undefined and the request changes nothing, yet
  // still gets true.
  const player = lottery && playerOf(user, lottery.lotteryId)
  const task = player?.tasks.find(({ missionType }) => same(missionType, body.missionType))
  // Stops at missionCount, so a task can't bring draws without end. 邀请新朋友 starts at 1 of 3 and so
  // can add two more free draws.
  if (task && task.completeCount! < task.missionCount!) {
    task.completeCount!++
    player.free++
  }
  return true
})

function save({ body }: { body: Record<string, unknown> }) {
  // An empty string counts as missing, just like an absent field.
  if (['receiverName', 'receiverMobile', 'province', 'address'].some(field => !body[field]))
    throw new Refusal(500, '地址信息不完整')
}
main.post('/naToC/createAddress', save)
main.post('/naToC/editAddress', save)
