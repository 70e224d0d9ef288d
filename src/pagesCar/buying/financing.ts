import type { FinanceChoice } from '@/services/api/financing'
import { format_money } from '@/services/words/numbers'

/** The choices of a plan, each among what the one before it offers */
export const choices = ['companyIndex', 'schemeIndex', 'goodIndex', 'downPaymentIndex', 'deadlineIndex'] as const
export type Choice = typeof choices[number]
export type Places = Record<Choice, number>

export const first: Places = { companyIndex: 0, schemeIndex: 0, goodIndex: 0, downPaymentIndex: 0, deadlineIndex: 0 }

/** What is chosen, with all that hangs below it back at its first entry. */
export function choose(places: Places, choice: Choice, index: number): Places {
  return { ...first, ...Object.fromEntries(choices.slice(0, choices.indexOf(choice)).map(above => [above, places[above]])), [choice]: index }
}

/** What there is to choose from at each place. A place that the tree lacks becomes its first. */
export function walk(tree: FinanceChoice[], wanted: Places) {
  let rows = tree
  const offers = {} as Record<Choice, FinanceChoice[]>
  const chosen = {} as Record<Choice, FinanceChoice | undefined>
  const places = { ...first }
  for (const choice of choices) {
    places[choice] = rows[wanted[choice]] ? wanted[choice] : 0
    offers[choice] = rows
    chosen[choice] = rows[places[choice]]
    rows = chosen[choice]?.children ?? []
  }
  return { offers, chosen, places, figures: rows[0] }
}
export type Walk = ReturnType<typeof walk>

const money = (amount: unknown) => format_money(Number(amount))
const text = (value: unknown) => String(value ?? '')

/** A plan in texts; empty where there is nothing to choose. */
export function planOf({ offers, chosen, figures }: Walk, termName: (code: string) => string | undefined) {
  const { companyIndex: company, schemeIndex: scheme, goodIndex: product, downPaymentIndex: down, deadlineIndex: term } = chosen
  const amount = (name: keyof NonNullable<typeof figures>) => figures ? money(figures[name]) : ''
  return {
    companyName: text(company?.companyName),
    companyCode: text(company?.companyCode),
    schemeName: text(scheme?.schemeName),
    schemeCode: text(scheme?.schemeCode),
    productName: text(product?.productName),
    downPaymentRatio: text(down?.downPayments),
    downPaymentRatioMin: text(offers.downPaymentIndex[0]?.downPayments),
    deadline: text(term?.installmentsNumber),
    deadlineName: text(term && termName(text(term.installmentsNumber))),
    carPrice: amount('VEHICLE_PRICE'),
    downAmount: amount('DOWN_AMOUNT'),
    monthAmount: amount('MONTH_AMOUNT'),
    loanAmount: amount('LOAN_AMOUNT'),
    rateAmount: amount('RATE_AMOUNT'),
    balanceAmount: amount('BALANCE_AMOUNT'),
    earnestMoney: amount('EARNEST_MONEY'),
    annualizedRate: figures ? format_money(figures.ANNUALIZED_RATE) : '',
    balanceRatio: text(figures?.BALANCE_RATIO),
    remark: text(figures?.REMARK),
  }
}
export type Plan = ReturnType<typeof planOf>

/** Institutions lend, or lease. */
export const disclaimer = (kind: '金融' | '融资租赁') => `${kind}方案内容仅供参考，具体方案请以${kind}机构审批结果为准`

/** A plan as the calculator leaves it for itself and for the buyer's form */
export interface CalculatorRecord extends Plan, Places {
  configModelCode: string
  modelIndex: number
  isLoan: number
}

const LAST = 'calculatorData'
const NEXT_FORM = 'calculatorDataTmp'

export function keepPlan(record: CalculatorRecord) {
  uni.setStorageSync(LAST, record)
  uni.setStorageSync(NEXT_FORM, record)
}

/** The last plan, if it was made for this model, and by this institution where one is named. */
export function lastPlan(configModelCode?: string, companyCode?: string): CalculatorRecord | undefined {
  const record: CalculatorRecord | '' = uni.getStorageSync(LAST)
  return record && record.configModelCode === configModelCode && (!companyCode || record.companyCode === companyCode) ? record : undefined
}

/** Whether it is a plan for this model: where nobody finances one, the calculator leaves a record without an institution. */
export const isFor = (configModelCode: string, record: CalculatorRecord) => record.configModelCode === configModelCode && Boolean(record.companyName)

/** The plan that was made for the order of a model. It is there for one form only, whatever that orders. */
export function takePlan(configModelCode: string): CalculatorRecord | undefined {
  const record: CalculatorRecord | '' = uni.getStorageSync(NEXT_FORM)
  uni.removeStorageSync(NEXT_FORM)
  return record && isFor(configModelCode, record) ? record : undefined
}
