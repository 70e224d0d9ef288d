import { onUnmounted, ref } from 'vue'
import { phone } from '@/platform'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'

/** Whether there is a network, and the user's way to ask again. */
export function useOnline() {
  const online = ref(true)
  onUnmounted(phone.onNetwork(connected => online.value = connected))

  async function retry() {
    const type = await withLoading(phone.network().catch(() => 'none'))
    online.value = type !== 'none'
    showToast(online.value ? '网络已连接' : '无网络连接')
  }

  return { online, retry }
}
