/** What the main back end knows of a payment. */
import type { Bill } from './bills'
import { getPayResultApi } from '../api/payment'
import { orElse } from '../clients/failure'
import { same } from '../words/constant'

export const PAID = '支付成功'
const results = [[97531004, PAID], [97531005, '支付失败']] as const

/** How it has ended; nothing while that is not decided, or nobody answers. */
export async function resultOf({ billType = '', orderNum = '' }: Bill) {
  const code = await orElse(getPayResultApi({ billType, billCode: orderNum }), undefined)
  return results.find(([known]) => same(known, code))?.[1]
}
