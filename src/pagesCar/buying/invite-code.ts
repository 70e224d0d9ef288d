import { ref } from 'vue'
import { checkInviteCodeApi, getInviteCodeApi } from '@/services/api/configurator'
import { Failure } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'

/** The code of whoever has invited the user. It is not his to change until the server refuses it. */
export function useInviteCode() {
  const fixed = ref(false)
  const refused = ref(false)

  return {
    fixed,
    refused,
    async find() {
      const code = (await getInviteCodeApi())?.inviteCode ?? ''
      fixed.value = Boolean(code)
      return code
    },
    /** Whether somebody has the code, or there is none; the user reads that it is wrong. Only the server can say so: a lost answer is a failure. */
    async holds(code: string): Promise<boolean> {
      try {
        if (code)
          await withLoading(checkInviteCodeApi({ code }))
        return true
      }
      catch (reason) {
        if (!(reason instanceof Failure && reason.answered))
          throw reason
        fixed.value = false
        refused.value = true
        showToast('邀请码错误')
        return false
      }
    },
  }
}
