/** Pages are passed on by whole addresses, as browsers need them. In the app such an address is the page itself. */
import { originOf } from '@/platform/web-page'
import { parse } from '../words/address'
import { treeSite } from './sites'

/** These only show what their `url` names. */
const frames = /^\/pages\/(?:startup\/startup-h5|webview\/(?:index|webview(?:-new|-person)?))$/

/** The path of the app's page to which an address leads in the end; any other address as it is. */
export function pagePath(address: string): string {
  const [, page] = (originOf(address) === treeSite && /^\w+:\/\/[^/]+\/quro_new_h5(\/pages.*)/.exec(address)) || []
  const { path, fields: { url = '' } } = parse(page ?? address)
  const shown = frames.test(path) ? pagePath(url) : ''
  if (shown.startsWith('/'))
    return shown
  // Whoever reads a shared page outside of the app gets no bar above it.
  return page?.replace(/([?&])from=share(?:&|$)/, '$1').replace(/[?&]$/, '') ?? address
}
