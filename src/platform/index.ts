import type { Phone, Place } from './phone'
import { browser } from './browser'
// It names the framework's map and pickers, and browsers would load them with the first page.
// #ifndef H5
import { device } from './device'
import { Refused } from './failure'
// #endif
import { hosted } from './hosted'
import { stillThere } from './presence'

type Call = (...values: any[]) => unknown
const leading = ['call', 'openAddress'] as const
const asking = ['choosePlace', 'scan', 'share', 'wechatCode', 'appleToken', 'openMiniProgram', 'wechatPay', 'openFile'] as const

/** A page that the user has left neither leads him to another app nor asks him anything. */
function whileThere(phone: Phone) {
  const guarded = (names: readonly (keyof Phone)[], otherwise: () => unknown) => Object.fromEntries(
    names.filter(name => phone[name]).map(name => [name, (...values: unknown[]) => stillThere() ? (phone[name] as Call)(...values) : otherwise()]),
  )
  return {
    ...phone,
    ...guarded(leading, () => {}),
    ...guarded(asking, () => Promise.reject(new Refused('page left'))),
    /** Records tell places in numbers or in texts, or not at all: then nothing opens, and no map of the open sea. */
    openPlace(place: { [field in keyof Place]?: Place[field] | string }) {
      const [latitude, longitude] = [Number(place.latitude), Number(place.longitude)]
      if (latitude && longitude && stillThere())
        phone.openPlace({ ...place, latitude, longitude })
    },
  }
}

/** The one way to the phone. What a target does not use falls out of its bundle. */
export const phone = whileThere(TARGET === 'app' || TARGET === 'mp-weixin' ? device : TARGET === 'h5' ? hosted as Phone : browser)

/** Whether this is the page tree that the app shows inside its web-view host. */
export const insideHost = TARGET === 'h5'

export type * from './phone'
