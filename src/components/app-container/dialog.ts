import { onMounted, onUnmounted, ref } from 'vue'
import { onUserChange } from '@/composables/user-change'
import { ownPage } from '@/platform/presence'

export const showAppModalEventName = 'showAppModal'

export interface DialogRequest {
  title?: string
  subTitle?: string
  showCancel?: boolean
  cancelText?: string
  confirmText?: string
  subAlign?: 'left' | 'center' | 'right'
  confirm?: () => void
  cancel?: () => void
  /** Neither was chosen: the page is left, or another question has come. */
  gone?: () => void
  /** Its close mark means `cancel`. */
  showCloseIcon?: boolean
}

/** A request on its way to the page on top, whose container marks it as taken. */
export interface DialogCall extends DialogRequest {
  page: string
  taken?: boolean
}

/** The one dialog of a page, which answers the requests made while the page is on top. */
export function usePageDialog(open: () => void, close: () => void) {
  const question = ref<DialogRequest>({})
  const page = ownPage()

  function end(way: 'confirm' | 'cancel' | 'gone') {
    const run = question.value[way]
    question.value = { ...question.value, confirm: undefined, cancel: undefined, gone: undefined }
    run?.()
  }
  const answer = (yes: boolean) => end(yes ? 'confirm' : 'cancel')

  /** Takes the question back: to some a "no" is worth as much as a "yes". */
  function dismiss() {
    close()
    end('gone')
  }

  function take(call: DialogCall) {
    if (call.page !== page || call.taken)
      return
    call.taken = true
    question.value.gone?.()
    question.value = { ...call }
    open()
  }

  onMounted(() => uni.$on(showAppModalEventName, take))
  onUnmounted(() => {
    uni.$off(showAppModalEventName, take)
    end('gone')
  })
  // On a tab it would wait for whoever comes next.
  onUserChange(dismiss)

  return { question, answer, dismiss }
}
