import { phone } from '@/platform'
import { loginByWechatApi } from '../api/login'
import { withLoading } from '../notices/mask'

/** Asks the user for his WeChat account. `answer` is the number that it is bound to, if it is, and `token` what it can be bound by. */
export async function wechatAccount() {
  const wxCode = await phone.wechatCode().catch(() => undefined)
  if (!wxCode)
    return
  const answer = String(await withLoading(loginByWechatApi({ wxCode })) ?? '')
  return { wxCode, answer, token: answer && answer !== '-1' ? answer : wxCode }
}
