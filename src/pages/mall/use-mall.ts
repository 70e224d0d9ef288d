import type { MallTabRecord } from '@/services/api/mall'
import { onShow } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { latest } from '@/composables/latest'
import { onUserChange } from '@/composables/user-change'
import { getIndexConfigList, getSysConfigList } from '@/services/api/mall'
import { inBackground, orElse, SessionEnded } from '@/services/clients/failure'
import { user } from '@/services/session'

/** Some people see what is not published yet. */
async function isPreviewUser(): Promise<boolean> {
  const { mobile } = user.value
  const config = mobile && await orElse(getSysConfigList(), undefined)
  return Boolean(config && config.queryResult.list[0]?.previewPhones?.split(',').includes(mobile!))
}

/** What the shop's people have put into the window. It is read once; while there is nothing, every show asks again. */
export function useMall() {
  const tabs = ref<MallTabRecord[]>([])
  const state = ref<'loading' | 'ready' | 'failed'>()

  const ask = latest(async () => {
    const indexStatus = await isPreviewUser() ? undefined : '1'
    return (await getIndexConfigList({ pageNum: 1, pageSize: 100, indexStatus })).queryResult.list
  })

  async function read() {
    state.value = 'loading'
    try {
      tabs.value = await ask()
      state.value = 'ready'
    }
    catch (reason) {
      // With the shop's session the page ends too, and begins anew.
      if (!(reason instanceof SessionEnded))
        state.value = 'failed'
    }
  }

  const load = () => tabs.value.length || state.value === 'loading' || inBackground(read)
  onShow(load)
  // The next user may not see what is not published.
  onUserChange(() => {
    tabs.value = []
    inBackground(read)
  })
  return { tabs, state, load }
}
