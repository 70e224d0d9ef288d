/** What readers say about what they have read. */
import type { User } from '../../world'
import type { Content } from './contents/records'
import type { CommentRecord, NewComment } from '@/services/api/comments'
import { constant, same } from '@/services/words/constant'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, newId, picture, stamp, world } from '../../world'
import { tellAuthor } from '../user/message-box'
import { contents, countersOf } from './contents'
import { routes } from './offroad'
import { blocksOf } from './people'

/**
 * Comments and the answers to them lie in one flat list; only `about` tells them apart.
 */
interface Comment {
  id: string
  /** What it is about, or the comment that it answers */
  about: string
  /**
   * The id of a user in `world.users`; `record` relies on finding him there.
   */
  by: string
  content: string
  time: string
  likes: number
  pictures?: string[]
  selected?: boolean
  /**
   * A nickname, copied when the comment is written, so it doesn't follow a later change of name.
   */
  replyTo?: string
}

const texts = [
  '这条路线我去年走过，十月的颜色和照片里一模一样。已经收藏，准备再去一次！',
  '请问十月底还能走吗？担心垭口结冰。',
  '看完立刻把周末的会推了。',
  '求帐篷型号 @山野行者 谢谢',
  '最后一段写得真好，读了两遍。',
  '带老人去合适吗？海拔会不会太高。',
  '同款车，同样的路，同样舍不得下山。',
  '胎压那段救了我，上个月差点陷在河滩里。',
  '照片是手机拍的还是相机？',
  '在评论区集合一下，下个月有人一起吗？我在成都。',
]
const answers = ['可以的，记得带防滑链，早上九点以后再过垭口。', '我也想知道！', '手机拍的，没有调色。', '算我一个。']

/**
 * Contents bring their own `commentCount`, routes have none and get one from their place: the
 * route at 3 gets 2 + 3 = 5, and each fifth, from 0 on, stays without comments.
 */
const discussed = () => [...contents.now, ...routes.now.map(({ id: objectId }, i) => ({ objectId, commentCount: i % 5 ? 2 + i % 9 : 0 }))]

/**
 * Each thing gets as many first comments as its `commentCount` says; answers come on top and
 * aren't counted there. `flatMap` takes away the level of the things, the last `flat` that of a
 * comment with its answers.
 */
const comments = keep<Comment[]>(() => discussed().flatMap(({ objectId, commentCount }, place) => Array.from({ length: commentCount }, (_, i): Comment[] => {
  const id = `${objectId}${String(i + 1).padStart(3, '0')}`
  // The step is 1 for the comment and 2 to 5 for its answers, so that neighbours in `world.users`
  // talk to one another. The remainder keeps the place within the list.
  const by = (step: number) => world.users[(place + i * 5 + step) % world.users.length].id
  // A larger `i` lies further back in time, so the comments of one thing stand newest first
  // without sorting. The first one is the selected one.
  const first: Comment = { id, about: objectId, by: by(1), content: texts[(i + place) % texts.length], time: day(-i * 0.7 - 1, '20:16:00'), likes: (i * 7 + place) % 23, selected: i === 0 }
  if (i % 6 === 2)
    first.pictures = [picture('land', `meadow-comment${i}`, 600, 450)]
  // The comments at 0, 4, 8 and so on get all four answers. An answer's id is the comment's id
  // with one more digit, and its `about` is that id.
  const replies = i % 4 ? [] : answers.map((content, at): Comment => ({ id: `${id}${at}`, about: id, by: by(at + 2), content, time: day(-i * 0.7 - 1, '21:05:00'), likes: at, replyTo: at === 1 ? world.users[0].nickName : undefined }))
  return [first, ...replies]
}).flat()))

/**
 * Works for contents, routes and comments alike, since all of them are found by id alone. The
 * order is that of the list.
 */
export const about = (id: string) => comments.now.filter(comment => comment.about === id)

/** Without those of whom the reader has blocked */
const heard = (id: string, reader?: User) => about(id).filter(({ by }) => !blocksOf(reader).some(({ user }) => user.id === by))

/**
 * Calls itself for the first answer, which in turn looks for answers to its own id; this ends
 * because answers are filed under a first comment.
 */
function record({ id, by, content, time, likes, pictures = [], selected, replyTo }: Comment, reader?: User): CommentRecord {
  const { nickName, icon, userType, certifyType, city } = world.users.find(user => user.id === by)!
  // A comment has no `objectType`, and without one `countersOf` looks for a like by id alone. The
  // reader's like is added to `likes` when the record is made, because the like route raises the
  // counter of contents only.
  const liked = same(countersOf({ objectId: id } as Content, reader).isLike, constant.isTrue)
  const replies = heard(id, reader)
  return {
    id,
    userId: by,
    nickName,
    icon,
    userType,
    certifyType,
    content,
    replyToNickName: replyTo,
    attachmentList: pictures.map(fileUrl => ({ fileUrl })),
    commentTime: time,
    province: { 11: '北京', 31: '上海', 32: '江苏', 33: '浙江', 35: '福建', 42: '湖北', 44: '广东', 51: '四川', 53: '云南', 61: '陕西', 62: '甘肃', 65: '新疆' }[city!.slice(0, 2)],
    likeCount: likes + Number(liked),
    hasLike: liked ? constant.addLike : constant.cancelLike,
    isRefinement: selected ? constant.isTrue : constant.isFalse,
    twoCommentCount: replies.length,
    twoComment: replies.slice(0, 1).map(reply => record(reply, reader)),
  }
}

main.post('/roadbook/v1/mini/comment/page', ({ body, user }) => {
  // Blocked authors are left out before the pages are cut, so `total` fits what this reader can
  // see. Records are made only for the rows of the page.
  const { rows, total } = pageOf(heard(body.param.articleId, user), body)
  return { rows: rows.map(comment => record(comment, user)), total }
})

// Here `articleId` is the id of a comment, and all its answers come at once, without pages.
main.post('/roadbook/v1/mini/comment/twopage', ({ body, user }) => ({ rows: heard(body.param.articleId, user).map(comment => record(comment, user)) }))

main.post('/roadbook/v1/comment', ({ body, me }) => {
  const { articleId, oneCommentId, content, attachmentList, commentType } = body as NewComment
  // Entries without a file name are dropped, so they don't count as pictures in the check that
  // follows.
  const pictures = attachmentList.filter(({ fileName }) => fileName).map(({ fileName }) => `${world.origin}/${fileName}`)
  if (!content.trim() && !pictures.length)
    throw new Refusal(500, '评论内容不能为空')
  // When a comment is answered, `articleId` is the one that is answered and `oneCommentId` the
  // first comment under which the answer is filed. Answering the second answer to A thus gives
  // `about` = A, but `replyTo` = the nickname of the second answer's author.
  const answered = same(commentType, constant.comment) ? comments.now.find(({ id }) => id === articleId) : undefined
  // Put in front, because the list is shown in its own order and the newest shall come first.
  comments.now.unshift({
    id: newId(),
    about: oneCommentId || articleId,
    by: me.id,
    content,
    time: stamp(),
    likes: 0,
    pictures,
    replyTo: oneCommentId ? world.users.find(({ id }) => id === answered?.by)?.nickName : undefined,
  })
  // Finds something only if a content itself is commented on. For a route or an answer the id
  // isn't among the contents, so no counter moves and no author is told.
  const read = contents.now.find(({ objectId }) => objectId === articleId)
  if (read) {
    read.commentCount++
    tellAuthor(read, me, '评论', content || '[图片]')
  }
})
