/**
 * The framework's calls as promises, for the ways that share them.
 * A call that an interceptor holds back ends here through its `fail`.
 */
import { callFailure } from './failure'

export function copy(text: string) {
  return new Promise<void>((done, fail) =>
    uni.setClipboardData({ data: text, showToast: false, success: () => done(), fail: reason => fail(callFailure(reason)) }))
}

export const call = (phoneNumber: string) => uni.makePhoneCall({ phoneNumber, fail: () => {} })

export function scan({ bars = false } = {}) {
  return new Promise<string>((done, fail) =>
    uni.scanCode({ scanType: bars ? undefined : ['qrCode'], success: ({ result }) => done(result), fail: reason => fail(callFailure(reason)) }))
}

/** A number of bytes for reading. */
export const sizeText = (bytes: number) => bytes < 1024 ** 2 ? `${Math.round(bytes / 1024)}KB` : `${(bytes / 1024 ** 2).toFixed(1)}MB`

export function network() {
  return new Promise<any>((done, fail) =>
    uni.getNetworkType({ success: ({ networkType }) => done(networkType), fail: reason => fail(callFailure(reason)) }))
}

/** In a browser the framework names a kind of network also when there is none. */
export const webNetwork = async () => navigator.onLine ? network() : 'none'

/** The browser's own events: the framework's miss some of them there. */
export function onNetwork(tell: (connected: boolean) => void) {
  const listen = () => tell(navigator.onLine)
  window.addEventListener('online', listen)
  window.addEventListener('offline', listen)
  return () => {
    window.removeEventListener('online', listen)
    window.removeEventListener('offline', listen)
  }
}

/** Hands a file of the network to the browser's downloads and tells where it lies there. */
export async function saveFile(url: string): Promise<string> {
  const answer = await fetch(url)
  if (!answer.ok)
    throw new Error(`status ${answer.status}`)
  const name = decodeURIComponent(new URL(url).pathname).split('/').pop()!
  const href = URL.createObjectURL(await answer.blob())
  Object.assign(document.createElement('a'), { href, download: name }).click()
  // Some browsers begin to read it only now.
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
  return `下载/${name}`
}
