/** What reaches the app from outside: links to its pages, and what the payment mini program hands back. */
import type { WxPayReturnRecord } from '@/services/payment/bills'
import { phone } from '@/platform'
import { always } from '@/platform/presence'
import { messageJump } from '@/services/navigation'
import { foreignLink } from '@/services/navigation/foreign'
import { readJson } from '@/services/words/texts'

const SCHEME = 'quro://'
const START_LINK = 'share_path'

const isJumpPath = (text: string) => /\/pages(?:Car|Community|Event|Index|Mine|Product_car|Shop|ShopOrder)?\//.test(text)

/** The page that a text names, with or without the app's scheme; empty when it names none, or none that it may open. */
export function pageIn(text: string): string {
  if (!isJumpPath(text))
    return ''
  const at = text.indexOf(SCHEME)
  return foreignLink(at < 0 ? text : text.slice(at + SCHEME.length))
}

async function reopened(text: string) {
  const page = pageIn(text)
  const record = readJson<WxPayReturnRecord | undefined>(text, undefined)
  if (page)
    messageJump(page)
  else if (record && typeof record === 'object')
    (await import('@/services/payment/bills')).wxPayHandler(record)
}

/** A link that starts the app waits until the first page shows; later ones open at once. */
export function followLinks() {
  uni.removeStorageSync(START_LINK)
  const page = pageIn(phone.takeArgument())
  if (page)
    uni.setStorageSync(START_LINK, page)
  phone.onReopened(text => always(() => reopened(text)))
}

export const startLink = (): string => uni.getStorageSync(START_LINK)
