import type { CityRecord } from '@/services/places/location'
import { open } from '@/services/navigation'

/** The clubs of the city that is shown. */
export const openClubs = (city?: CityRecord) => open('/pagesCommunity/club/index', { source: '本地', city: city && JSON.stringify(city) })
