import type { CalculatorRecord } from '../buying/financing'
import type { DepositAmounts } from '@/services/api/financing'

const LEASING_COMPANY = 'FLC'
const USUAL_DEPOSIT = 5000

export const leases = ({ companyCode }: { companyCode?: string } = {}) => companyCode === LEASING_COMPANY

/** What an order with this plan is charged at once. A vehicle that stands in the stock has a date on which it arrives. */
export function depositOf(plan: { companyCode?: string }, amounts: DepositAmounts, arrival?: string): number {
  const { flcAmount, largeDepositAmount, customizedDepositAmount } = amounts
  return (leases(plan) ? flcAmount : arrival ? largeDepositAmount : customizedDepositAmount) || USUAL_DEPOSIT
}

/** What an order says of its financing. The names are spelled so. */
export function loanFields(plan?: CalculatorRecord) {
  const fields = {
    downPaymen: plan?.downAmount ?? '',
    deadline: plan?.deadline ?? '',
    annualRate: plan?.annualizedRate ?? '',
    financingInstitution: plan?.companyName ?? '',
    loanAmount: plan?.loanAmount ?? '',
  }
  return plan ? { ...fields, financeCompany: plan.companyCode, monthlyInstallmentPayment: plan.monthAmount } : fields
}
