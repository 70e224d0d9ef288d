import type { DealerRecord } from '@/services/api/dealers'
import { phone } from '@/platform'
import { config } from '@/services/config'

/** A dealer's front, or the brand's when he has sent none. */
export const frontOf = (picture?: string) => picture || `${config.fileUrl}/miniProgram-static/dealerDefault.png`

export const hasPlace = ({ latitude, longitude }: DealerRecord) => Boolean(latitude && longitude)

/** Shows a dealer on the map; tells whether his place is known. */
export function showDealer(dealer: DealerRecord): boolean {
  if (!hasPlace(dealer))
    return false
  const { latitude, longitude, dealerShortname = '', address = '' } = dealer
  phone.openPlace({ latitude: Number(latitude), longitude: Number(longitude), name: dealerShortname, address, scale: 15 })
  return true
}
