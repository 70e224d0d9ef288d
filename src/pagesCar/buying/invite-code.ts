import { checkInviteCodeApi } from '@/services/api/configurator'
import { Failure } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'

/** Whether somebody has the code. Only the server can say no: a lost answer is a failure. */
export async function codeExists(code: string): Promise<boolean> {
  try {
    await withLoading(checkInviteCodeApi({ code }))
    return true
  }
  catch (reason) {
    if (reason instanceof Failure && reason.answered)
      return false
    throw reason
  }
}
