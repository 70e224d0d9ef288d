/** Vehicles that the user has put together in the configurator. */
import type { Code } from '../records'
import { main } from '../clients/main'

export interface WishListEntryRecord {
  configModelName?: string
  configColorName?: string
  configTrimName?: string
  thumbnailFileName?: string
  /** When it was wished for */
  holdTime?: string
  /** The series' id. Called so */
  newSerName: Code
  configSerCode: string
  configModelCode: string
  configColorCode: string
  configTrimCode: string
  /** `YES_1004` or `NO_1004` */
  isPresell?: Code
  isAppoint?: Code
}

// Its address is settled here alone.
export const wishListApi = main.post.page<WishListEntryRecord>('/zvk/wishList/{apiVersion}/queryWishList')
