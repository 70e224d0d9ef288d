import { onBackPress } from '@dcloudio/uni-app'
import { tabs } from '@/platform/routes'
import { open } from '@/services/navigation'

/** Below the first steps of a new user lie the login's own pages, so his way back leads on into the app. */
export function useWayHome() {
  const goHome = () => open(uni.getStorageSync('home_page') || tabs[0])
  onBackPress(() => {
    goHome()
    return true
  })
  return goHome
}
