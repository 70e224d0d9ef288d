import { qeyAuthResult } from '@/services/api/shop'
import { needed, readFirst } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { ask } from '@/services/notices/messages'
import { same } from '@/services/words/constant'

const VERIFIED = 99631004
const incorrect = '实名认证信息不正确，请重新进行实名认证'
const reasons: Record<string, string> = { 99631002: incorrect, 99631003: incorrect }

/** Only people who are known by their real name may buy, or have a prize sent. Others are offered the way to become so. */
export async function checkUserAuthName(): Promise<boolean> {
  const { authResult } = await readFirst(needed(qeyAuthResult()))
  if (same(authResult, VERIFIED))
    return true
  if (await ask({ text: reasons[String(authResult)] ?? '您还未进行实名认证，请设置实名认证信息', confirm: '去认证' }))
    open('/pagesMine/card/index', { authResult })
  return false
}
