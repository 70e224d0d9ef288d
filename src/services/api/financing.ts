/** What a vehicle costs a month, as the server has worked it out. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** In yuan and per cent */
export interface FinanceFigures {
  VEHICLE_PRICE?: Code
  DOWN_AMOUNT?: Code
  MONTH_AMOUNT?: Code
  ANNUALIZED_RATE?: Code
  LOAN_AMOUNT?: Code
  /** All interest together */
  RATE_AMOUNT?: Code
  REMARK?: string
  /** The part that is paid at the end */
  BALANCE_RATIO?: Code
  BALANCE_AMOUNT?: Code
  EARNEST_MONEY?: Code
}

/** An institution, one of its schemes, a product of that, a down payment or a term: each has the next ones as children, a term its figures. */
export interface FinanceChoice extends FinanceFigures {
  companyName?: string
  companyCode?: string
  schemeName?: string
  schemeCode?: string
  productName?: string
  /** Per cent */
  downPayments?: Code
  /** A code of dictionary 1745 */
  installmentsNumber?: Code
  children?: FinanceChoice[]
}

export const getFinancialSchemeDictNew = main.get.list<FinanceChoice, { cityCode: string, configId: Code }>('/sales/financialSchemeInfoPage/getFinancialSchemeDictNew')

/** What orders a model: with a leasing plan, out of the stock, and built to order */
export interface DepositAmounts { flcAmount?: number, largeDepositAmount?: number, customizedDepositAmount?: number }
export const getCustomizedDepositAmountApi = main.get<DepositAmounts, { configModel: string }>('/zvk/MaterialConfig/{apiVersion}/getCustomizedDepositAmount/{configModel}')
