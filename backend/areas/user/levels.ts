/** Explore value, the levels that it leads to, and what they bring. */
import type { User } from '../../world'
import type { AdventureFlowRecord, AdventureLevel, DisplayMissionRecord, LevelRight } from '@/services/api/levels'
import { app, main, pageOf } from '../../server'
import { day, keep, picture, stamp, world } from '../../world'

const CARD = 98581001
const COUPON = 98581002
const OTHER = 98581003
const DRIVE = 98581007

/**
 * table() unpacks these by position, so the order of the fields matters.
 */
type Right = [name: string, icon: string, type: number, short: string, rules: string]

/**
 * A function, like times below, because the text carries a value that differs by level.
 */
const badge = (level: number): Right => ['等级徽章', 'medal', OTHER, `Lv${level} 专属身份标识`, `升级后，头像下方即显示 Lv${level} 徽章。等级变化时，徽章随之更新。`]
const drive: Right = ['预约试驾', 'steering-wheel', DRIVE, '把想象开成路', '每月可预约一次试驾，由体验中心专人陪同。请提前一天预约，并携带本人驾驶证。']
const sale: Right = ['Q刻秒杀日', 'lightning', COUPON, '每月一天，好物秒杀', '每月 18 日 10:00 开始，秒杀商品数量有限，售完即止。']
const birthday: Right = ['生日礼券', 'cake', COUPON, '生日当月，送您一张商城券', '生日当月 1 日自动发放至商城卡券，当月有效。请先在个人资料中填写生日。']
const boost: Right = ['积分加油', 'gas-pump', CARD, '每季度一张抽奖券', '每季度首日发放一张积分加油抽奖券，有效期 90 天。']
const early: Right = ['优先报名', 'flag-banner', OTHER, '品牌活动早一天报名', '名额有限的品牌活动，可比公开报名早 24 小时报名。']
const times = (rate: number): Right => ['积分加倍', 'coins', OTHER, `发布内容，所得积分 × ${rate}`, `发布的路书、文章与线路通过审核并符合要求，所得积分按 ${rate} 倍发放。`]
const together: Right = ['线路共创', 'mountains', OTHER, '和我们一起踩线', '受邀参加官方线路的勘察与命名，往返交通由我们承担。']

/**
 * The position is the level's number. The begins must ascend, since levelByUser takes the last one
 * that is not above the user's value, and the first must be 0 so that a newcomer has a level too.
 */
const levels: [name: string, begins: number, rights: Right[]][] = [
  ['初芒探享家', 0, [drive]],
  ['新手探享家', 5, [badge(1), sale, drive]],
  ['进阶探享家', 50, [badge(2), sale, birthday, drive]],
  ['懂车探享家', 300, [badge(3), sale, birthday, boost, drive]],
  ['先锋探享家', 600, [badge(4), times(1.2), sale, birthday, boost, early, drive]],
  ['山脊行者', 1000, [badge(5), times(1.5), sale, birthday, boost, early, together, drive]],
]

/** The level table, each with the explore value at which it begins */
function table(): AdventureLevel[] {
  // A right's id is the level followed by its place counted from one: the third right of level 2
  // is '23'. The objects are built anew on each call.
  return levels.map(([levelName, adventurePoint, rights], level) => ({
    levelCode: `Lv${level}`,
    levelName,
    adventurePoint,
    rightList: rights.map(([rightName, icon, rightType, rightShortDesc, rightDesc], i): LevelRight => ({ id: `${level}${i + 1}`, rightName, rightIcon: picture('icon', icon, 96, 96), rightType, rightShortDesc, rightDesc })),
  }))
}

/**
 * Runs in step with gains: the same index gives a way and what it earns, so both lists must change
 * together.
 */
const ways = ['评论了一篇路书', '发布文章', '参加活动', '点赞内容', '邀请好友注册', '发布路书']
const gains = [1, 10, 8, 1, 20, 12]

/** How somebody has come to his explore value; what is older stands in one line. */
function flowOf(value: number): AdventureFlowRecord[] {
  // Splits the value into lines, newest first, whose points add up to exactly that value. For 18
  // the lines are 1, 10 and 7: the third way would earn 8, but just 7 are left.
  const flow: AdventureFlowRecord[] = []
  let left = value
  // Stops after 26 lines. One round of six ways earns 52, so 26 lines cover 4 * 52 + 1 + 10 = 219.
  // A value of 386 leaves 167 for the closing line.
  for (let i = 0; left > 0 && i < 26; i++) {
    const adventurePoint = Math.min(left, gains[i % gains.length])
    flow.push({ missionName: ways[i % ways.length], flowTime: day(-1 - i * 3, `${10 + i % 12}:1${i % 6}:27`), adventurePoint })
    left -= adventurePoint
  }
  // The last line of the loop lies at most 76 days back, so 90 days keeps the remainder the
  // oldest.
  return left ? [...flow, { missionName: '往期探享值累计', flowTime: day(-90), adventurePoint: left }] : flow
}

/** The first has been confirmed on the top level, the third has not. */
const values = [21800, 386, 20150, 96, 18, 2]
/**
 * The six values repeat over the users by position, so the seventh starts with the same value as
 * the first.
 */
