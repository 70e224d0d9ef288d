/** What the records of a vehicle's rights mean. */
import type { LabelOf } from '@/composables/use-labels'
import type { RightKey, RightsCodeItem, RightsDetail, RightsRecord } from '@/services/api/rights'
import type { DictEntry } from '@/services/dictionary'
import type { Code } from '@/services/records'
import dayjs from 'dayjs'
import { isYes, same } from '@/services/words/constant'

const COUNTED = 97911001
const PERIODIC = 97911003
/** What it brings takes some lines to say. */
const EXPLAINED = 97911004

/** Unit by unit, or all with one code; of the last kind there is no end. */
const [BY_UNIT, BY_CODE, ENDLESS] = [98001001, 98001002, 98001003]

const USABLE = 97991001
const USED = 97991002
const ENDED = 97991004
const BOOKED = 97991005

/** A code to be copied and used at a counter */
const COUNTER = 97951004

/** Dictionaries that the rights' codes are in */
export const UNITS = 9792
export const PERIODS = 9793
export const STATES = 9799

export const isCounted = ({ serviceType }: RightsRecord) => same(serviceType, COUNTED)
export const isExplained = ({ serviceType }: RightsRecord) => same(serviceType, EXPLAINED)

/** By its two ids, never by their joined text, in which 7 and 89 are 78 and 9. */
export const isRight = (a: RightKey, b: RightKey) => same(a.productId, b.productId) && same(a.userRightsDetailId, b.userRightsDetailId)

/** A tab for each type of which the vehicle has rights */
export function tabsOf(types: DictEntry[], rights: RightsRecord[]) {
  return types
    .filter(({ code }) => rights.some(({ rightsType }) => same(rightsType, code)))
    .map(({ code, value }) => ({ key: code, label: value }))
}

export interface Amount {
  /** How much of the ring is filled, in percent; without it there is no ring. */
  rate?: number
  text: string
  /** Around the text, in a ring */
  title?: string
  total?: string
}

/** What is left of a right, or what comes with each period; nothing for one without an amount. */
export function amountOf({ serviceType, useDefine, productNum, usedCount, productUnit, flowFrequency }: RightsRecord, label: LabelOf): Amount | undefined {
  if (same(serviceType, PERIODIC))
    return { rate: 100, text: `${productNum ?? ''}${label(UNITS, productUnit)}/${label(PERIODS, flowFrequency)}` }
  if (!same(serviceType, COUNTED))
    return
  if (same(useDefine, ENDLESS))
    return { text: '权益数量≥1' }
  const total = Number(productNum ?? 0)
  const left = total - Number(usedCount ?? 0)
  return { rate: total ? left / total * 100 : 0, title: '剩余数量', text: String(left), total: `总数${total}` }
}

/** A description may hold a number to be called, between two "##". */
export function callIn(text?: string) {
  const whole = text ?? ''
  const [mark, number = ''] = /##(\S+)##/.exec(whole) ?? []
  const [before, after = ''] = mark ? whole.split(mark) : [whole]
  return { before, number, after }
}

/** How near the end of the claim is */
export function urgencyOf(days: Code | undefined) {
  const left = Number(days ?? 7)
  return left < 0 ? '已失效' : left === 0 ? '今晚失效' : left < 7 ? '即将失效' : ''
}

export const claimEnd = ({ earnTime, receivePeriod }: RightsCodeItem) => earnTime ? dayjs(earnTime).add(Number(receivePeriod ?? 0), 'day').format('YYYY-MM-D') : ''

/** Of a shop, from 1 to 5; 0 where nobody has rated it */
export function starsOf(level: Code | undefined) {
  const stars = Number(level ?? 0) - 97981000
  return stars >= 1 && stars <= 5 ? stars : 0
}

export const inFours = (code: string) => code.replace(/.{4}/g, '$& ')

/** The link to a partner, who learns from it who comes and with which code. */
export function partnerLink(url: string, oneId: string, verifyCode?: string) {
  return `${url}${url.includes('?') ? '&' : '?'}oneId=${encodeURIComponent(oneId)}${verifyCode === undefined ? '' : `&verifycode=${verifyCode}`}`
}

export const firstUsable = (codes: RightsCodeItem[]) => codes.find(({ writeOffStatus }) => same(writeOffStatus, USABLE))
/** With which the whole right is used */
export const codeOf = ({ productId }: RightsDetail, codes: RightsCodeItem[]) => codes.filter(item => same(item.productId, productId)).pop()?.verifyCode ?? ''

export type Action = '领取' | '去使用' | '去预约' | '预约详情' | '使用明细'

/** What can be done with a right now */
export function actionsOf(detail: RightsDetail, codes: RightsCodeItem[]): Action[] {
  const claimed = codes.every(({ verifyCode }) => verifyCode)
  const counted = isCounted(detail)
  const usable = codes.some(({ writeOffStatus }) => [USABLE, BOOKED].some(state => same(writeOffStatus, state)))
  const byCode = [BY_CODE, ENDLESS].some(kind => same(detail.useDefine, kind))
  const when: Record<Action, boolean> = {
    领取: !claimed,
    去使用: claimed && codes.length > 0 && counted && byCode && !isYes(detail.isExternal),
    去预约: claimed && counted && usable && !same(codes[0].productType, COUNTER),
    预约详情: Boolean(detail.reserveInfoUrl),
    使用明细: counted && claimed,
  }
  return (Object.keys(when) as Action[]).filter(action => when[action])
}

export const hasEnded = ({ writeOffStatus }: RightsDetail) => same(writeOffStatus, ENDED)
export const isByUnit = (detail: RightsDetail) => isCounted(detail) && same(detail.useDefine, BY_UNIT)

/** What a tap on a unit does: books it at the partner, shows its code to be copied or to be scanned. */
export function wayOf({ writeOffStatus, verifyCode, productType }: RightsCodeItem, { isExternal }: RightsDetail): 'partner' | 'copy' | 'scan' | undefined {
  const usable = same(writeOffStatus, USABLE)
  if (usable && isYes(isExternal))
    return 'partner'
  if (!verifyCode)
    return
  return same(productType, COUNTER) ? 'copy' : usable ? 'scan' : undefined
}

/** How a unit stands, and how that is shown */
export function stateOf({ writeOffStatus, verifyCode }: RightsCodeItem, label: LabelOf) {
  return {
    text: same(writeOffStatus, USABLE) ? '去使用' : label(STATES, writeOffStatus),
    strong: [USABLE, BOOKED].some(state => same(writeOffStatus, state)),
    arrow: !same(writeOffStatus, USED),
    color: verifyCode ? '#487f70' : '#a7a7a7',
  }
}
