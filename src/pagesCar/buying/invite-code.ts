import type { Form } from '@/components/form-rows/use-form'
import { ref } from 'vue'
import { checkInviteCodeApi, getInviteCodeApi } from '@/services/api/configurator'
import { Failure } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'

/** The code of whoever has invited the user, in a form that asks for it. It is not his to change until the server refuses it. */
export function useInviteCode(form: () => Pick<Form<{ inviteCode: string }>, 'values' | 'set' | 'wrong'>) {
  const fixed = ref(false)
  const refused = ref(false)

  return {
    fixed,
    refused,
    async find() {
      const inviteCode = (await getInviteCodeApi())?.inviteCode
      fixed.value = Boolean(inviteCode)
      if (inviteCode)
        form().set({ inviteCode })
    },
    /** Whether somebody has the code, or there is none; the user is shown that it is wrong. Only the server can say so: a lost answer is a failure. */
    async holds(): Promise<boolean> {
      const { inviteCode: code } = form().values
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
        form().wrong = { inviteCode: true }
        showToast('邀请码错误')
        return false
      }
    },
  }
}
