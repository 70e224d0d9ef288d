import type { Failure } from '../clients/failure'
import { queryBlackListApi, queryPromptInfo, queryViolate } from '../api/social'
import { withLoading } from '../notices/mask'
import { showLongToast } from '../notices/messages'
import { isLogged, user } from '../session/index'
import { constant, same } from '../words/constant'
import { dispatcher } from './dispatcher'

/** What the back end can forbid a user. */
export type Restriction = keyof typeof constant.permission

const promptFor = async (restriction: Restriction, otherwise: string) => (await queryPromptInfo())?.[restriction] || otherwise

async function refusalOf(restriction: Restriction) {
  const violation = await queryViolate({ userId: user.value.id })
  if (violation?.result?.split(',').includes(constant.permission[restriction]))
    return promptFor(restriction, '您暂时无法进行此操作')
}

async function activityRefusal() {
  const bans = await queryBlackListApi()
  if (bans.some(({ black_type }) => same(black_type, constant.permission.disableGiveLike)))
    return promptFor('disableGiveLike', '您已被禁止参与活动')
}

/** A restricted user reads the reason; when the back end does not answer, the answer is no. */
async function isFree(asked: Promise<string | undefined>) {
  try {
    const refusal = await asked
    if (!refusal)
      return true
    showLongToast(refusal)
  }
  catch (reason) {
    (reason as Failure).tell()
  }
  return false
}

/** Whether the user may do it. A visitor gets the login instead. */
export async function checkPermission(restriction: Restriction): Promise<boolean> {
  if (!isLogged()) {
    dispatcher()
    return false
  }
  const answer = refusalOf(restriction)
  // A heart is tapped on the way: the feed goes on under the finger.
  return isFree(restriction === 'disableGiveLike' ? answer : withLoading(answer))
}

/** The same for a heart below an activity, whose back end has a list of its own */
export const mayLikeActivity = () => isFree(activityRefusal())
