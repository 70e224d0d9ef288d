import { onMounted, onUnmounted, ref } from 'vue'
import { getCurrentPagesId } from '@/services/navigation'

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
}

/** A request on its way to the page on top, whose container marks it as taken. */
export interface DialogCall extends DialogRequest {
  page: string
  taken?: boolean
}

/** The one dialog of a page, which answers the requests made while the page is on top. */
export function usePageDialog(open: () => void) {
  const question = ref<DialogRequest>({})
  let page = ''

  function showConfirm(request: DialogRequest) {
    // Whoever was still waiting for an answer gets one.
    question.value.cancel?.()
    question.value = { ...request }
    open()
  }

  function answer(yes: boolean) {
    const { confirm, cancel } = question.value
    question.value = { ...question.value, confirm: undefined, cancel: undefined }
    yes ? confirm?.() : cancel?.()
  }

  function take(call: DialogCall) {
    if (call.page !== page || call.taken)
      return
    call.taken = true
    showConfirm(call)
  }

  onMounted(() => {
    page = getCurrentPagesId()
    uni.$on(showAppModalEventName, take)
  })
  onUnmounted(() => uni.$off(showAppModalEventName, take))

  return { question, showConfirm, answer }
}
