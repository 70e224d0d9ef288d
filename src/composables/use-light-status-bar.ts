import { onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { phone } from '@/platform'

/** The dark pages that are shown. One may come before the other has gone. */
const shown = new Set<object>()

/** Time and battery are white while a dark page shows. The pages of a web view share them. */
export function useLightStatusBar() {
  const page = {}
  const leave = () => shown.delete(page) && !shown.size && phone.darkStatusBar()
  onShow(() => {
    shown.add(page)
    phone.lightStatusBar()
  })
  onHide(leave)
  onUnload(leave)
}
