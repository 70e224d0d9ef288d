import type { Code } from '../clients/records'
import { main } from '../clients/main'

export interface LotteryRecord {
  lotteryId?: Code
}

export const queryLotteryApi = main.get<LotteryRecord, { activityId: string }>('/naToC/queryLottery2C')
