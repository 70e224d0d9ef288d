/*
 * Leads a user to a partner's page with his encrypted id in the link, and a code if there is one.
 * The right decides between the app's web page and the phone's browser, which is opened after the
 * user agrees.
 */
import type { RightsDetail } from '@/services/api/rights'
import { phone } from '@/platform'
import { bound } from '@/platform/presence'
import { Failure } from '@/services/clients/failure'
import { encryptData } from '@/services/encryption'
import { open } from '@/services/navigation'
import { ask, showToast } from '@/services/notices/messages'
import { user } from '@/services/session'
import { isYes } from '@/services/words/constant'
import { partnerLink } from './rights'

async function notOpened(link: string) {
  // A failed copy becomes an empty ending, so the message about the browser still appears.
  const copied = await phone.copy(link).then(() => ',已复制链接', () => '')
  showToast(`打开浏览器失败${copied}`)
}

/** Opens a partner's page, which learns who the user is, and with which code he comes. */
export async function openPartner(url: string, { isOpenInApp }: RightsDetail, verifyCode?: string) {
  const oneId = user.value.oneId && await encryptData(user.value.oneId)
  // Covers both a user without an id and an empty result of the encryption; no link is built
  // without it.
  if (!oneId)
    throw new Failure('链接暂时无法打开，请稍后再试')
  const link = partnerLink(url, oneId, verifyCode)
  if (isYes(isOpenInApp))
    open('/pages/webview/webview', { url: link })
  else if (await ask({ text: '即将打开浏览器进入其他网址，是否进入', confirm: '打开浏览器' }))
    phone.openAddress(link, bound(() => notOpened(link)))
}