const climbers = keep(() => new Map(world.users.map(({ id }, i) => [id, flowOf(values[i % values.length])])))
/**
 * A user without a flow, such as one registered later, gets an empty one that is stored at once.
 * Without the set, what explore adds would go into a list that nobody keeps.
 */
const of = ({ id }: User) => climbers.now.get(id) ?? climbers.now.set(id, []).get(id)!

/**
 * Other areas credit a user through this. Zero points leave no line, and new lines go to the front
 * because userFlow hands the list out as it stands, newest first.
 */
export function explore(user: User, adventurePoint: number, missionName: string) {
  if (adventurePoint)
    of(user).unshift({ missionName, flowTime: stamp(), adventurePoint })
}

// The total is summed from the flow on each request and stored nowhere, so it cannot drift from
// the lines that userFlow shows.
main.get('/adventure/v1/levelByUser', ({ me }): AdventureLevel => {
  const value = of(me).reduce((sum, { adventurePoint }) => sum + adventurePoint, 0)
  // Confirmation belongs to the first user and is tested by identity, not worked out from the
  // points.
  const confirmed = me === world.users[0]
  const all = table()
  // The levels ascend, so the last that passes is the highest reached: 386 passes 0, 5, 50 and 300
  // and gives Lv3.
  const level = all.filter(({ adventurePoint }) => adventurePoint <= value).pop()!
  // The first level's rights come with the second, and the top level's with its confirmation.
  const { rightList } = level === all[0] ? { rightList: [] } : level === all[5] && !confirmed ? all[4] : level
  // The later fields overwrite those of the level: adventurePoint here is the user's total, while
  // in the level table it is where the level begins.
  return { ...level, rightList, adventurePoint: value, auditResult: confirmed ? 12781001 : 12781002 }
})
main.get('/adventure/v1/levels', table)

/**
 * An entry may lack its fourth part; desc is then undefined and is left out of the JSON.
 */
const owners: [title: string, items: [icon: string, title: string, content: string, desc?: string][]][] = [
  ['安心用车', [
    ['wrench', '首次保养免费', '购车一年内，任一服务中心均可使用'],
    ['lifebuoy', '道路救援', '全国范围内免费拖车 100 公里', '每年 3 次，全年无休'],
    ['wifi-high', '车联网流量', '每月 2GB，地图与音乐随行'],
  ]],
  ['出行礼遇', [
    ['drop', '精洗护理', '每年 4 次，到店即享'],
    ['bed', '山野酒店礼遇', '合作酒店连住两晚，第二晚免费', '节假日需提前三天预约'],
  ]],
]
app.get('/app-asset/vehiclerights/rights.json', c => c.json({
  topbannerImg: picture('land', 'owner-rights', 686, 240),
  contentlist: owners.map(([toptitle, items]) => ({ toptitle, list: items.map(([icon, title, content, desc]) => ({ listicon: picture('icon', icon, 96, 96), title, content, desc })) })),
}))

// Hands over the caller's own flow; a user who has none yet gets an empty page.
main.post('/adventure/v1/userFlow', ({ me, body }) => pageOf(of(me), body))

/**
 * The optional fifth part holds fields that differ from the defaults set by missionForDisplay.
 */
type Way = [name: string, desc: string, value: number, jumpUrl: string, fields?: Partial<DisplayMissionRecord>]

const display: Record<string, Way[]> = {
  98601001: [
    ['评论与点赞', '在喜欢的内容下留下您的看法，每天最多计 5 次', 1, 'toIndexPageRecommend'],
    ['参加线上活动', '完成任意一场线上活动', 8, '/pagesEvent/online-list/index'],
    ['车主线下聚会', '参加一场车主专属的线下活动并签到', 15, '/pagesEvent/calendar/index', { isOnlyOwner: 12781001 }],
  ],
  98601002: [
    ['完善个人资料', '补全头像、签名与兴趣，让同好更快找到您', 5, '/pagesMine/data/index', { isComplete: '12781001' }],
    ['邀请好友', '好友通过您的邀请注册成功', 20, '/pagesMine/invite/index'],
    ['预约试驾', '预约并完成一次试驾', 20, '/pagesCar/make-drive/index'],
  ],
  98601003: [['绑定爱车', '绑定您的第一台车', 30, '/pages/quro/bind-car']],
  98601004: [
    ['发布路书', '把走过的路写下来，通过审核即可获得', 12, '/pagesIndex/road/new'],
    ['发布文章', '一篇图文，一段经验', 10, '/pagesCommunity/article/create'],
    ['加入俱乐部', '和同一座城市的人一起出发', 6, 'toIndexPageClubCommunity'],
  ],
}

// Keeps the group codes as keys and turns each tuple into a record. The fields are spread last so
// that an entry's own isOnlyOwner or isComplete wins over the default.
main.get('/adventure/v1/missionForDisplay', () => Object.fromEntries(Object.entries(display).map(([kind, list]) =>
  [kind, list.map(([missionName, missionDesc, adventurePoint, jumpUrl, fields]): DisplayMissionRecord => ({ missionName, missionDesc, adventurePoint, jumpUrl, isOnlyOwner: 12781002, isComplete: 12781002, ...fields }))])))
