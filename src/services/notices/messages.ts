import { back, isLeaving } from '@/platform/jump'
import { pause } from '@/platform/pause'
import { always, stillThere } from '@/platform/presence'
import { Refused } from '../clients/failure'
import { aside } from './mask'

let toasts = 0
/** In browsers a text that follows another shares what is left of its time, unless the two are meant to last differently. */
export function showToast(title: string, options: Partial<UniApp.ShowToastOptions> = {}) {
  if (stillThere())
    uni.showToast({ icon: 'none', duration: 1500 + ++toasts % 2, ...options, title })
}

/** What the user has to hear though he may have left the page: that something is ordered or booked, for instance */
export const tellAnywhere = (title: string, options?: Partial<UniApp.ShowToastOptions>) => always(() => showLongToast(title, options))

/** One that stays for three seconds, as all do in the shop */
export const showLongToast = (title: string, options: Partial<UniApp.ShowToastOptions> = {}) => showToast(title, { duration: 3000, ...options })

/** Tells the user how it ended, and leaves the page once he has read it, unless he has left it himself. An action that returns this reads nothing anew. */
export async function toastBack(text: string, wait = 1500, leave: () => unknown = () => back(), icon: UniApp.ShowToastOptions['icon'] = 'none') {
  showToast(text, { duration: wait, icon })
  await pause(wait)
  await leave()
  return false as const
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
}

/**
 * Asks the user, in the app's dialog on the page that he sees. When he has left the page, leaves it instead of
 * answering, or closes the dialog by the phone's own key, the action that asked ends there: neither answer was given.
 */
export async function ask({ title = '提示', text = '', confirm = '确定', cancel = '取消', align: subAlign = 'left', closable: showCloseIcon }: Question) {
  // On a page that is about to be covered nobody could answer.
  while (isLeaving())
    await pause(50)
  if (!stillThere())
    throw new Refused('page left')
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
  } as UniApp.ShowModalOptions)))
}

/** Tells what has to be read before it goes on, where nothing is to choose: whoever closes it by the phone's own key has read it, too. */
export async function say(text = '', question: Question = {}) {
  try {
    await ask({ text, cancel: '', ...question })
  }
  catch (reason) {
    if (!(reason instanceof Refused))
      throw reason
  }
}

/** As the shop asks: "取消" under a question about cancelling would cancel nothing. */
export const askShop = (text: string) => ask({ text, align: 'center', confirm: '是', cancel: '否' })
