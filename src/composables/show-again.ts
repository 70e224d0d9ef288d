import { onShow } from '@dcloudio/uni-app'
import { getCurrentInstance, onUnmounted } from 'vue'

/** Runs when the page shows again while the component is there. The framework's own hook runs at once or when the page first shows, and still after the component has gone. */
export function onShowAgain(run: () => unknown) {
  const instance: any = getCurrentInstance()
  let here = false
  let opens = !(instance.$pageInstance ?? instance.root).isMounted
  onShow(() => {
    if (here && !opens)
      run()
    opens = false
  })
  here = true
  onUnmounted(() => here = false)
}
