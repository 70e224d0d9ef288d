import { arrival } from '@/platform/jump'
import { pause } from '@/platform/pause'
import { Refused } from '../clients/failure'
import { getCurrentPagesId, goBack } from '../navigation'
import { aside } from './mask'

let toasts = 0
/** In browsers a text that follows another shares what is left of its time, unless the two are meant to last differently. */
export const showToast = (title: string, options: Partial<UniApp.ShowToastOptions> = {}) => uni.showToast({ icon: 'none', duration: 1500 + ++toasts % 2, ...options, title })

/** One that stays for three seconds, as all do in the shop */
export const showLongToast = (title: string, options: Partial<UniApp.ShowToastOptions> = {}) => showToast(title, { duration: 3000, ...options })

/** The pages on which actions run, by their ids */
export const acting: string[] = []

/** Tells the user how it ended, and leaves the page once he has read it. An action that waits for this ends with the page. */
export async function toastBack(text: string, wait = 1500, leave: () => unknown = goBack, icon: UniApp.ShowToastOptions['icon'] = 'none') {
  const page = getCurrentPagesId()
  // He may have left it himself, already while the answer was on its way: then another page is here, where nothing runs.
  const there = acting.includes(page)
  showToast(text, { duration: wait, icon })
  await pause(wait)
  if (there && getCurrentPagesId() === page)
    await leave()
}

interface Question {
  title?: string
  text?: string
  confirm?: string
  /** Empty: there is nothing to choose. */
  cancel?: string
  align?: 'left' | 'center'
  /** A mark to close it, which means the same as `cancel` */
  closable?: boolean
  /** Where `cancel` loses something, the phone's own key does not stand for it. */
  firm?: boolean
}

/**
 * Asks the user, in the app's dialog on the page that he sees. When he leaves the page instead of answering, the
 * action that asked ends there: neither answer was given.
 */
export async function ask({ title = '提示', text = '', confirm = '确定', cancel = '取消', align: subAlign = 'left', closable: showCloseIcon, firm }: Question) {
  // On a page that is about to be covered nobody could answer.
  while (arrival())
    await pause(arrival())
  return aside(() => new Promise<boolean>((done, fail) => uni.showModal({
    title,
    content: text,
    confirmText: confirm,
    cancelText: cancel,
    showCancel: Boolean(cancel),
    success: ({ confirm: yes }) => done(yes),
    fail: ({ errMsg }) => fail(new Refused(errMsg)),
    subAlign,
    showCloseIcon,
    firm,
  } as UniApp.ShowModalOptions)))
}
