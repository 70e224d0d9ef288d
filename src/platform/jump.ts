/** The framework's own ways from page to page. Everything else goes through `services/navigation`. */
import { TREE_KEY } from './bridge'
import { tellApp } from './hosted'
import { goAlong, popupsAbove, stillThere } from './presence'
import { setOut } from './rest'
import { isTab, needsApp, tabs } from './routes'

export type Jump = 'navigateTo' | 'redirectTo' | 'reLaunch' | 'switchTab'

interface Options {
  /** In the app even where the page tree has the page too. */
  inApp?: boolean
  success?: (result: any) => void
  fail?: () => void
  complete?: () => void
}

let ways = 0

/** Says that a way to another page takes so many ms. */
export function travelFor(ms: number) {
  ways++
  setTimeout(() => ways--, ms)
}

/** Whether the user is on his way to another page */
export const isLeaving = () => ways > 0

/** ms in which one page gives way to another */
export const SLIDE = 400

/** Tells whether the user is led this way now: no page leads him that he has left. */
function leaves(way: string): boolean {
  if (!stillThere() || !setOut(way))
    return false
  goAlong()
  travelFor(SLIDE)
  return true
}

function jumpInApp(way: Jump, url: string) {
  const below = getCurrentPages().length - 1
  // Only the page that asks gives way. Those below it stay in their web view, and the app's page covers them.
  const covers = way === 'redirectTo' && below > 0
  const tell = () => tellApp(TREE_KEY.JUMP, { way: covers ? 'navigateTo' : way, url })
  if (way === 'navigateTo' || !below || (!covers && window.parent === window))
    return tell()
  // In a browser the steps of a frame outlive it, and "back" does nothing on them.
  window.addEventListener('popstate', tell, { once: true })
  history.go(covers ? -1 : -below)
}

/**
 * The framework closes whatever is on top. Popups above the page close with it, and come back over the next one.
 * With callbacks it returns no promise: one for a jump that the guard stops would never settle.
 */
export function jump(way: Jump, url: string, { inApp, success = () => {}, fail, complete }: Options = {}) {
  if (!leaves(`${way} ${url}`))
    return
  if (TARGET === 'h5' && (inApp || needsApp(url))) {
    jumpInApp(way, url)
    success({})
    return complete?.()
  }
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
    popupsAbove() ? uni.navigateBack({ delta: popupsAbove(), complete: () => uni.redirectTo(options) }) : uni.redirectTo(options)
  else if (way === 'reLaunch')
    uni.reLaunch(options)
  else
    uni.switchTab(options)
}

/** Whoever came by a link or a redirect has no page below him, and gets the first tab. */
function goHome() {
  const [page] = getCurrentPages()
  if (!isTab(`/${page?.route}`))
    jump('switchTab', tabs[0])
}

export function back(delta = 1) {
  if (!leaves('back'))
    return
  const above = popupsAbove()
  const below = Math.max(0, getCurrentPages().length - 1 - above)
  if (!below && TARGET.startsWith('app'))
    return goHome()
  const beyond = TARGET === 'h5' ? Math.max(0, delta - below) : 0
  if (delta > beyond)
    uni.navigateBack({ delta: delta - beyond + above, fail: () => {} })
  // The web view goes back through its own pages before it closes.
  if (beyond)
    setTimeout(tellApp, below && 100, TREE_KEY.BACK, { delta: beyond })
}
