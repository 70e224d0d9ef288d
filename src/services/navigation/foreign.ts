/**
 * Links from outside: out of other apps, the system, a scanned code. Anybody can write one. So they open only pages that
 * are named for it, and none shows a stranger's site as if it were a part of the app.
 */
import { decode, isOutside, parse, withQuery } from '../words/address'
import { isLinked } from './linked'
import { pagePath } from './page-path'
import { hostOf, isCampaignSite, isOwnSite } from './sites'

/** Has the whole window for a site, and does much for it. */
const HOST = '/pages/webview/index'
/** Keeps the app's bar above it. */
const BARRED = '/pages/webview/webview'

function siteLink(page: string, url = '', shown: Record<string, string | undefined> = {}): string {
  // A page of the tree by a crooked way: the host would still find it there.
  if (isOwnSite(url) && /quro_new_h5/i.test(decode(url.split('?')[0])))
    return ''
  if (!isOutside(url) || isOwnSite(url) || isCampaignSite(url))
    return withQuery(page, { url, ...shown })
  return hostOf(url) && withQuery(BARRED, { url, stranger: 1 })
}

/** What a link from outside may open, as a link of the app; empty where it is nothing. */
export function foreignLink(address: string): string {
  const link = pagePath(address)
  if (isOutside(link))
    return siteLink(BARRED, link)
  const [written, ...rest] = link.split('?')
  const path = decode(written).replace(/^(?!\/)/, '/')
  // Plain signs alone: what is judged here nobody reads in another way later.
  if (!/^(?:\/[\w-]+)+$/.test(path))
    return ''
  if (path !== written)
    return foreignLink([path, ...rest].join('?'))
  const { url, type, dealerShortname, seriesId, seriesName } = parse(link).fields
  if (path === HOST)
    return siteLink(HOST, url, { dealerShortname, seriesId, seriesName })
  if (path === BARRED)
    return siteLink(BARRED, url, { type })
  if (!isLinked(path))
    return ''
  // Only the app's own pages say where another one leads on.
  const query = rest.join('?').split('&').filter(pair => decode(pair.split('=')[0]) !== 'returnUrl').join('&')
  return query ? `${path}?${query}` : path
}
