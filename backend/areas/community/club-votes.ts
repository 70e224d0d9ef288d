/** What clubs vote on, and who has chosen what. */
import type { User } from '../../world'
import type { ClubVoteDetail, ClubVoteOptionRecord, ClubVoteRecord } from '@/services/api/club-votes'
import dayjs from 'dayjs'
import { constant, isYes } from '@/services/words/constant'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, newId, picture, stamp } from '../../world'
import { clubOf, clubs, mustHave, tellOf } from './clubs'
import { address } from './writing'

/**
 * There is no separate record of ballots: who has voted, and for what, follows from the voters of
 * the options alone.
 */
interface Vote {
  id: string
  clubId: string
  by: User
  name: string
  text: string
  cover: string
  start: string
  end: string
  multiple: boolean
  anonymous: boolean
  options: { id: string, text: string, voters: User[] }[]
}

type Kind = 'single' | 'multiple' | 'anonymous'
/**
 * `start` and `end` are days from today, so -2 and 3 make a vote that began two days ago and has
 * three to go; a negative end makes a finished one.
 */
const texts: [name: string, text: string, scene: string, start: number, end: number, kind: Kind, options: string[]][] = [
  ['元旦去哪儿过夜？', '两天一夜，单程不超过三小时。票数最高的一个，周五晚上公布路线。', 'night', -2, 3, 'single', ['千岛湖', '莫干山', '安吉云上草原']],
  ['想学什么', '冬天的越野课排什么内容，可以选几个。', 'snow', -5, 16, 'multiple', ['雪地起步', '陷车自救', '拖车绳与卸扣', '夜间驾驶', '在没有信号的地方怎么找到回家的路和队友']],
  ['下一任副会长', '匿名投票，请放心选择。', 'forest', -1, 2, 'anonymous', ['林深见鹿', '小满']],
  ['队服颜色', '每人一件，费用平摊。', 'meadow', -30, -12, 'single', ['松林绿', '戈壁黄', '雪线白']],
  ['秋季大会地点', '感谢大家参与。', 'dusk', -70, -50, 'multiple', ['崇明东滩', '滴水湖']],
]

/**
 * Every club gets all these votes, launched in turn by the leader and the second member. Ballots
 * are dealt by place: in a single choice among three, place 4 goes to the second option only.
 * Multiple choice adds a second rule by four, so among five options place 6 picks both the second
 * and the third.
 */
const votes = keep(() => clubs.now.flatMap(club => texts.map(([name, text, scene, start, end, kind, options], i): Vote => ({
  id: `${club.id}0${i + 1}`,
  clubId: club.id,
  by: i % 2 ? club.members[1] ?? club.leader : club.leader,
  name,
  text,
  cover: picture('land', `${scene}-vote${i}`, 320, 320),
  start: day(start, '09:00:00'),
  end: day(end, '18:00:00'),
  multiple: kind === 'multiple',
  anonymous: kind === 'anonymous',
  // The first two members have not voted yet where it still runs.
  options: options.map((option, at) => ({ id: `${club.id}${i}${at + 1}`, text: option, voters: club.members.slice(end > 0 ? 2 : 0, 30).filter((_, place) => place % options.length === at || (kind === 'multiple' && place % 4 === at)) })),
}))))

/**
 * Compares times as text, so `end` must have the same format as stamp.
 */
const isOpen = ({ end }: Vote) => end > stamp()
/**
 * A set, so somebody who chose several options counts once.
 */
const votersOf = ({ options }: Vote) => new Set(options.flatMap(({ voters }) => voters))

/**
 * The common gate for a single vote: it must exist and the requester must belong to its club.
 * Handlers that go through it need no membership check of their own.
 */
function voteOf(id: string, me: User): Vote {
  const vote = votes.now.find(vote => vote.id === id)
  if (!vote)
    throw new Refusal(500, '投票不存在')
  if (!clubOf(vote.clubId).members.includes(me))
    throw new Refusal(500, '仅俱乐部成员可以查看')
  return vote
}

main.get('/clubUser/v1/queryUserOptionCount/{id}', ({ params }) => {
  const open = votes.now.filter(vote => vote.clubId === params.id && isOpen(vote))
  // Someone who took part in several running votes is counted once.
  return [{ optionNum: open.length, userNum: new Set(open.flatMap(vote => [...votersOf(vote)])).size }]
})

/** Days that are left, as long as they can be counted on two hands */
function left(end: string) {
  // Whole days only, cut off and not rounded: two days and 23 hours give '2', the last hours '0'.
  // From ten days on, the end itself is returned, so callers must tell a number from a time.
  const days = dayjs(end).diff(dayjs(), 'day')
  return days < 10 ? String(days) : end
}

main.post('/clubUser/v1/queryVote', ({ body, me }) => {
  const { isValid, clubId, userId } = body.param
  if (!clubOf(clubId).members.includes(me))
    throw new Refusal(500, '仅俱乐部成员可以查看')
  // `isValid` chooses between running and finished votes, never both; `userId` narrows to those
  // that this user launched.
  return pageOf(votes.now.filter(vote => vote.clubId === clubId && isOpen(vote) === isYes(isValid) && (!userId || vote.by.id === userId)).map((vote): ClubVoteRecord =>
    ({ id: vote.id, vote_name: vote.name, cover: vote.cover, icon: vote.by.icon, nick_name: vote.by.nickName, launcher: vote.by.id, voteNum: votersOf(vote).size, endTime: left(vote.end) })), body)
})

