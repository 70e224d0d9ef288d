/** The task centre: what there is to do, and who has done it. */
import type { User } from '../../world'
import type { LimitedActivityRecord, LimitedMissionRecord, MissionRecord } from '@/services/api/missions'
import { constant, same } from '@/services/words/constant'
import { main, Refusal } from '../../server'
import { day, keep, picture, stamp } from '../../world'
import { explore } from '../user/levels'
import { earn } from '../user/points'

/**
 * These codes go out as missionType and also key the missions table. 98521003, the number left out
 * here, belongs to the limited tasks, which queryUserMissionList appends by hand.
 */
const NOVICE = 98521001
const DAILY = 98521002
const ADVANCED = 98521004
/**
 * The objectType that makes processDailyMission count a visit as BROWSE; whatever else comes
 * counts as READ.
 */
const SHOP = 97011018

/**
 * The last element holds record fields that are laid over the computed ones, so it can replace a
 * default such as isOnlyOwner as well as add a buttonText.
 */
type Mission = [no: string, name: string, desc: string, points: number, value: number, jumpUrl: string, fields?: Partial<MissionRecord>]

export const PUNCH = 'Task2025120401'
const READ = 'Task2025120402'
const BROWSE = 'Task2025120403'

/**
 * Keys that are whole numbers are listed in ascending order whatever order they are written in, so
 * the groups go out as novice, daily, advanced. A task number must be unique across all groups,
 * because complete searches them as one flat list.
 */
const missions: Record<number, Mission[]> = {
  [NOVICE]: [
    ['Task2025120411', '完善个人资料', '补全头像、签名与兴趣', 50, 5, '/pagesMine/data/index', { buttonText: '去完善' }],
    ['Task2025120412', '关注三位同好', '在社区里找到三位想一起出发的人，关注他们的动态', 30, 3, 'toIndexPageRecommend'],
    ['Task2025120413', '加入一个俱乐部', '和同一座城市的人一起出发', 50, 6, 'toIndexPageClubCommunity', { missionDescShort: '提交申请并通过俱乐部审核后，任务即为完成。审核通常需要一到两天。' }],
    ['Task2025120414', '完成新手引导', '认识一下这里', 10, 0, '/pages/index/index', { isComplete: constant.isTrue }],
  ],
  [DAILY]: [
    [PUNCH, '每日打卡', '在自己的主页打个卡', 5, 0, '/pagesMine/homepage/index'],
    [READ, '阅读一篇内容', '路书、文章或视频，停留 10 秒以上', 5, 1, 'toIndexPageRoad'],
    [BROWSE, '逛逛精品商城', '停留 10 秒以上', 5, 0, '/pages/mall/index'],
  ],
  [ADVANCED]: [
    ['Task2025120419', '首次预约保养', '在线预约一次保养并按时到店', 200, 10, '/pagesCar/maintenance/dealers'],
    ['Task2025120421', '加入越野线路共创', '走完一条官方越野线路，并在终点打卡留下您的实地评价', 300, 20, 'toIndexPageOffroad', { isOnlyOwner: constant.isTrue }],
    ['Task2025120422', '发布第一篇路书', '写下一条您走过的路', 120, 12, '/pagesIndex/road/new'],
    ['Task2025120423', '邀请好友', '好友注册成功后获得', 500, 20, '/pagesMine/invite/index'],
  ],
}

/**
 * Built anew on each call, so the dates move with the clock: the first activity has 51.2 hours
 * left whenever it is asked for.
 */
