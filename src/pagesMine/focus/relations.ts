/*
 * Describes the two lists of people, those whom the user follows and those who follow him, as data
 * of one shape. A page can take either and find in it the request, the texts and the rules for the
 * follow button.
 */
import type { EmptyMode } from '@/components/empty-box/modes'
import type { FollowRules } from '@/composables/use-follow'
import type { FollowUserRecord } from '@/services/api/people'
import type { PageQuery } from '@/services/records'
import { myFansListApi, myFocusListApi } from '@/services/api/people'

export interface Relation {
  title: string
  empty: EmptyMode
  ask: (query: PageQuery) => Promise<FollowUserRecord[]>
  rules: FollowRules<FollowUserRecord>
  /** What analytics call every tap on the button */
  tapped: string
  /** Whoever is no longer followed is gone from the list. */
  leaves?: true
}

/**
 * Shared by both lists, which add their own toasts. The labels are keyed by the codes as texts,
 * while followed and unfollowed are numbers.
 */
const rules = {
  userId: ({ id }: FollowUserRecord) => id,
  field: 'focus' as const,
  labels: { '12781001': '互相关注', '12781002': '回关', '-1': '已关注' },
  followed: 12781001,
  unfollowed: 12781002,
  otherwise: 12781001,
}

/**
 * A row's id is passed on as focusUserId, along with its focusType; fans names no target of its
 * own.
 */
export const follows: Relation = {
  title: '关注',
  empty: 'follow',
  ask: myFocusListApi,
  rules: { ...rules, target: ({ id: focusUserId, focusType }) => ({ focusUserId, focusType }), toasts: { follow: '关注成功', unfollow: '取消关注' } },
  tapped: '取消关注',
  leaves: true,
}

export const fans: Relation = {
  title: '粉丝',
  empty: 'fans',
  ask: myFansListApi,
  rules: { ...rules, toasts: { follow: '关注成功', unfollow: '已取消关注' } },
  tapped: '回关',
}
