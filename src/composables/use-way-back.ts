import { onBackPress, onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { insideHost } from '@/platform'
import { TREE_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/host'

/** The pages that are shown and hold the way back. One may come before the other has gone. */
const holders = new Set<() => unknown>()

function hold(leave: () => unknown, shown: boolean) {
  shown ? holders.add(leave) : holders.delete(leave)
  tellApp(TREE_KEY.HOLD, { held: holders.size > 0 })
}

/** The phone's own way back does what the page's bar does: it would leave without a question. */
export function useWayBack(leave: () => unknown) {
  if (!insideHost) {
    return onBackPress(({ from }) => {
      if (from === 'backbutton')
        leave()
      return from === 'backbutton'
    })
  }
  // The app hears the key, and would close the web view with all that stands in it.
  const obey = () => holders.has(leave) && leave()
  uni.$on(TREE_KEY.LEAVE, obey)
  onShow(() => hold(leave, true))
  onHide(() => hold(leave, false))
  onUnload(() => {
    uni.$off(TREE_KEY.LEAVE, obey)
    hold(leave, false)
  })
}