function limited(): (LimitedMissionRecord & LimitedActivityRecord)[] {
  return [
    {
      activityId: '501',
      activityPic: picture('scene', 'camp', 352, 352),
      activityName: '冬日露营打卡季',
      activityDesc: '发布一篇带露营话题的路书，讲讲您在雪地里过的那个夜晚',
      isOnlyOwner: constant.isFalse,
      genPoint: 200,
      adventurePoint: 15,
      publishStatus: 98541003,
      startTime: day(-5),
      endTime: stamp(Date.now() + 51.2 * 3600_000),
      isComplete: constant.isFalse,
      jumpUrl: '/pagesMine/limit/index?id=501',
      activityDetailPic: picture('scene', 'camp', 750, 560),
    },
    {
      activityId: '502',
      activityPic: picture('scene', 'dune', 352, 352),
      activityName: '车主专场：年度路书评选',
      activityDesc: '读完入围的路书，投出你心里的第一名',
      isOnlyOwner: constant.isTrue,
      genPoint: 100,
      publishStatus: 98541003,
      startTime: day(-1),
      endTime: day(6),
      isComplete: constant.isFalse,
      buttonText: '去投票',
      jumpUrl: '/pagesEvent/activity/detail/detail?id=1004&activitytype=online&isNeedLogin=1',
      activityDetailPic: picture('scene', 'dune', 750, 560),
    },
    {
      activityId: '503',
      activityPic: picture('scene', 'lake', 352, 352),
      activityName: '环湖骑行季',
      activityDesc: '骑一圈，拍一张',
      isOnlyOwner: constant.isFalse,
      adventurePoint: 20,
      publishStatus: 98541002,
      startTime: day(3),
      endTime: day(20),
      isComplete: constant.isFalse,
      activityDetailPic: picture('scene', 'lake', 750, 560),
    },
  ]
}

/** The numbers of what somebody has done, and who has seen the latest tasks */
const done = keep(() => new Set<string>())
/**
 * Holds plain user ids, so one reading covers all limited tasks at once.
 */
const seen = keep(() => new Set<string>())

/**
 * Credits a task to a user once. Callers may report the same task again and again, since the set
 * of finished ones decides whether anything is paid.
 */
export function complete(user: User, no: string) {
  const key = `${user.id} ${no}`
  if (done.now.has(key))
    return
  // Marked before paying, so a repeated call stops at the check above. The number must be in the
  // missions table: the lookup below has no answer for an unknown one and would throw with the
  // mark already set.
  done.now.add(key)
  const [, name, , points, value] = Object.values(missions).flat().find(([number]) => number === no)!
  // The two rewards are booked separately under the task's name: reading a piece gives 5 points
  // here and 1 of adventure value in the next line.
  earn(user, points, name)
  explore(user, value, name)
}

// Object.entries turns the group codes into text, hence Number for the answer and String(DAILY) in
// the comparison. Daily tasks end tonight, the others in 14 days. The extra fields are spread last
// and win, so the novice guide shows as complete for everybody, whatever the set says.
main.get('/userMission2C/v1/queryUserMissionList', ({ me }) => [
  ...Object.entries(missions).map(([type, list]) => ({
    missionType: Number(type),
    userMissionList: list.map(([missionNo, missionName, missionDesc, genPoint, adventurePoint, jumpUrl, fields]): MissionRecord => ({
      missionNo,
      missionName,
      missionDesc,
      genPoint,
      adventurePoint,
      jumpUrl,
      isOnlyOwner: constant.isFalse,
      endTime: day(type === String(DAILY) ? 0 : 14, '23:59:59'),
      isComplete: done.now.has(`${me.id} ${missionNo}`) ? constant.isTrue : constant.isFalse,
      ...fields,
    })),
  })),
  { missionType: 98521003, userMissionList: limited() },
])
main.get('/userMission2C/v1/hasNewLimitMission', ({ me }) => !seen.now.has(me.id))
// The void keeps the Set that add returns out of the answer.
main.get('/userMission2C/v1/updateLimitMissionReadStatus', ({ me }) => void seen.now.add(me.id))
main.get('/userMission2C/v1/queryLimitedActivityDetail', ({ query }) => {
  const found = limited().find(({ activityId }) => same(activityId, query.id))
  if (!found)
    throw new Refusal(500, '活动不存在或已下线')
  // There its button leads on, to where the task is done.
  return { ...found, jumpUrl: '/pagesIndex/road/new' }
})
// Visitors read too, but earn nothing.
main.post('/userMission2C/v1/processDailyMission', ({ user, body }) => {
  if (user)
    complete(user, same(body.objectType, SHOP) ? BROWSE : READ)
  // The answer is the same for a visitor, a first visit and a repeated one.
  return true
})
