import type { Failure } from '../clients/failure'
import { queryPromptInfo, queryViolate } from '../api/social'
import { withLoading } from '../notices/mask'
import { showLongToast } from '../notices/messages'
import { isLogged, user } from '../session/index'
import { constant } from '../words/constant'
import { dispatcher } from './dispatcher'

/** What the back end can forbid a user. */
export type Restriction = keyof typeof constant.permission

async function refusalOf(restriction: Restriction) {
  const violation = await queryViolate({ userId: user.value.id })
  if (violation?.result?.split(',').includes(constant.permission[restriction]))
    return (await queryPromptInfo())?.[restriction] || '您暂时无法进行此操作'
}

/**
 * Whether the user may do it. A visitor gets the login instead, a restricted user the reason;
 * when the back end does not answer, the answer is no.
 */
export async function checkPermission(restriction: Restriction): Promise<boolean> {
  if (!isLogged()) {
    dispatcher()
    return false
  }
  try {
    const answer = refusalOf(restriction)
    // A heart is tapped on the way: the feed goes on under the finger.
    const refusal = await (restriction === 'disableGiveLike' ? answer : withLoading(answer))
    if (!refusal)
      return true
    showLongToast(refusal)
  }
  catch (reason) {
    (reason as Failure).tell()
  }
  return false
}
