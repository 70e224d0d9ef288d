import { goBack } from '../navigation'

export const showToast = (title: string, options: Partial<UniApp.ShowToastOptions> = {}) => uni.showToast({ icon: 'none', ...options, title })

export const showLoading = () => uni.showLoading({ title: '', mask: true })
export const hideLoading = () => uni.hideLoading()

/** Tells the user how it ended and leaves the page. */
export function toastBack(text: string) {
  showToast(text)
  setTimeout(() => {
    hideLoading()
    goBack()
  }, 1500)
}

interface Question {
  title?: string
  text?: string
  confirm?: string
  /** Empty: there is nothing to choose. */
  cancel?: string
  align?: 'left' | 'center'
}

/** Asks the user, in the app's dialog on the page that he sees. */
export function ask({ title = '提示', text = '', confirm = '确定', cancel = '取消', align: subAlign = 'left' }: Question) {
  return new Promise<boolean>(done => uni.showModal({
    title,
    content: text,
    confirmText: confirm,
    cancelText: cancel,
    showCancel: Boolean(cancel),
    success: ({ confirm: yes }) => done(yes),
    fail: () => done(false),
    subAlign,
  } as UniApp.ShowModalOptions))
}
