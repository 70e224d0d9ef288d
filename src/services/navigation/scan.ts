/** What a scanned code is, and where it leads. */
import { phone } from '@/platform'
import { userFocusApi } from '../api/social'
import { Postponed, Refused, SessionEnded } from '../clients/failure'
import { config } from '../config'
import { withLoading } from '../notices/mask'
import { showToast } from '../notices/messages'
import { user } from '../session'
import { constant, same } from '../words/constant'
import { foreignLink } from './foreign'
import { open, toH5 } from './index'

/** For the analytics event of whoever started the scan. */
export type ScanReport = { status_success_var: string, status_var: string } | { status_err_var: string }

const failed: ScanReport = { status_err_var: '扫码失败' }

export function goSignInPage(id: string) {
  // An empty id opens nothing, as after a bare "QURO#"; scanQRcode reports the check-in all the
  // same.
  if (id)
    open('/pagesMine/sign-in/index', { id })
}

function cardOf(text: string): { userId?: string | number } | undefined {
  try {
    // The text "null" becomes an empty card, so that undefined means only that the text is no
    // JSON.
    return JSON.parse(text) ?? {}
  }
  catch {}
}

/** Scans a code and follows it. Settles with nothing where there is nothing to report. */
export async function scanQRcode(): Promise<ScanReport | undefined> {
  let text: string
  try {
    text = await phone.scan()
  }
  catch (reason) {
    if (reason instanceof Postponed)
      return
    if (reason instanceof Refused)
      return { status_err_var: '扫码取消' }
    showToast('扫码异常')
    return
  }

  // Both markers are looked for before the text is read as JSON, so a card that contained one
  // would be taken for a code or a page.
  if (text.includes('QURO#')) {
    // Everything after the first "#" is the id: "活动QURO#7&8" gives "7&8".
    goSignInPage(text.slice(text.indexOf('#') + 1))
    return { status_success_var: '扫码成功', status_var: '活动签到' }
  }
  if (text.includes('quro_new_h5')) {
    // Only the part behind the folder's name is kept and put on the configured address, so the
    // host in the code plays no role.
    const link = foreignLink(config.shareUrl + text.split('quro_new_h5')[1])
    if (!link) {
      showToast('扫码异常')
      return failed
    }
    toH5(link)
    return
  }

  const card = cardOf(text)
  if (!card) {
    showToast('扫码异常')
    return failed
  }
  // Compared before the request, and number and text count as equal: "7" is user 7.
  if (same(card.userId, user.value.id)) {
    showToast('不能关注自己')
    return
  }
  try {
    // Thrown here so that a card without an id ends in the same toast and report as a refused
    // request.
    if (!card.userId)
      throw new Error('nobody to follow')
    // The id is sent as text, whichever form the card had.
    await withLoading(userFocusApi(constant.addFocus, { focusUserId: String(card.userId), focusType: constant.focusTypeUser }))
  }
  catch (reason) {
    // A second toast would cover the one that tells of the ended session.
    if (!(reason instanceof SessionEnded))
      showToast('扫码异常')
    return failed
  }
  open('/pagesMine/focus/follow-success')
  return { status_success_var: '扫码成功', status_var: '关注成功' }
}
