/*
 * Turns the chosen places and the plan's texts into the labelled rows of the calculator. The
 * institution's position in the list, not its code, decides the wording and whether the extra
 * leasing rows appear. A row with a `choice` names the place that can be changed there.
 */
import type { Choice, Plan, Walk } from '../buying/financing'
import { disclaimer } from '../buying/financing'

export interface CalculatorRow {
  label: string
  value?: string
  /** What is chosen here */
  choice?: Choice | 'modelIndex'
  note?: string
}

/**
 * An index into the institutions as the offers list them, so a different order of that list would
 * move the balance and deposit rows to another institution.
 */
const LEASING = 1

/** What the page shows from top to bottom. The first institution lends, the others lease, and the second has a balance and a deposit. */
export function rowsOf({ places }: Walk, plan: Plan): CalculatorRow[] {
  const kind = places.companyIndex ? '融资租赁' : '金融'
  const lends = !places.companyIndex
  // An empty amount stays empty, without a lone currency sign; `percent` does the same for ratios.
  const yuan = (amount: string) => amount && `¥${amount}`
  const percent = (ratio: string) => ratio && `${ratio}%`
  // Spread into the list below, so an institution at index 0 or 2 adds no row at all, not an empty
  // one.
  const leases = (...rows: CalculatorRow[]) => places.companyIndex === LEASING ? rows : []
  return [
    { label: `${kind}机构`, choice: 'companyIndex' },
    { label: `${kind}方案`, choice: 'schemeIndex' },
    { label: '车型配置', choice: 'modelIndex' },
    { label: `${kind}产品`, choice: 'goodIndex' },
    { label: '整车售价', value: yuan(plan.carPrice) },
    { label: '首付比例', value: percent(plan.downPaymentRatio), choice: 'downPaymentIndex', note: `*${disclaimer(kind)}` },
    { label: '首付金额', value: yuan(plan.downAmount) },
    ...leases({ label: '尾款比例', value: percent(plan.balanceRatio) }, { label: '尾款金额', value: yuan(plan.balanceAmount) }),
    { label: '期数', value: plan.deadlineName && `${plan.deadlineName}期`, choice: 'deadlineIndex' },
    { label: lends ? '月供' : '月租金', value: yuan(plan.monthAmount) },
    { label: '年利率', value: percent(plan.annualizedRate) },
    ...leases({ label: '保证金', value: yuan(plan.earnestMoney), note: '*保证金不影响融资测算' }),
    { label: lends ? '贷款/融资金额' : '融资租赁金额', value: yuan(plan.loanAmount) },
    { label: '总利息', value: yuan(plan.rateAmount), note: `*备注：${plan.remark}${disclaimer(kind)}` },
  ]
}
