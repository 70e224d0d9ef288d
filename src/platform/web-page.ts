/** The page in a web view, as the app reaches it: over the web view itself on phones, over its frame in a browser. */
import type { BridgeMessage, Change } from './bridge'
import { onLoad } from '@dcloudio/uni-app'
import { onUnmounted } from 'vue'

/** Scheme, host and port. Whoever only holds an address somewhere in its text has another origin. */
export const originOf = (address: string) => /^https?:\/\/[^/?#\\]+/i.exec(address)?.[0].toLowerCase() ?? ''

/** Whether a web view shows one of the app's own pages. */
export const inPageTree = (address: string) => address.includes('/quro_new_h5/')

/** Hears what the page posts. Natively rendered pages cannot tell which page it was: there `from` is missing. */
type Hear = (messages: BridgeMessage[], from?: string) => void

let pages = 0

function inBrowser(hear: Hear) {
  // Each page on the stack has a frame, and all of them speak to this one window.
  const id = `web-page-${++pages}`
  const frame = () => document.querySelector<HTMLIFrameElement>(`iframe[id="${id}"]`)?.contentWindow

  function listen({ data, source, origin }: MessageEvent) {
    if (source && source === frame() && data?.type === 'WEB_INVOKE_APPSERVICE' && data.data?.name === 'postMessage')
      hear([data.data.arg], origin)
  }
  window.addEventListener('message', listen)
  onUnmounted(() => window.removeEventListener('message', listen))

  return {
    id,
    hear: () => {},
    /** Reaches the page only while it is of this origin. */
    send: (change: Change, origin: string) => frame()?.postMessage(change, origin),
  }
}

const text = JSON.stringify

/** The change as a script for the page. The page tree has an ear for what the app posts; pages of the older site hear their own bus alone. */
function scriptOf(change: Change, address: string): string {
  if ('storage' in change)
    return `${change.storage}.setItem(${text(change.key)},${text(change.value)})`
  if ('style' in change)
    return `document.documentElement.style.setProperty(${text(change.style)},${text(change.value)})`
  return inPageTree(address)
    ? `window.postMessage(${text(change)},location.origin)`
    : `window.uni&&uni.$emit&&uni.$emit(${text(change.event)},${text(change.payload)})`
}

function onPhone(hear: Hear) {
  let page: any
  onLoad(() => page = getCurrentPages().slice(-1)[0])
  // Once the page is left there is none.
  const webView = () => page?.$getAppWebview?.()?.children()[0]

  function send(change: Change, origin: string, tries = 50) {
    const shown = webView()
    if (!shown && tries)
      setTimeout(send, 100, change, origin, tries - 1)
    else if (shown && originOf(shown.getURL()) === origin)
      shown.evalJS(scriptOf(change, shown.getURL()))
  }

  return {
    id: '',
    hear: (event: any) => hear(event.detail.data, webView()?.getURL()),
    send: (change: Change, origin: string) => send(change, origin),
  }
}

/** `id` and `hear` belong to the `<web-frame>`, as its id and as the listener of its messages. */
export const useWebPage = (hear: Hear) => TARGET === 'app' ? onPhone(hear) : inBrowser(hear)
