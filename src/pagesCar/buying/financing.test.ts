/*
 * Follows a plan from the tree of offers to its texts and through storage. A small tree stands for
 * the offers: `walk` picks one entry a level, `planOf` words the result, and the last test passes
 * such a plan through the two stored records.
 */
import type { FinanceChoice } from '@/services/api/financing'
import { expect, it } from 'vitest'
import { choose, first, keepPlan, lastPlan, planOf, takePlan, walk } from './financing'

const term = (installmentsNumber: number, MONTH_AMOUNT: number): FinanceChoice => ({ installmentsNumber, children: [{ MONTH_AMOUNT, LOAN_AMOUNT: 200000 }] })
/**
 * The second down payment has no terms below it, which gives the tests a branch that ends early.
 */
const product = (productName: string, ...terms: FinanceChoice[]): FinanceChoice => ({ productName, children: [{ downPayments: 20, children: terms }, { downPayments: 50 }] })
const tree: FinanceChoice[] = [
  { companyName: '银行', companyCode: 'A', children: [{ schemeName: '标准', children: [product('月供', term(1, 5234.567), term(2, 3000))] }] },
  { companyName: '租赁', companyCode: 'FLC', children: [{ schemeName: '尾款', children: [product('月租', term(1, 900))] }] },
]
const names = (code: string) => ({ 1: '12' })[code]
const plan = (places: Partial<typeof first>, offers = tree) => planOf(walk(offers, { ...first, ...places }), names)

it('the figures belong to what is chosen, and are cut', () => {
  // 5234.567 is cut to 5,234.56, not rounded up. The vehicle's price is missing from the figures
  // and becomes 0.00, while a missing set of figures gives empty texts.
  expect(plan({})).toMatchObject({ companyCode: 'A', monthAmount: '5,234.56', loanAmount: '200,000', deadlineName: '12', downPaymentRatioMin: '20', carPrice: '0.00' })
  expect(plan({ companyIndex: 1 })).toMatchObject({ companyCode: 'FLC', productName: '月租', monthAmount: '900' })
  // The dictionary may lack a term.
  expect(plan({ deadlineIndex: 1 })).toMatchObject({ monthAmount: '3,000', deadlineName: '' })
})

it('a place that the offers lack becomes the first', () => {
  // Only the place out of range falls back: the leasing product has one term, so index 4 becomes 0
  // while the company stays at 1.
  expect(walk(tree, { ...first, companyIndex: 1, deadlineIndex: 4 })).toMatchObject({ places: { companyIndex: 1, deadlineIndex: 0 }, figures: { MONTH_AMOUNT: 900 } })
})

it('nothing carries the amounts of another plan', () => {
  expect(plan({ downPaymentIndex: 1 })).toMatchObject({ companyName: '银行', downPaymentRatio: '50', monthAmount: '', deadline: '' })
  expect(new Set(Object.values(plan({}, [])))).toEqual(new Set(['']))
})

it('a choice sets back what hangs below it', () => {
  const places = { companyIndex: 1, schemeIndex: 2, goodIndex: 3, downPaymentIndex: 1, deadlineIndex: 2 }
  // The two places above the product keep their 1 and 2; the down payment and the term return to
  // 0, since they counted entries of the former product.
  expect(choose(places, 'goodIndex', 0)).toEqual({ ...places, goodIndex: 0, downPaymentIndex: 0, deadlineIndex: 0 })
})

it('a plan is for the next form alone, and only for its model; without an institution it is none', () => {
  const record = { ...plan({}), ...first, configModelCode: 'Y9-1', modelIndex: 0, isLoan: 10041001 } as const
  keepPlan(record)
  // Asking for the wrong model uses the record up as well, so the right model finds nothing on the
  // next line.
  expect(takePlan('Y9-2')).toBeUndefined()
  expect(takePlan('Y9-1')).toBeUndefined()
  keepPlan(record)
  expect(takePlan('Y9-1')).toEqual(record)
  keepPlan({ ...record, ...plan({}, []) })
  expect(takePlan('Y9-1')).toBeUndefined()
  keepPlan(record)
  // The last plan is read without being removed, so three reads in a row work. The second fails on
  // the institution and the third on the model.
  expect([lastPlan('Y9-1', 'A'), lastPlan('Y9-1', 'FLC'), lastPlan('Y9-2')]).toEqual([record, undefined, undefined])
})
