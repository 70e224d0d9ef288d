/** The page's side of the web view: what a page of the page tree asks of the app around it. */
import type { BridgeMessage } from './bridge'
// #ifdef H5
// #ifndef APP-WEB
import webUni from '@dcloudio/uni-webview-js'
// #endif
// #endif

/** On phones the web view takes messages a moment after the page has begun, and loses earlier ones. */
function ready() {
  return new Promise<void>((done) => {
    if (!/Html5Plus|uni-app/i.test(navigator.userAgent) || 'plus' in window)
      done()
    else
      document.addEventListener('UniAppJSBridgeReady', () => done(), { once: true })
  })
}

let opened: Promise<void> | undefined

export function tellApp(action: string, fields: Omit<BridgeMessage, 'action'> = {}) {
  opened ??= ready()
  opened.then(() => webUni.webView.postMessage({ data: { action, ...fields } }))
}

let asked = 0

/** The app's answer as the text that it sent; where it has none to give, the promise stays open. */
export function askApp(action: string, fields: Omit<BridgeMessage, 'action' | 'eventName'> = {}) {
  const eventName = `${action}-${Date.now()}-${++asked}`
  return new Promise<string>((done) => {
    uni.$once(eventName, done)
    tellApp(action, { ...fields, eventName })
  })
}
