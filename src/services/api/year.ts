/** A user's year as the back end has counted it. */
import { main } from '../clients/main'

export interface AnnualReportRecord {
  userInfo?: { nickName?: string, icon?: string, registerDays?: number, registerTimeStr?: string, loginCount?: number, dailyTasksCount?: number }
  roadbook?: { publishedCount?: number, readCount?: number, mostPopular?: string }
  article?: { publishedCount?: number, surpassingRate?: number }
  friend?: { inviteFriends?: number }
  club?: { joinedCount?: number, offRoadRoute?: number }
  mall?: { shoppingCount?: number, shoppingAmount?: number, surpassingRate?: number }
  /** In which year of his time with the vehicle the user is */
  vehicle?: { maintenanceCount?: number }
  medal?: { totalCount?: number, list?: { medalName: string, medalCount: number }[] }
  /** The poster's two rows: lead words, a value, tail words */
  rowA1?: string
  rowA2?: string
  rowA3?: string
  rowB1?: string
  rowB2?: string
  rowB3?: string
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
