import type { PictureGroup } from '../rules'
import type { MarketVehicle } from '@/services/api/vehicle-market'

/** What the pages of a vehicle's pictures and of its inspection show. No address has room for it. */
export const viewed: { vehicle?: MarketVehicle, pictures: PictureGroup[] } = { pictures: [] }
