import type { Phone } from './phone'
import { browser } from './browser'
// It names the framework's map and pickers, and browsers would load them with the first page.
// #ifndef H5
import { device } from './device'
// #endif
import { host } from './host'

/** The one way to the phone. What a target does not use falls out of its bundle. */
export const phone = TARGET === 'app' || TARGET === 'mp-weixin' ? device : TARGET === 'h5' ? host as Phone : browser

/** Whether this is the page tree that the app shows inside its web-view host. */
export const insideHost = TARGET === 'h5'

export type * from './phone'
