/** What the host's web view loads. */
import { isOwnSite } from '@/services/navigation/sites'
import { withQuery } from '@/services/words/address'

const TREE = 'quro_new_h5'

export interface HostQuery extends Record<string, string | undefined> {
  url?: string
  dealerShortname?: string
  seriesId?: string
  seriesName?: string
}

/** Pages of the page tree are reached through the tree's own start page, which first fetches the session. */
export function hostedAddress({ url = '', dealerShortname, seriesId = '', seriesName = '' }: HostQuery): string {
  const wanted = dealerShortname ? withQuery(url, { form: 'app', dealerShortname, seriesId, seriesName }) : url
  const at = wanted.indexOf(TREE)
  return at < 0 ? wanted : withQuery(`${wanted.slice(0, at)}${TREE}/pages/startup/startup-h5`, { t: Date.now(), url: wanted })
}

/** What the app's bar says above pages of the older site that have none of their own: its store finder. */
export const barAbove = (address = '') => isOwnSite(address) && address.includes('/quro_wap/pages/near-shop/index') ? '附近门店' : ''
