/** The framework's own ways from page to page. Everything else goes through `services/navigation`. */

export type Jump = 'navigateTo' | 'redirectTo' | 'reLaunch' | 'switchTab'

interface Options {
  success?: (result: any) => void
  fail?: () => void
  complete?: () => void
}

/** With callbacks the framework returns no promise: one for a jump that the guard stops would never settle. */
export function jump(way: Jump, url: string, { success = () => {}, fail, complete }: Options = {}) {
  const options = {
    url,
    success,
    complete,
    fail: (reason: { errMsg: string }) => {
      // The user stays where he is; the address helps whoever looks for the page.
      console.warn(`${way} ${url}: ${reason.errMsg}`)
      fail?.()
    },
  }
  if (way === 'navigateTo')
    uni.navigateTo(options)
  else if (way === 'redirectTo')
    uni.redirectTo(options)
  else if (way === 'reLaunch')
    uni.reLaunch(options)
  else
    uni.switchTab(options)
}

export const back = (delta = 1) => uni.navigateBack({ delta, fail: () => {} })
