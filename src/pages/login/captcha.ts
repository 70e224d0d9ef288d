import type { Captcha } from '@/platform/plugins'
import { phone } from '@/platform'
import { bound } from '@/platform/presence'
import { config } from '@/services/config'
import { showToast } from '@/services/notices/messages'

/** The captcha, where the phone has one. Whoever closes it gets no further, and may tap again. */
export function useCaptcha() {
  const captcha = phone.plugin<Captcha>('YD-Captcha')
  captcha?.init({ captcha_id: config.captchaId, is_debug: false })

  return function check(pass: () => void) {
    if (!captcha)
      return pass()
    try {
      captcha.showCaptcha(bound(({ method, data }) => {
        if (method === 'onError')
          showToast(data?.message ?? '')
        else if (method === 'onSuccess')
          String(data?.result) === 'true' ? pass() : showToast('验证不通过')
      }))
    }
    catch {
      pass()
    }
  }
}
