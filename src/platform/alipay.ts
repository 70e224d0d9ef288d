import { onReady } from '@dcloudio/uni-app'
import { phone } from './index'

/**
 * On iPhones a web view cannot open Alipay. Its links are refused there and handed to the system,
 * with the app's own scheme as the way back.
 */
export function leadAlipayOut() {
  if (TARGET !== 'app' || phone.os() !== 'ios')
    return
  onReady(() => {
    const page: any = getCurrentPages().slice(-1)[0]
    const refuse = (tries = 50) => {
      // The user may have left before there is one.
      const webView = page.$getAppWebview()?.children()[0]
      if (!webView && tries)
        return setTimeout(refuse, 100, tries - 1)
      webView?.overrideUrlLoading({ mode: 'reject', match: '.*alipay://.*' }, ({ url }: { url: string }) =>
        setTimeout(() => phone.openAddress(url.replace('alipays', 'quro://')), 500))
    }
    refuse()
  })
}
