/** What clubs show, who belongs to them, who asks to, and who may decide. */
import type { User } from '../../world'
import type { Club } from './clubs'
import type { ClubApplicantDetail, ClubApplicationRecord, ClubDetailRecord, ClubMemberRecord, ClubRecord } from '@/services/api/clubs'
import { constant, isYes, same } from '@/services/words/constant'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, picture, stamp, world } from '../../world'
import { activities } from '../events/activities'
import { clubOf, clubs, mustHave, positionOf, positions, rights, rightsOf, tellOf } from './clubs'
import { readableFor } from './contents'
import { card } from './feeds'
import { follow, isFollowing } from './people'
import { address } from './writing'

/**
 * The answers carry the app's yes and no constants instead of booleans.
 */
const flag = (yes: boolean) => yes ? constant.isTrue : constant.isFalse

/**
 * Articles have no club of their own: they belong to a club through the membership of their
 * publisher. When someone joins or leaves, their articles come and go with them, and an article
 * counts for each club its publisher is in. What the reader may see is settled first by
 * readableFor.
 */
const articlesOf = (among: Club[], reader?: User) => readableFor(reader).filter(({ objectType, publisher }) => objectType === constant.article && among.some(({ members }) => members.some(({ id }) => id === publisher)))

main.post('/content/queryClubPage', ({ body, user }) => {
  // A club id wins over the city; with neither, the articles of all clubs are taken.
  const { clubId, city } = body.param
  return pageOf(articlesOf(clubId ? [clubOf(clubId)] : clubs.now.filter(club => !city || club.city === city), user).map(content => card(content, user)), body)
})

main.post('/club/v1/queryInfo', ({ body, user }) => {
  const { isJoin, city, label, isHot } = body.param
  // Each condition applies only when its parameter is set, and those that are set must all hold.
  // `isJoin` narrows to the reader's own clubs.
  const found = clubs.now.filter(({ members, city: home, labels, hotIcon }) => (!isJoin || members.includes(user!)) && (!city || home === city) && (!label || labels.includes(label)) && (!isHot || hotIcon))
  return pageOf(found.map((club): ClubRecord => {
    const { id, club_name, icon, hotIcon, slogan, members, description } = club
    // Four faces at most, but the member count is of everyone. The number of articles is counted
    // for this reader, so two readers may see different numbers.
    return { id, club_name, icon, hotIcon, slogan, description, userImg: members.slice(0, 4).map(({ icon }) => icon), numMenber: members.length, numArticle: articlesOf([club]).length, isJoin: String(members.includes(user!)) }
  }), body)
})

main.get('/club/v1/clubDetail/{clubId}', ({ params, user }): ClubDetailRecord => {
  const club = clubOf(params.clubId)
  const { club_name, slogan, description, icon, file_path, members, leader, open } = club
  const place = Number(club.id)
  // The club's number decides how many articles are pinned at most: club 5 gets five, club 1 four,
  // club 4 one. With none to pin, the list is left out of the answer altogether.
  const pinned = articlesOf([club]).slice(0, 5 - place % 5)
  // Clubs whose number divides by seven send the text 'null' as description, so callers meet that
  // case too.
  return {
    club_name,
    slogan,
    description: place % 7 ? description : 'null',
    icon,
    file_path,
    smallFilePath: file_path,
    isJoin: members.includes(user!),
    is_leader: flag(leader === user),
    is_review: flag(open),
    ...pinned.length ? { topContentList: pinned.map(({ title, objectId }) => ({ title, pageUrl: `/pagesIndex/recommend/detail?id=${objectId}` })) } : {},
  }
})

main.post('/clubUser/v1/queryClubInvolved', ({ body, user: reader }) => {
  const { clubId, userName = '' } = body.param
  const club = clubOf(clubId)
  return pageOf(club.members.filter(({ nickName }) => nickName.includes(userName)).map((user): ClubMemberRecord => {
    // The leader is shown as 会长 whatever position is stored; a member without a position gets
    // empty texts.
    const position = positionOf(club, user)
    // `is_friend` is '0' when the reader doesn't follow the member, '1' when only the reader
    // follows, and '2' when both follow each other. A member who follows an indifferent reader is
    // therefore still '0'.
    return {
      menber_id: user.id,
      user_name: user.nickName,
      icon: user.icon,
      position_name: club.leader === user ? '会长' : position?.name ?? '',
      position_id: position?.id ?? '',
      is_leader: flag(club.leader === user),
      personal_signature: user.personalSignature as string,
      is_friend: !isFollowing(reader, user) ? '0' : isFollowing(user, reader) ? '2' : '1',
    }
  }), body)
})

