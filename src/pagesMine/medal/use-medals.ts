import type { Code } from '@/services/records'
import { onShow } from '@dcloudio/uni-app'
import { useEvent } from '@/composables/use-event'
import { useLoad } from '@/composables/use-load'
import { queryMyMedalPage } from '@/services/api/medals'
import { needed } from '@/services/clients/failure'

/** What a user has earned, read anew whenever the page shows: a medal opened from here may have been earned. What is done to one there may be done only later. */
export function useMedals(userId: () => Code | undefined) {
  const page = useLoad(() => needed(queryMyMedalPage({ userId: userId() })))
  onShow(() => page.load())
  useEvent('refreshMedalList', () => page.load())
  return page
}
