import { onUnmounted, ref } from 'vue'
import { phone } from '@/platform'
import { hideLoading, showLoading, showToast } from '@/services/notices/messages'

/** Whether there is a network, and the user's way to ask again. */
export function useOnline() {
  const online = ref(true)
  onUnmounted(phone.onNetwork(connected => online.value = connected))

  async function retry() {
    showLoading()
    const type = await phone.network().catch(() => 'none')
    hideLoading()
    online.value = type !== 'none'
    showToast(online.value ? '网络已连接' : '无网络连接')
  }

  return { online, retry }
}
