/** Vehicles that users have put together and would like to have. */
import type { User } from '../../world'
import type { WishListEntryRecord } from '@/services/api/wishes'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, stamp, world } from '../../world'
import { colorsOf, modelOf, trimsOf } from './configurator'

/**
 * These three codes alone identify a configuration; the names, picture and flags of a stored entry
 * are looked up from them.
 */
type Wish = Pick<WishListEntryRecord, 'configModelCode' | 'configColorCode' | 'configTrimCode'>

/**
 * Colour and trim are searched only in the lists of the chosen model, so a code that belongs to
 * another model is refused like an unknown one.
 */
function entryOf({ configModelCode, configColorCode, configTrimCode }: Wish, holdTime: string): WishListEntryRecord {
  const model = modelOf(configModelCode)
  const color = colorsOf(model).find(one => one.configColorCode === configColorCode)
  const trim = trimsOf(model).find(one => one.configTrimCode === configTrimCode)
  if (!color || !trim)
    throw new Refusal(500, '车辆配置有误，请重新选择')
  return {
    configModelName: model.newConfigName,
    configColorName: color.configColor,
    configTrimName: trim.configTrim,
    thumbnailFileName: color.detailPictureList![0],
    holdTime,
    newSerName: model.newSerName!,
    configSerCode: model.serCode,
    configModelCode,
    configColorCode,
    configTrimCode,
    isPresell: model.isPresell,
    isAppoint: model.isAppoint,
  }
}

/**
 * Newest first, as keepWish also puts new entries in front; six days ago therefore comes before
 * thirty-one.
 */
const wishes = keep(() => new Map([[world.users[0].id, [
  entryOf({ configModelCode: 'Y9-2', configColorCode: 'CPR', configTrimCode: 'BRN' }, day(-6, '21:14:05')),
  entryOf({ configModelCode: 'M3-1', configColorCode: 'PNE', configTrimCode: 'IVR' }, day(-31, '09:40:52')),
]]]))
const of = (user?: User) => wishes.now.get(user?.id ?? '') ?? []

/**
 * The time of keeping doesn't count, so wishing for the same vehicle again replaces the older
 * entry and moves it to the front.
 */
const sameVehicle = (a: Wish, b: Wish) => a.configModelCode === b.configModelCode && a.configColorCode === b.configColorCode && a.configTrimCode === b.configTrimCode

/** A visitor may wish too, but nobody knows for whom to keep it. */
export function keepWish(wish: Wish, user?: User) {
  // The entry is built before the user is looked at, so a visitor with a wrong combination is
  // refused too.
  const entry = entryOf(wish, stamp())
  if (user)
    wishes.now.set(user.id, [entry, ...of(user).filter(other => !sameVehicle(other, entry))])
}

main.post('/zvk/wishList/v1/queryWishList', ({ me, body }) => pageOf(of(me), body))
