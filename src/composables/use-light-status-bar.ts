import { onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { ref, watch } from 'vue'
import { phone } from '@/platform'

/** The dark pages that are shown. One may come before the other has gone. */
const shown = new Set<object>()

/** Time and battery are white while a page shows whose top is `dark`. The pages of a web view share them. */
export function useLightStatusBar(dark = () => true) {
  const page = {}
  const here = ref(false)
  // At once: a page that closes hears of nothing later.
  watch(() => here.value && dark(), (wanted) => {
    if (wanted)
      phone.lightStatusBar()
    else if (shown.size === 1)
      phone.darkStatusBar()
    shown[wanted ? 'add' : 'delete'](page)
  }, { flush: 'sync' })
  onShow(() => here.value = true)
  onHide(() => here.value = false)
  onUnload(() => here.value = false)
}
