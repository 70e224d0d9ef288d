/** Whose page it is that speaks. */
import { originOf } from '@/platform/web-page'
import { config } from '../config'

export const treeSite = originOf(config.nestedH5URL)

export const olderSite = originOf(config.H5URL)

export const isOwnSite = (address: string) => [treeSite, olderSite].includes(originOf(address))

/** A site's name for reading. Addresses that hide it, behind a user's name or other signs, have none. */
export const hostOf = (address: string) => /^https?:\/\/([\w.-]+)(?::\d+)?(?=[/?#]|$)/i.exec(address)?.[1].toLowerCase() ?? ''

export const isCampaignSite = (address: string) => config.campaignHosts.includes(originOf(address))
