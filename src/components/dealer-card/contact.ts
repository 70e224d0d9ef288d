import type { DealerRecord } from '@/services/api/dealers'
import { phone } from '@/platform'
import { config } from '@/services/config'

/** A dealer's front, or the brand's when he has sent none. */
export const frontOf = (picture?: string) => picture || `${config.fileUrl}/miniProgram-static/dealerDefault.png`

/** Shows a dealer on the map; tells whether his place is known. */
export function showDealer({ latitude, longitude, dealerShortname = '', address = '' }: DealerRecord): boolean {
  if (!latitude || !longitude)
    return false
  phone.openPlace({ latitude: Number(latitude), longitude: Number(longitude), name: dealerShortname, address })
  return true
}
