import { onHide, onShow } from '@dcloudio/uni-app'
import { monitor } from '@/services/analytics'

/** Tells how long each title of the mall is looked at. The page calls it when the user chooses another one. */
export function useViewTime(title: () => string | undefined) {
  let begun = Date.now()
  const begin = () => begun = Date.now()

  function end() {
    const name = title()
    if (name !== undefined)
      monitor('shoppingMallListViewEnd', { viewTime_var: (Date.now() - begun) / 1000, tab2Name_var: name || '-' })
    begin()
  }

  onShow(begin)
  onHide(end)
  return end
}
