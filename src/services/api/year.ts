/** A user's year as the back end has counted it. */
import { main } from '../clients/main'

type Count = number | null

export interface AnnualReportRecord {
  userInfo?: { nickName?: string, icon?: string, registerDays?: Count, registerTimeStr?: string, loginCount?: Count, dailyTasksCount?: Count }
  roadbook?: { publishedCount?: Count, readCount?: Count, mostPopular?: string }
  article?: { publishedCount?: Count, surpassingRate?: Count }
  friend?: { inviteFriends?: Count }
  club?: { joinedCount?: Count, offRoadRoute?: Count }
  mall?: { shoppingCount?: Count, shoppingAmount?: Count, surpassingRate?: Count }
  /** In which year of his time with the vehicle the user is */
  vehicle?: { maintenanceCount?: Count }
  medal?: { totalCount?: Count, list?: { medalName: string, medalCount: number }[] }
  /** The poster's two rows: lead words, a value, tail words */
  rowA1?: string | null
  rowA2?: string | null
  rowA3?: string | null
  rowB1?: string | null
  rowB2?: string | null
  rowB3?: string | null
  /** Behind the last page */
  annualBgImg?: string
  /** The year in one picture */
  annualImg?: string
  shareDescWordsList?: { desc: string }[]
  /** The address of a code that the poster carries */
  qrCode?: string
}

export const myReport = main.get<AnnualReportRecord, { year: string }>('/homePage/{apiVersion}/myReport/{year}', { userInfo: {}, roadbook: { mostPopular: '' }, article: {}, friend: {}, club: {}, mall: {}, vehicle: {}, medal: { list: [] } })
export const reportH5 = main.post<unknown, { operateType: 'share', shareType: 'H5' | 'wechat' | 'timeline' | 'save_img' }>('/homePage/{apiVersion}/reportH5')
