import { onBackPress, onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { insideHost } from '@/platform'
import { goBack } from '@/services/navigation'
import { hold } from './hold'

type Leave = () => unknown

/** The pages that are shown and see to the way back themselves. One may come before the other has gone. */
const shown = new Set<Leave>()

/** The way back out of the page on top */
export const leavePage = () => ([...shown].pop() ?? goBack)()

/** The phone's own way back does what the page's bar does: it would leave without a question. */
export function useWayBack(leave: Leave) {
  function stand(there: boolean) {
    there ? shown.add(leave) : shown.delete(leave)
    hold(leave, there)
  }
  onShow(() => stand(true))
  onHide(() => stand(false))
  onUnload(() => stand(false))
  // From a page in its web view the app hears the key, and asks.
  if (!insideHost) {
    onBackPress(({ from }) => {
      if (from === 'backbutton')
        leave()
      return from === 'backbutton'
    })
  }
}
