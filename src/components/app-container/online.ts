import { onUnmounted, ref } from 'vue'
import { phone } from '@/platform'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'

/** ms that a drop may last before the reader is disturbed */
const PATIENCE = 3000

/** Whether there is a network, and the user's way to ask again. */
export function useOnline() {
  const online = ref(true)
  let timer: ReturnType<typeof setTimeout> | undefined

  function change(connected: boolean) {
    clearTimeout(timer)
    if (connected)
      online.value = true
    else
      timer = setTimeout(() => online.value = false, PATIENCE)
  }
  const unfollow = phone.onNetwork(change)
  onUnmounted(() => {
    unfollow()
    clearTimeout(timer)
  })

  async function retry() {
    const type = await withLoading(phone.network().catch(() => 'none'))
    online.value = type !== 'none'
    showToast(online.value ? '网络已连接' : '无网络连接')
  }

  return { online, retry }
}
