import { onBackPress, onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { insideHost } from '@/platform'
import { closeLayer, hold } from './layers'

/** The phone's own way back does what the page's bar does: it would leave without a question. */
export function useWayBack(leave: () => unknown) {
  if (!insideHost) {
    return onBackPress(({ from }) => {
      if (from === 'backbutton')
        leave()
      return from === 'backbutton'
    })
  }
  const answer = () => closeLayer() || leave()
  onShow(() => hold(answer, true))
  onHide(() => hold(answer, false))
  onUnload(() => hold(answer, false))
}
