/** What lies on the phone: whose it is, and what stands under names that several places read. */

export interface CityRecord {
  province?: string
  provinceCode?: string
  cityName?: string
  cityCode?: string
  countyName?: string
  countyCode?: string
  longitude?: number | string | null
  latitude?: number | string | null
  /** No city is known, and this one stands in. */
  isDefault?: boolean
  /** 2: the located place or the whole country, not picked from a list */
  type?: number
}

export interface Stored {
  /** Where the phone is, and the city that was chosen on it */
  currentLocation: CityRecord
  currentCity: CityRecord
  pushClientId: string

  /** The part with which a tab opens the next time it shows */
  pageChange: string
  /** The vehicle tab shows the owner's view, until he logs out. */
  isMyCarFlag: boolean
  /** What the login was for; when its agreement was accepted; an article that a guest has read before it */
  AppLoginSource: string
  AGREEMENT_ACCEPT_TIME: string
  /** The number of whoever is logged in, though nobody could say whether his account awaits its end */
  UNSETTLED_LOGIN: string
  /** Whoever is logged in may not use his account, and has gone once the app ends. */
  LEAVES_WITH_APP: boolean
  CACHE_H5_ARTICLE_REPORT: { params?: any, time: number }

  /** The shop's session, the address that was chosen there, and where the next product was found */
  shop_token: string
  shop_user_info: { id?: string | number, [field: string]: any }
  address: Record<string, any>
  sourcePage: string
  /** Who collects parts, and at which dealer */
  pfjUserInfo: { userAddressName?: string, userPhone?: string }
  dapShop: Record<string, any>
  /** Dealers of the accessory store to choose from */
  DEALER_LIST: { label: string, value: string }[]

  /** The vehicle that is being ordered */
  CURRENT_ORDER_INFO: Record<string, any>

  /** For analytics: the series on show, the used car and the activity that were looked at, the vehicle that was ordered */
  app_umeng_car_type: string
  point_used_car: Record<string, unknown>
  point_ticket: Record<string, unknown>
  umeng_car_order_data: Record<string, unknown>
}

export const recall = <K extends keyof Stored>(name: K): Stored[K] | undefined => uni.getStorageSync(name) || undefined

/** Without a value nothing stays under the name. */
export function remember<K extends keyof Stored>(name: K, value?: Stored[K]) {
  value === undefined ? uni.removeStorageSync(name) : uni.setStorageSync(name, value)
}

/** What is stored for whoever holds the phone. All other keys belong to its user, and are forgotten with him. */
const kept = [
  // The framework's own
  '__DC*',
  'UNI_*',

  // What the phone has seen, asked and loaded
  'LocalDict',
  'app_launch_time',
  'isFirst',
  'launch_info',
  'novice_*',
  'pav',
  'site_user *',
  'temp_picture',

  // Where it is, and how notices reach it
  'app_push_client_id',
  'currentCity',
  'currentLocation',
  'pushClientId',

  // It is for whoever logs in next.
  'AppLoginSource',
  'CACHE_H5_ARTICLE_REPORT',
  'LOGIN_REDIRECT_INFO',
  'car',
  'isMyCarFlag',
  'share_path',

  // It lies under the id of its user, and waits for him.
  'lottery_paid_*',
  'ordered_*',
  'searchHistory*',
  'sent_*',
  'unsaved *',
]

export const staysOnPhone = new RegExp(`^(?:${kept.join('|').replace(/\*/g, '.*')})$`)
