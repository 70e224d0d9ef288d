import { getSmsCodeQuickApi } from '@/services/api/login'
import { withLoading } from '@/services/notices/mask'
import { useCountdown } from './timers'

/** A code by SMS, and the seconds that are left until there can be another one. */
export function useSmsCode(ask: typeof getSmsCodeQuickApi = getSmsCodeQuickApi) {
  const { left, start } = useCountdown()
  async function send(mobile: string) {
    await withLoading(ask({ mobile }))
    start(60)
  }
  return { left, send }
}
