/** The way of a vehicle into the user's account, from a photo to the filled form. */
import type { BindCheckResult } from '@/services/api/vehicles'
import { isNil, omitBy } from 'es-toolkit'
import { vehicleBindingNEWVIN, vinDetailApi } from '@/services/api/vehicles'
import { needed } from '@/services/clients/failure'
import { goBack, open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { say } from '@/services/notices/messages'
import { same } from '@/services/words/constant'

/** What is known while the owner is asked for his code. In memory only: whoever gives up leaves no papers behind. */
interface Pending {
  vin: string
  record: BindCheckResult
  notice: string
}
let pending: Pending | undefined

/** Whether the vehicle may be bound, and what is known of it. The server answers each proof at its own address. */
export const precheck = (vin: string, way: 'vin' | 'license') => needed((way === 'vin' ? vinDetailApi : vehicleBindingNEWVIN)({ vin }))

/** What an answer leaves open takes nothing away from what is known. */
const told = (answer: BindCheckResult | null): BindCheckResult => omitBy(answer ?? {}, isNil)

/**
 * Asks for a vehicle and goes the way that the answer demands: a word about the limit, the owner's code,
 * or nothing more to prove; only then there is a record to fill the form with.
 */
export async function examine(vin: string, licence?: BindCheckResult, { replace = false } = {}): Promise<BindCheckResult | undefined> {
  const check = await withLoading(precheck(vin, licence ? 'license' : 'vin'))
  if (same(check.maxBindFlag, 1)) {
    await say(check.maxBindMessage, { confirm: '我知道了' })
    if (replace)
      goBack()
    return
  }
  const notice = (same(check.certifyType, 1) && check.certifyTypeMessage) || ''
  const record = { ...licence, vin, ...told(check), certifyTypeMessage: notice || undefined, ...(licence ? { identifiedVin: licence.vin } : {}) }
  if (!same(check.flag, 1))
    return record
  pending = { vin, record: licence ? record : {}, notice }
  open('/pages/quro/verify-mobile', { vin, from: licence && 'license' }, { replace })
}

/** The form's beginning once the owner has agreed: his data over what the licence said. */
export function agreed(vin: string, answer: BindCheckResult | null): BindCheckResult {
  const { record, notice } = pending?.vin === vin ? pending : { record: {}, notice: '' }
  return { ...record, ...told(answer), vin, certifyTypeMessage: notice || undefined }
}

export function confirmBinding(record: BindCheckResult) {
  open('/pagesCar/bind/confirm', { vin: record.vin, from: 'add', dataInfo: record })
}

/** From a proof to the next page, whichever that is. */
export async function proceed(vin: string, licence?: BindCheckResult) {
  const record = await examine(vin, licence)
  if (record)
    confirmBinding(record)
}

export function endBinding() {
  pending = undefined
}
