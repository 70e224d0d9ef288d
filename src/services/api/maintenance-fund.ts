/** Money that is put aside for the upkeep of a vehicle. */
import { main } from '../clients/main'

/**
 * A row of money coming in; each field may be missing.
 */
export interface FundEarnRecord {
  businessType?: string
  earnAmount?: number
  earnTime?: string
}

/**
 * Its outgoing counterpart, which carries a businessNo where an earning has a businessType.
 */
export interface FundConsumeRecord {
  businessNo?: string
  consumeAmount?: number
  consumeTime?: string
}

/** Yuan */
export const getMaintenanceFundRemainByVinApi = main.get<{ remainAmountTotal?: unknown }, { vin: string }>('/maintenanceApp/v1/getMaintenanceFundRemainByVin')
/**
 * The vin goes under `param`, beside the page's numb and size, as in findOutlets.
 */
export const getPointsEarnPageApi = main.post.page<FundEarnRecord, { vin: string }>('/maintenanceApp/v1/getPointsEarnPage')
export const getPointsConsumePageApi = main.post.page<FundConsumeRecord, { vin: string }>('/maintenanceApp/v1/getPointsConsumePage')
