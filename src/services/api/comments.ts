import type { Code } from '../records'
import { main } from '../clients/main'

export interface CommentRecord {
  id: string
  userId: string
  nickName: string
  icon?: string
  userType?: Code
  certifyType?: Code
  /** An official account */
  signatureId?: string
  content: string
  /** Whom a reply to a reply answers */
  replyToNickName?: string
  attachmentList?: { fileUrl: string }[]
  commentTime: string
  province?: string
  likeCount?: Code
  hasLike?: Code
  /** 12781001: selected by the editors */
  isRefinement?: Code
  /** The first replies, or all of them once asked for */
  twoComment?: CommentRecord[]
  twoCommentCount?: Code
}

interface CommentFilter { articleId: string, commentType: Code }

export interface NewComment {
  /** What is commented on; 97011005 for a reply */
  commentType: Code
  articleId: string
  /** The first-level comment, for a reply to a reply */
  oneCommentId: string
  content: string
  contentHtml: string
  sourceFlag: 0
  attachmentList: { fileName: string, fileUrl: string }[]
  aiteList: { aiteUser: string }[]
}

export interface ObjectCounts {
  commentCount?: Code
  likeCount?: Code
  collectCount?: Code
  /** 97022001: liked */
  hasLike?: Code
  /** 97052001: collected */
  hasCollect?: Code
}

export interface FoundUser {
  userIdForFriend: string
  userName: string
  icon?: string
}

export const roadbookComment = main.post.page<CommentRecord, CommentFilter>('/roadbook/{apiVersion}/mini/comment/page')
export const roadbookCommentTwopage = main.post.page<CommentRecord, CommentFilter>('/roadbook/{apiVersion}/mini/comment/twopage')
export const addComment = main.post<unknown, NewComment>('/roadbook/{apiVersion}/comment')
export const forwardCounts = main.post<ObjectCounts, { objectType: Code, objectId: string }>('/roadbook/{apiVersion}/forward/counts?objectType={objectType}&objectId={objectId}')
export const searchUser = main.post.page<FoundUser, { keyWord: string, isFriend: '1' }>('/content/queryAllUser')
