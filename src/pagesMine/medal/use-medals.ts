import type { MyMedalPageRecord } from '@/services/api/medals'
import type { Code } from '@/services/records'
import { onShow } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { latest } from '@/composables/latest'
import { useLoad } from '@/composables/use-load'
import { queryMyMedalPage } from '@/services/api/medals'
import { needed } from '@/services/clients/failure'

/** What a user has earned, read anew whenever the page shows: a medal opened from here may have been put on, collected or earned. */
export function useMedals(userId: () => Code | undefined) {
  const medals = ref<MyMedalPageRecord>()
  const ask = latest(queryMyMedalPage)
  const page = useLoad(async () => {
    medals.value = await needed(ask({ userId: userId() }))
  })
  onShow(() => page.load())
  return { medals, page }
}
