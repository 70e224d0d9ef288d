/** Lotteries of online activities. The server knows how many draws are left, what one costs and what it wins. */
import type { Code } from '../records'
import { main } from '../clients/main'

export interface LotteryPrize {
  id: Code
  prizePic?: string
}

/** A task that earns free draws. */
export interface LotteryTaskRecord {
  id: Code
  /** One of `constant.lotteryType` */
  missionType: Code
  /** 98981001 in all, 98981002 each day */
  periodType?: Code
  missionCText: string
  missionDesc?: string
  completeCount?: number
  missionCount?: number
  /** Where it is done */
  jumpUrlApplet?: string
}

export interface LotteryRecord {
  lotteryId: Code
  lotteryName?: string
  /** 98931001 wheel, 98931002 grid, 98931003 blind box */
  lotteryStyle: Code
  /** Free draws that are left */
  remainCount?: number
  /** Points for one more, where it can be bought */
  buyPoint?: number
  /** 12781001: the user has bought a draw before. */
  hasExchanged?: Code
  lotteryPrizeList: LotteryPrize[]
  assistantMissionList?: LotteryTaskRecord[]
  /** The same in a preview */
  lotteryAssistantMissionList?: LotteryTaskRecord[]
  /** HTML */
  lotteryRule?: string
  ruleButtonText?: string
  detailButtonText?: string
  // Pictures
  kvPiv?: string
  ruleBackgroudPic?: string
  mypageBackgroudPic?: string
  lotteryButtonPic?: string
  lotteryButtonGrayPic?: string
  // Colours
  pointButtonColor?: string
  lotteryButtonColor?: string
  spendPointColor?: string
  ruleButtonColor?: string
  detailButtonColor?: string
}

export interface DrawResultRecord {
  prizeId: Code
  prizeName?: string
  prizePic?: string
  noticeDesc?: string
  lotteryTime?: string
  /** When won points expire */
  validTime?: string
  boutiqueId?: Code
}

/** A prize that the user has won. */
export interface UserPrizeRecord extends DrawResultRecord {
  prizeLevel?: string
  /** `constant.prizeTypeFor…` */
  prizeType: Code
  /** 12781001 claimed, 12781002 not yet */
  isOrdered?: Code
  detailId?: Code
  prizeQuantity?: number
  cardId?: Code
  cardQuantity?: number
  cardType?: Code
}

export interface LotteryLogRecord {
  happenedTime: string
  eventName: string
}

export interface LotteryResults {
  detailList: LotteryLogRecord[]
  prizeList: UserPrizeRecord[]
}

interface Draw { activityId?: string, lotteryId: Code }

export const queryLotteryApi = main.get<LotteryRecord, { activityId: string }>('/naToC/queryLottery2C', { lotteryPrizeList: [] }, 'lotteryId')
export const queryLotteryDetails = main.get<LotteryRecord, { id: string }>('/naToC/queryLotteryDetail', { lotteryPrizeList: [] }, 'lotteryId')
/** Spends points for one draw; the answer is its id. */
export const userExchangeLotteryApi = main.get.value<Code, Draw>('/naToC/exchangeLottery')
/** One draw: a free one, or the one that the id was given for */
export const userLotteryApi = main.get<DrawResultRecord, Draw & { exchangeId: Code }>('/naToC/userLottery')
export const queryLotteryResultApi = main.get<LotteryResults, Draw>('/naToC/queryUserLotteryResult', { detailList: [], prizeList: [] })
export const exchangeCardForLottery = main.get.raw<unknown, { cardId?: Code, detailId?: Code, number?: number }>('/naToC/exchangeCardForLottery')

// ---- Prizes that are sent home ----

export interface PrizeAddressRecord {
  id?: Code
  receiverName: string
  receiverMobile: string
  province: string
  city: string
  region: string
  address: string
  /** 12781001 yes, 12781002 no */
  isDefault?: Code
  userId?: Code
}

export interface BoutiqueOrderRequest {
  // These three travel in the address.
  boutiqueId?: Code
  detailId?: Code
  prizeQuantity?: number
  userAddressName: string
  userPhone: string
  userAddressProvince: string
  userAddressCity: string
  userAddressRegion: string
  userAddressDetail: string
  userId?: Code
  userOwnerPhone?: string
  orderSource: 'app'
}

/** The answer itself tells how it ended: well with code 200 and no message. */
export const orderApi = main.post<{ resultCode?: Code, message?: string }, BoutiqueOrderRequest>('/naToC/lunvekOrder?boutiqueId={boutiqueId}&detailId={detailId}&prizeQuantity={prizeQuantity}')
export const addAddressApi = main.post<unknown, PrizeAddressRecord>('/naToC/createAddress')
export const editAddressApi = main.post<unknown, PrizeAddressRecord>('/naToC/editAddress')