// The rights come as one comma-separated text inside an array of length one.
main.get('/clubUser/v1/queryPermissionName', ({ query, me }) => [rightsOf(clubOf(query.clubId), me).join(',')])
// Skips the requester and those already followed, so a repeated call follows nobody twice.
main.get('/clubUser/v1/OneClickFollow', ({ query, me }) => clubOf(query.clubId).members.filter(user => user !== me && !isFollowing(me, user)).forEach(user => follow(me, user)))

// ---- Applications ----

interface Application { user: User, clubId: string, reason: string, files: string[], time: string, waits: boolean }

const reasons = [
  '周末常去淀山湖和崇明，想找同路的人一起走。',
  '刚提车两个月，开得慢，但是每次都准时到。会做饭，会看地图，也愿意收尾车。去年一个人走完了环塔的外圈，路上全靠陌生人帮忙，今年想换我来帮别人。',
  '朋友介绍来的',
]

/**
 * Everything varies with the user's place in the world. Place 6 gives two pictures, the first
 * reason, yesterday at 16:20, and still waits; place 7 leaves a remainder of 2 by five, so that
 * application is already decided.
 */
function asking(place: number, clubId: string): Application {
  const files = Array.from({ length: place % 4 }, (_, i) => picture('land', `${['lake', 'dusk', 'forest'][i % 3]}-join${place}`, 600, 600))
  return { user: world.users[place], clubId, reason: reasons[place % 3], files, time: day(-place % 6 - 1, `1${place % 9}:20:00`), waits: place % 5 !== 2 }
}

/** Two clubs have many who want to join, none of whom belongs to them. */
const applications = keep(() => ['1', '6'].flatMap((clubId) => {
  // The place is counted over all users before members are left out, because `asking` uses it to
  // find the user again. Each club keeps at most thirteen.
  const { members } = clubOf(clubId)
  return world.users.flatMap((user, place) => members.includes(user) ? [] : asking(place, clubId)).slice(0, 13)
}))

/**
 * Finds only undecided applications; one that was decided doesn't stop anybody from applying
 * again.
 */
const waiting = (clubId: string, user?: User) => applications.now.find(application => application.waits && application.clubId === clubId && application.user === user)

main.post('/club/v1/joinClub', ({ body, me }) => {
  const { clubId, joinReason, joinFile } = body
  const club = clubOf(clubId)
  if (club.members.includes(me))
    throw new Refusal(500, '您已经是俱乐部成员')
  if (!club.open && waiting(clubId, me))
    throw new Refusal(500, '您已提交过申请，请等待审核')
  // An open club takes the applicant at once. Otherwise those members who may review are told, and
  // membership waits for the audit.
  if (club.open)
    club.members.push(me)
  else
    club.members.filter(user => rightsOf(club, user).includes(rights.review)).forEach(user => tellOf(club, user, `${me.nickName} 申请加入「${club.club_name}」`, `member-apply?id=${clubId}`))
  // An earlier application of the same user to this club is replaced, so there is at most one per
  // user and club, which lookups by that pair rely on.
  const others = applications.now.filter(application => application.user !== me || application.clubId !== clubId)
  // Splitting an empty text gives one empty piece, which the filter drops, so no files means an
  // empty list. In an open club the application is filed as already decided.
  applications.now = [{ user: me, clubId, reason: joinReason, files: joinFile.split(',').filter(Boolean).map(address), time: stamp(), waits: !club.open }, ...others]
  return '申请成功!'
})

const cities: Record<string, string> = { 3101: '上海市', 5101: '成都市', 3301: '杭州市', 1101: '北京市' }
/**
 * Cities outside the table are shown as empty text.
 */
const cityOf = ({ city }: User) => cities[city!] ?? ''

main.post('/club/v1/clubMenberInfoById', ({ body, me }) => {
  const { id: clubId } = body.param
  mustHave('review', clubOf(clubId), me)
  // Decided applications stay in the list with their own status until they are cleared. The
  // record's id is the user's, which is what the audit expects in `ids`.
  return pageOf(applications.now.filter(application => application.clubId === clubId).map(({ user, reason, time, waits }): ClubApplicationRecord => ({ id: user.id, icon: user.icon, nick_name: user.nickName, city: cityOf(user), join_reason: reason, application_time: time, menber_status: waits ? 97131003 : 97131001 })), body)
})

main.get('/clubUser/v1/isExamine', ({ query, me }) => {
  const club = clubOf(query.clubId)
  mustHave('review', club, me)
  // A yes opens the club, so that joining no longer waits; the club's detail reports the same
  // value as `is_review`. Applications already waiting are left as they are.
  club.open = isYes(query.isReview)
})

