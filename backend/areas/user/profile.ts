/** What users say of themselves, how they prove their name, and on which days they come by. */
import type { User } from '../../world'
import type { DealerChangeRecord, PunchInResult, PunchInReward } from '@/services/api/profile'
import { main, Refusal } from '../../server'
import { day, keep, picture, world } from '../../world'
import { dealers } from '../dealers'
import { complete, PUNCH } from '../events/missions'

const hobbies = ['越野穿越', '露营野炊', '自驾旅行', '改装玩车', '亲子户外', '摄影航拍', '徒步登山', '钓鱼', '骑行', '滑雪', '咖啡', '城市漫游'].map((hobbyName, i) => ({ hobbyCode: 98411001 + i, hobbyName }))

/**
 * The first user starts with no hobby, the next with one, up to three. The one at 3 gets the
 * places 3, 5 and 8; the remainder keeps places within the list.
 */
const chosen = keep(() => new Map(world.users.map(({ id }, i) => [id, [i, i + 2, i + 5].map(place => hobbies[place % hobbies.length].hobbyCode).slice(0, i % 4)])))

main.post('/userHobby/v1/getLists', () => hobbies)
main.get('/userHobby/v1/getOneHobbyLists', ({ me }) => (chosen.now.get(me.id) ?? []).map(code => hobbies.find(({ hobbyCode }) => hobbyCode === code)))
// The codes sent replace the whole choice. `void` keeps the map that `set` returns out of the
// answer.
main.post('/userHobby/v1', ({ me, body }) => void chosen.now.set(me.id, body))

// ---- The dealer, who changes only once the new one has agreed ----

const advisers = ['何静', '孟川', '', '苏晓彤']
/** Some dealers have nobody for a customer who is new to them. */
const adviserAt = (dealerCode: string) => advisers[dealers.findIndex(dealer => dealer.dealerCode === dealerCode) % advisers.length]

/**
 * Only describes the change from the present dealer to the new one; the user keeps the old dealer.
 * The id is made from the user's own, so it is the same for each change he asks for.
 */
function changeOf(user: User, dealerCode: string): DealerChangeRecord {
  const dealer = dealers.find(dealer => dealer.dealerCode === dealerCode)
  if (!dealer)
    throw new Refusal(500, '门店不存在')
  return {
    id: `c${user.id.slice(-6)}`,
    oldDealerName: user.dealerName,
    oldConsultName: user.consultName as string,
    newDealerName: dealer.dealerShortname || dealer.warehouseName,
    newConsultName: adviserAt(dealerCode),
  }
}

/**
 * One pending change for each user: asking for another dealer replaces the earlier wish.
 */
const changes = keep(() => new Map([world.users[1]].map(user => [user.id, changeOf(user, 'CD002')])))

main.get('/appuser/v1/queryChangeDealerRecordByUser', ({ me, query }) => {
  if (query.userId !== me.id)
    throw new Refusal(500, '无权查看该用户')
  return changes.now.get(me.id)
})
main.get('/appuser/v1/cancelChangeDealer/{id}', ({ me, params }) => {
  // With nothing pending the left side is undefined, so that is refused as well as a wrong id.
  if (changes.now.get(me.id)?.id !== params.id)
    throw new Refusal(500, '变更不存在或已完成')
  changes.now.delete(me.id)
})

// ---- The record ----

/** What the user may say himself. The rest of a record that is sent back stays as it is here. */
const own = ['icon', 'avatar', 'backgroundImg', 'nickName', 'gender', 'birthday', 'province', 'city', 'userIndustry', 'personalSignature', 'deviceId']

main.post('/appuser/v1/updateAppUser', ({ me, body }) => {
  if (body.id && body.id !== me.id)
    throw new Refusal(500, '无权修改该用户')
  // An update that leaves the name out passes; one that sends it blank does not.
  if ('nickName' in body && !body.nickName?.trim())
    throw new Refusal(500, '昵称不能为空')
  // A first birthday can be set, and the same one may be sent again with the rest of the record.
  if (me.birthday && body.birthday && body.birthday !== me.birthday)
    throw new Refusal(500, '生日仅可修改一次')
  Object.assign(me, Object.fromEntries(Object.entries(body).filter(([field]) => own.includes(field))))
  // `dealerCode` is not among the `own` fields, so it is not copied above and only becomes a wish
  // in `changes`.
  if (body.dealerCode && body.dealerCode !== me.dealerCode)
    changes.now.set(me.id, changeOf(me, body.dealerCode))
})

const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]
/**
 * Each of the first 17 digits is multiplied by its weight, and the remainder of the sum by 11
 * picks the check character: a sum of 167 leaves 2, which is X. The last character has to be the
 * same, and a small x is not taken for it.
 */
const isReal = (number: string) => '10X98765432'[weights.reduce((sum, weight, i) => sum + weight * Number(number[i]), 0) % 11] === number[17]

main.post('/appuser/v1/faceIdVerify', ({ me, body: { name, idNumber } }) => {
  // A mismatch is answered with a text instead of a refusal; success returns nothing, and that is
  // how the two are told apart.
  if (!/^[\u4E00-\u9FA5·]{2,}$/.test(name) || !isReal(idNumber))
    return '姓名与身份证号码不一致，请核对后重试'
  Object.assign(me, { userName: name, idNumber, isVerify: 12781001 })
})

// ---- Punching in ----

const YEAR_GIFT = 30

/**
 * `days` counts all punches, not those in a row. The first user starts at 12 and the second at 49.
 */
const punches = keep(() => new Map(world.users.map(({ id }, i) => [id, { days: i * 37 % 240 + 12, last: '' }])))

/** What a day brings, by the user's place in the world */
function rewardsOf(place: number): PunchInReward[] {
  const points = { type: 1, getPoint: 5 }
  const gift = { type: 2, giftName: '露营灯', giftPic: picture('thing', 'lamp', 240, 240) }
  const card = { type: 3, giftPic: picture('icon', 'ticket', 240, 240) }
  // By the remainder of 5: points alone, all three, nothing, the gift, the card.
  return [[points], [points, gift, card], [], [gift], [card]][place % 5]
}

function punchedBy(id: string) {
  const { days, last } = punches.now.get(id) ?? { days: 0, last: '' }
  // Days left to the next multiple of 30: 12 leaves 18, and 30 itself leaves 30, so it is never 0.
  // `isPunch` compares dates, so it lapses by itself when the day changes.
  return { totalCount: days, minNum: YEAR_GIFT - days % YEAR_GIFT, isPunch: last === day(0).slice(0, 10) }
}

main.get('/userSign/v1/querySignStatus', ({ query }) => punchedBy(query.userId))
main.post('/userSign/v1/saveSign', ({ me }): PunchInResult => {
  const { isPunch, totalCount } = punchedBy(me.id)
  if (isPunch)
    throw new Refusal(500, '今天已经打过卡了')
  punches.now.set(me.id, { days: totalCount + 1, last: day(0).slice(0, 10) })
  complete(me, PUNCH)
  // Read again after the write, so today is counted: 12 days become 13, with 17 to go.
  return { ...punchedBy(me.id), resultList: rewardsOf(world.users.indexOf(me)) }
})
