import type { Code } from '@/services/records'
import { useTabClicks } from '@/composables/use-tab-clicks'
import { open } from '@/services/navigation'
import { constant } from '@/services/words/constant'

export const goMedalDetail = (id: string) => open('/pagesMine/medal/medal-detail', { id })

/** The ways between the pages about medals, and what is reported of the taps that lead there. */
export function useMedalNavigation() {
  const { click } = useTabClicks('我的勋章', ['我的', '我的勋章'])

  return {
    click,
    goMyMedalWall(userId: Code | undefined) {
      click('获得勋章')
      if (userId)
        open('/pagesMine/medal/my-medal-wall', { userId })
    },
    goMyCollect() {
      click('收藏勋章')
      open('/pagesMine/collect/index', { code: constant.medal })
    },
    goMedalLikeList() {
      click('已被膜拜')
      open('/pagesMine/medal/medal-like-list')
    },
  }
}