main.get('/clubUser/v1/userCleanReview/{clubId}', ({ params, me }) => {
  const club = clubOf(params.clubId)
  mustHave('review', club, me)
  // Must come before the list is emptied, since it is read from there. Only those still waiting
  // hear of a refusal, though the next step also drops the decided ones.
  applications.now.filter(({ clubId, waits }) => waits && clubId === club.id).forEach(({ user }) => tellOf(club, user, `您加入「${club.club_name}」的申请未通过`))
  applications.now = applications.now.filter(({ clubId }) => clubId !== club.id)
})

/** Of the last month, which has begun at least */
const visited = (user: User) => activities.now.filter(({ activityCity, activityStartTime }) => activityCity === user.city && activityStartTime > day(-30) && activityStartTime < stamp()).slice(0, 4)
/**
 * Called without a reader, so the count is the same whoever reviews. Times are compared as text.
 */
const written = (user: User) => readableFor().filter(({ objectType, publisher, publishTime }) => objectType === constant.article && publisher === user.id && publishTime > day(-30))

main.get('/clubUser/v1/activityEdit/{id}/{clubId}', ({ params: { id, clubId }, me }): ClubApplicantDetail => {
  mustHave('review', clubOf(clubId), me)
  // Looks up by user and club without asking whether it still waits, so a decided application can
  // be opened too.
  const application = applications.now.find(({ user, clubId: wanted }) => user.id === id && wanted === clubId)
  if (!application)
    throw new Refusal(500, '该申请已失效')
  const { user, reason, files } = application
  // Only car owners get vehicle details; for others the answer holds nothing but the no flag.
  const owner = same(user.userType as number, constant.carOwner)
  return {
    icon: user.icon,
    nick_name: user.nickName,
    city: cityOf(user),
    userHistory: world.users.indexOf(user) % 2 ? '该用户曾于半年前主动退出本俱乐部' : '',
    vehicleResult: owner ? { DEFAULT: constant.isTrue, MODEL_NAME: '岳山 Y9 探索版', COLOR_NAME: '松林绿', INVOICE_DATE: '2025-04-18' } : { DEFAULT: constant.isFalse },
    activityNum: visited(user).length,
    articleNum: written(user).length,
    join_reason: reason,
    joinFile: files.join(','),
  }
})

// Uses the same selection as `activityNum` in the application, so list and number agree, with four
// at most. The id must belong to a known user.
main.get('/clubUser/v1/userActivity/{id}', ({ params }) => visited(world.users.find(({ id }) => id === params.id)!).map(({ id, cover, activityName, activityStartTime, activityEndTime, activity_address }) =>
  ({ id, file_name: cover, activity_name: activityName, start_time: activityStartTime, end_time: activityEndTime, activity_address })))

main.post('/club/v1/audit', ({ body, me }) => {
  // Serves three purposes: `agree` admits the users in `ids`, `out` with `ids` removes them, and
  // `out` alone means that the requester leaves. `agree` is tested first and wins if both are set.
  const { clubId, out, agree, ids } = body
  const club = clubOf(clubId)
  // Ids that match no user fall out silently; without `ids` nobody is chosen.
  const chosen = world.users.filter(({ id }) => ids?.includes(id))
  if (agree) {
    mustHave('review', club, me)
    chosen.map(user => waiting(clubId, user)).forEach(application => application && (application.waits = false))
    // Members are left out before adding, so nobody is listed twice or welcomed again.
    const joined = chosen.filter(user => !club.members.includes(user))
    club.members.push(...joined)
    joined.forEach(user => tellOf(club, user, `您已加入「${club.club_name}」，去和大家打个招呼吧。`))
  }
  else if (out && ids) {
    mustHave('remove', club, me)
    // The leader can't be removed this way, and only actual members receive the notice.
    const removed = chosen.filter(user => user !== club.leader && club.members.includes(user))
    club.members = club.members.filter(user => !removed.includes(user))
    removed.forEach(user => tellOf(club, user, `您已被移出「${club.club_name}」`))
  }
  else if (out) {
    // A club must keep its leader, so leaving is refused to them.
    if (club.leader === me)
      throw new Refusal(500, '负责人不能退出俱乐部')
    club.members = club.members.filter(user => user !== me)
  }
})

// ---- Positions ----

const words = { vote: '发起投票', remove: '移除成员', review: '审核成员' }

// The first two permissions are shown for every position; the others follow from what the position
// allows.
main.get('/clubUser/v1/getUserPosition/{clubId}', () => positions.map(({ id, name, allows }) => ({ id, position_name: name, permission_code: ['参加活动', '发布文章', ...allows.map(right => words[right])].join(',') })))

main.get('/clubUser/v1/updateUserPosition', ({ query: { userId, clubId, id }, me }) => {
  const club = clubOf(clubId)
  if (club.leader !== me)
    throw new Refusal(500, '只有负责人可以设置岗位')
  // An empty id takes the position away instead of setting one.
  id ? club.positions.set(userId, id) : club.positions.delete(userId)
})
