/** Whose page it is that speaks. */
import { originOf } from '@/platform/web-page'
import { config } from './config'

export const isOwnSite = (address: string) => [originOf(config.nestedH5URL), originOf(config.H5URL)].includes(originOf(address))
