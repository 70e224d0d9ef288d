/** Loans and leases: what the institutions offer for a model, and what it costs. */
import type { FinanceChoice } from '@/services/api/financing'
import { main, Refusal } from '../../server'
import { modelById, modelOf } from './configurator'

/**
 * rate is a yearly percentage and balance is the percentage of the vehicle price left to the end
 * of the term. A balance of 0 marks an ordinary loan and switches the remark and the earnest money
 * in termOf.
 */
interface Institution { companyName: string, companyCode: string, schemes: [name: string, products: string[]][], rate: number, balance: number }

const institutions: Institution[] = [
  { companyName: '山野汽车金融', companyCode: 'SYF', schemes: [['标准贷', ['等额本息', '首年低月供']], ['贴息贷', ['两年零息']]], rate: 4.99, balance: 0 },
  { companyName: '远途融资租赁', companyCode: 'FLC', schemes: [['尾款租', ['低月租尾款方案']]], rate: 6.5, balance: 25 },
]
/**
 * The order counts: the product without interest takes the first two rows, so a new short term put
 * in front would change what it offers.
 */
const terms: [code: number, months: number][] = [[17451001, 12], [17451002, 24], [17451003, 36], [17451005, 60]]
const downPayments = [20, 30, 50]

/**
 * Interest is flat: it is charged on the whole first loan for the full term, not on what is still
 * owed. At a price of 200000, 20 down, 36 months and 4.99, the loan is 160000, the interest 23952
 * and the month (160000 + 23952) / 36, about 5109.78.
 */
function termOf(price: number, down: number, [installmentsNumber, months]: typeof terms[number], rate: number, balance: number): FinanceChoice {
  const loan = price * (100 - down) / 100
  const interest = loan * rate / 100 * months / 12
  // Taken from the price, not from the loan: at 200000 and 25 this is 50000, which the monthly
  // amounts leave out.
  const rest = price * balance / 100
  return {
    installmentsNumber,
    children: [{
      VEHICLE_PRICE: price,
      DOWN_AMOUNT: price * down / 100,
      MONTH_AMOUNT: (loan + interest - rest) / months,
      ANNUALIZED_RATE: rate,
      LOAN_AMOUNT: loan,
      RATE_AMOUNT: interest,
      REMARK: balance ? '到期支付尾款后车辆归您所有，也可按约定价格退还。' : '提前还款不收取违约金。',
      BALANCE_RATIO: balance,
      BALANCE_AMOUNT: rest,
      EARNEST_MONEY: balance ? 5000 : 0,
    }],
  }
}

/** The limited models are sold for their price alone. */
main.get('/sales/financialSchemeInfoPage/getFinancialSchemeDictNew', ({ query: { cityCode, configId } }): FinanceChoice[] => {
  if (!cityCode)
    throw new Refusal(500, '请选择城市')
  const { basePrice, configModelCode } = modelById(configId)
  if (configModelCode.endsWith('-3'))
    return []
  // Scheme codes come from the position, SYF-1 and SYF-2 for instance, so reordering schemes
  // renumbers them. The product without interest is recognised by its exact name, which must stay
  // the same here and in institutions.
  return institutions.map(({ companyName, companyCode, schemes, rate, balance }) => ({
    companyName,
    companyCode,
    children: schemes.map(([schemeName, products], i) => ({
      schemeName,
      schemeCode: `${companyCode}-${i + 1}`,
      children: products.map(productName => ({
        productName,
        children: downPayments.map(down => ({
          downPayments: down,
          children: (productName === '两年零息' ? terms.slice(0, 2) : terms).map(term => termOf(basePrice, down, term, productName === '两年零息' ? 0 : rate, balance)),
        })),
      })),
    })),
  }))
})

main.get('/zvk/MaterialConfig/v1/getCustomizedDepositAmount/{code}', ({ params }) => {
  // The default steps in for an undefined amount; a deposit of 0 would be kept.
  const { largeDepositAmount = 5000 } = modelOf(params.code)
  return { largeDepositAmount, customizedDepositAmount: largeDepositAmount, flcAmount: 8000 }
})