main.get('/clubUser/v1/editVote', ({ query, me }): ClubVoteDetail => {
  const vote = voteOf(query.id, me)
  const flag = (yes: boolean) => yes ? constant.isTrue : constant.isFalse
  // `isFlg` tells whether the requester has voted, and `optionStatusId` joins the ids they chose,
  // empty if none.
  return {
    id: vote.id,
    launcher: vote.by.id,
    icon: vote.by.icon,
    nickName: vote.by.nickName,
    vote_name: vote.name,
    vote_describe: vote.text,
    cover: vote.cover,
    start_time: vote.start,
    end_time: vote.end,
    is_multiple: flag(vote.multiple),
    is_anonymous: flag(vote.anonymous),
    isFlg: votersOf(vote).has(me) ? 1 : 0,
    optionStatusId: vote.options.filter(({ voters }) => voters.includes(me)).map(({ id }) => id).join(','),
    optionName: vote.options.map(({ text }) => text),
  }
})

main.get('/clubUser/v1/queryVoteOption', ({ query, me }) => voteOf(query.id, me).options.map(({ id, text, voters }): ClubVoteOptionRecord => ({ optionId: id, option_value: text, optionNum: voters.length })))

main.get('/clubUser/v1/getEditOptionList', ({ query, me }) => {
  // Names are refused for an anonymous vote, even to its launcher; the plain counts stay available
  // through queryVoteOption.
  const { anonymous, options } = voteOf(query.voteId, me)
  if (anonymous)
    throw new Refusal(500, '匿名投票不可查看明细')
  return options.find(({ id }) => id === query.optionId)?.voters.map(({ icon, nickName }) => ({ icon, nick_name: nickName }))
})

main.get('/clubUser/v1/optionSave', ({ query, me }) => {
  const vote = voteOf(query.voteId, me)
  const ids = query.optionId.split(',')
  // One ballot per person, even in multiple choice: all options must come in one request, as
  // nothing can be added later.
  if (!isOpen(vote) || votersOf(vote).has(me))
    throw new Refusal(500, '投票已截止或您已投过票')
  if (!vote.multiple && ids.length > 1)
    throw new Refusal(500, '该投票只能选择一项')
  // Ids that aren't among the options are passed over, and an id sent twice still adds the voter
  // once.
  vote.options.filter(({ id }) => ids.includes(id)).forEach(({ voters }) => voters.push(me))
})

main.get('/clubUser/v1/deVote/{id}', ({ params, me }) => {
  const vote = voteOf(params.id, me)
  // Being the launcher isn't enough to delete; only the club's leader may.
  if (clubOf(vote.clubId).leader !== me)
    throw new Refusal(500, '只有负责人可以删除投票')
  votes.now = votes.now.filter(other => other !== vote)
})

main.post('/clubUser/v1/addClubVote', ({ body, me }) => {
  const { id = newId(), clubId, voteName, voteDescribe, cover, startTime, endTime, isMultiple, isAnonymous, optionName } = body
  // An id in the body means editing, and voteOf then also checks that the vote exists and the
  // requester is a member.
  const former = body.id ? voteOf(body.id, me) : undefined
  if (former ? former.by !== me : mustHave('vote', clubOf(clubId), me))
    throw new Refusal(500, '只能修改自己发起的投票')
  // Options arrive joined by commas, so an option's text can't contain one.
  const texts: string[] = optionName.split(',')
  // Two to five options. The negated comparison also refuses a missing time, which a plain `>=`
  // would let through.
  if (texts.length < 2 || texts.length > 5 || !(startTime < endTime))
    throw new Refusal(500, '投票内容有误')
  // On editing, an option keeps its voters only if its text is unchanged; a reworded one starts at
  // zero. The vote stays in its former club whatever the body says.
  const vote: Vote = {
    id,
    clubId: former?.clubId ?? clubId,
    by: me,
    name: voteName,
    text: voteDescribe,
    cover: address(cover),
    start: startTime,
    end: endTime,
    multiple: isYes(isMultiple),
    anonymous: isYes(isAnonymous),
    options: texts.map((text, at) => ({ id: `${id}${at + 1}`, text, voters: former?.options.find(option => option.text === text)?.voters ?? [] })),
  }
  // An edited vote keeps its place in the list, a new one goes to the front.
  votes.now = former ? votes.now.map(other => other === former ? vote : other) : [vote, ...votes.now]
  const club = clubOf(vote.clubId)
  // Only a new vote is announced, to everybody in the club but its launcher; edits pass without a
  // message.
  if (!former)
    club.members.filter(user => user !== me).forEach(user => tellOf(club, user, `「${club.club_name}」发起了投票：${voteName}`, `vote-detail?clubId=${club.id}&voteId=${id}`))
})
