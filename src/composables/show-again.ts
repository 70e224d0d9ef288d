import { onShow } from '@dcloudio/uni-app'
import { onUnmounted } from 'vue'

/** Runs when the page shows again while the component is there. The framework's own hook runs at once, and still after the component has gone. */
export function onShowAgain(run: () => unknown) {
  let here = false
  onShow(() => here && run())
  here = true
  onUnmounted(() => here = false)
}
