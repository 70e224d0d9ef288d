/** Who has brought whom, and by which code. */
import type { User } from '../../world'
import type { InviteItem, InviteRecord } from '@/services/api/invitations'
import { icon } from '../../pictures/icons'
import { app, main, Refusal } from '../../server'
import { webPage } from '../../web-page'
import { day, keep, world } from '../../world'
import { signatureOf } from '../community/people'

const DRIVE = 97761002
const PURCHASE = 97761003

/**
 * Builds one step of a friend's progress. inviteCount looks for the same 12781001 to tell which
 * steps are settled.
 */
const item = (itemType: number, settled: boolean, modelName: string): InviteItem => ({ itemType, billStatus: settled ? 12781001 : 12781002, modelName })

interface Invitation { inviter: User, friend: User, time: string, items: InviteItem[] }

/** The first user has brought more friends than his list shows at once. */
const invitations = keep(() => {
  // The keys are positions in world.users, not ids, so the list needs at least 23 users. Integer
  // keys are iterated in ascending order, whatever order they are written in.
  const progress: Record<number, InviteItem[]> = {
    1: [item(DRIVE, true, '岳山 Y9'), item(PURCHASE, true, '岳山 Y9')],
    5: [item(DRIVE, true, '原野 P8'), item(PURCHASE, false, '原野 P8')],
    6: [item(DRIVE, true, '川行 C7')],
    12: [],
    14: [item(DRIVE, false, '远山 E5')],
    17: [item(DRIVE, true, '小径 M3')],
    22: [],
  }
  // The index sets the time as well: the third entry, i = 2, lies 21 days back at 14:22:00. The
  // minute is a 2 followed by i, so this holds for at most ten entries.
  const friends = Object.entries(progress).map(([place, items], i): Invitation => ({ inviter: world.users[0], friend: world.users[Number(place)], time: day(-i * 9 - 3, `${12 + i}:2${i}:00`), items }))
  // One more invitation, from another inviter. Its friend is not among the positions above, which
  // keeps to one invitation per friend, as the find in invitationOf expects.
  return [...friends, { inviter: world.users[10], friend: world.users[4], time: day(-400), items: [] }]
})

/**
 * Users are compared as objects, not by id, so a copy of a user finds nothing. broughtBy depends
 * on the same identity.
 */
const invitationOf = (friend: User) => invitations.now.find(invitation => invitation.friend === friend)

/** Whose code somebody has named when he registered */
export const inviterOf = (friend: User) => invitationOf(friend)?.inviter

/** A code stands for its user, be it given or chosen. */
export const userByCode = (code: string) => world.users.find(({ inviteCode, customizeInviteCode }) => [inviteCode, customizeInviteCode].includes(code))

/**
 * The user is whichever side is being shown: the friend in inviteList, the inviter in
 * queryInviteMe. A signature takes precedence over the user's own certifyType. The nickname also
 * fills userName.
 */
function recordOf(user: User, { time, items }: Invitation): InviteRecord {
  const { id, icon, nickName, userType, certifyType } = user
  return { id, icon, nickName, userName: nickName, userType: userType as number, certifyType: signatureOf(user) ? 97601007 : certifyType as number, inViteTime: time, inviteItemDtolist: items }
}

/**
 * Wraps a reader so that it runs just when the oneId asked for is the session user's own. The
 * reader is then handed that user and never sees the query.
 */
function own<T>(read: (me: User) => T) {
  return ({ me, query }: { me: User, query: Record<string, string> }) => {
    if (query.oneId !== me.oneId)
      throw new Refusal(500, '无权查看该用户')
    return read(me)
  }
}

const broughtBy = (me: User) => invitations.now.filter(({ inviter }) => inviter === me)

// Counts friends, not items, so a friend with several settled drives counts once. As seeded, the
// first user gets 7 friends, 4 test drives and 1 car.
main.get('/inviteRelation/v1/inviteCount', own((me) => {
  const friends = broughtBy(me)
  const settled = (type: number) => friends.filter(({ items }) => items.some(({ itemType, billStatus }) => itemType === type && billStatus === 12781001)).length
  return { inviteCount: friends.length, testDrivesCount: settled(DRIVE), carCount: settled(PURCHASE) }
}))
main.get('/inviteRelation/v1/inviteList', own(me => broughtBy(me).map(invitation => recordOf(invitation.friend, invitation))))
// Somebody whom nobody invited gets undefined. The items are emptied because they are the friend's
// progress, not the inviter's.
main.get('/inviteRelation/v1/queryInviteMe', own((me) => {
  const invitation = invitationOf(me)
  return invitation && recordOf(invitation.inviter, { ...invitation, items: [] })
}))

// A code can be chosen once, so this check comes first. The user is changed after all three
// checks, and from then on userByCode finds him by the new code.
main.post('/userAccount/v1/queryMyQRCodeByCustom', ({ me, body: { customizeInviteCode: code } }) => {
  if (me.customizeInviteCode)
    throw new Refusal(500, '邀请码只能修改一次')
  if (!/^[A-Z\d]{12}$/i.test(code))
    throw new Refusal(500, '邀请码格式不正确')
  // Looks through given and chosen codes alike, because both lead to a user and one code must not
  // stand for two.
  if (userByCode(code))
    throw new Refusal(500, '该邀请码已被使用')
  me.customizeInviteCode = code
})

// What the app and its invitations lead to.
const tiles: Record<string, string> = { 'poster.png': 'image', 'code.png': 'qr-code', 'link.png': 'link' }
// The paths end in .png but the body is SVG, so the content type has to be set explicitly.
app.get('/miniProgram-static/:file{poster.png|code.png|link.png}', c => c.body(icon(tiles[c.req.param('file')], 200), 200, { 'content-type': 'image/svg+xml' }))

// A code that leads to nobody still opens the page, with a general heading in place of the
// inviter's name.
app.get('/quro_wap/pages/quroRegister/index', (c) => {
  const friend = userByCode(c.req.query('inviteCode') ?? '')
  return c.html(webPage('注册Quro', `<h1>${friend ? `${friend.nickName} 邀请你加入 Quro` : '加入 Quro'}</h1><p>注册成为 Quro 用户，一起去山野。</p><button>立即注册</button>`))
})
