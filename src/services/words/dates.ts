import type { Code } from '../records'
import dayjs from 'dayjs'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR
/** China's time before that of Greenwich */
const AHEAD = 8 * HOUR

/**
 * A moment as the servers tell it, to be compared with the present one. They write by China's clock, wherever the phone
 * is; a number counts milliseconds. There is no moment in a missing text: nothing is before or after it.
 */
export function timeOf(written?: Code): number {
  const text = String(written ?? '').trim()
  if (/^\d+$/.test(text))
    return Number(text)
  if (/\dT.*(?:Z|[+-]\d\d:?\d\d)$/.test(text))
    return dayjs(text).valueOf()
  const [year = Number.NaN, month = 1, day = 1, hour = 0, minute = 0, second = 0] = text.match(/\d+/g)?.map(Number) ?? []
  return Date.UTC(year, month - 1, day, hour, minute, second) - AHEAD
}

/** Where a moment's day begins in China */
export const startOfDay = (moment: number) => moment - (moment + AHEAD) % DAY

/** China's date, by which everything is booked and dated. Read it when it is needed: a page may lie open over midnight. */
export const today = () => new Date(Date.now() + AHEAD).toISOString().slice(0, 10)

const units: [seconds: number, name: string][] = [
  [360 * 86400, '年前'],
  [30 * 86400, '月前'],
  [86400, '天前'],
  [3600, '小时前'],
  [60, '分钟前'],
  [1, '秒前'],
]

/** How far away a moment is, in its largest unit. */
export function getDateAgo(date: string | undefined): string {
  if (!date)
    return ''
  const seconds = Math.abs(Date.now() - timeOf(date)) / 1000
  const [size, name] = units.find(([size]) => seconds >= size) ?? [1, '秒前']
  return Math.floor(seconds / size) + name
}

/** When something was written, a moment in seconds: the nearer, the more exactly. In a list an earlier day's time is left out. */
export function getMoment(seconds: number, brief = false): string {
  const moment = dayjs(seconds * 1000)
  const midnight = dayjs().startOf('day')
  const day = [
    [midnight, ''],
    [midnight.subtract(1, 'day'), '[昨天]'],
    [midnight.startOf('year'), 'M月D日'],
  ].find(([begin]) => !moment.isBefore(begin))?.[1] as string ?? 'YYYY年M月D日'
  return moment.format(day ? brief ? day : `${day} HH:mm` : 'HH:mm')
}

/** 0 before the start, 1 under way, 2 over; nothing where nobody has said when. */
export function getState(start?: string, end?: string): 0 | 1 | 2 | undefined {
  const now = Date.now()
  return timeOf(start) > now ? 0 : timeOf(end) <= now ? 2 : start || end ? 1 : undefined
}

/** First and last day of the month, the year, or the week from Monday to Sunday that holds the date. */
export function getDateStartAndEnd(date: string | undefined, unit: 'week' | 'month' | 'year' = 'month') {
  if (!date)
    return null
  const day = dayjs(date)
  const start = unit === 'week' ? day.subtract((day.day() + 6) % 7, 'day') : day.startOf(unit)
  const end = unit === 'week' ? start.add(6, 'day') : day.endOf(unit)
  return { start: start.format('YYYY-MM-DD'), end: end.format('YYYY-MM-DD') }
}

export function getDaysInMonth(month: string): string[] {
  if (!/^\d{4}-\d{1,2}$/.test(month))
    throw new Error('日期格式不正确，应为 YYYY-MM')
  return Array.from({ length: dayjs(`${month}-1`).daysInMonth() }, (_, i) => String(i + 1).padStart(2, '0'))
}

export function getLocalMonth(date: string, mode: 'num' | 'cn' | 'en' = 'cn'): string {
  const day = dayjs(date)
  const written = { num: 'MM', en: 'MMM', cn: '' }[mode]
  return written ? day.locale('en').format(written) : ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二'][day.month()]
}

/** The place of the item with the latest date in a field. */
export function getIndexTime<T extends Record<string, any>>(list: T[], field: keyof T): number {
  const times = list.map(item => timeOf(item[field]))
  return times.indexOf(Math.max(...times))
}

/** The day of a moment in seconds or milliseconds; 0 where there is none. */
export function gettime_(time: number | string | undefined): string | 0 {
  const moment = Number(time) || 0
  return moment && dayjs(String(time).length < 13 ? moment * 1000 : moment).format('YYYY年MM月DD日')
}

/** Hours and minutes of a time in milliseconds: "01 : 30". */
export function getTimeLength(length: number): string {
  return [length / HOUR, length % HOUR / MINUTE].map(part => String(Math.floor(part)).padStart(2, '0')).join(' : ')
}

/** What is left from now until a moment. */
function timeUntil(date: Code) {
  const left = timeOf(date) - Date.now()
  return { days: Math.floor(left / DAY), hours: Math.floor(left % DAY / HOUR), minutes: Math.floor(left % HOUR / MINUTE) }
}

export function calculateTimeDifference(date: Code, mode: 'time'): ReturnType<typeof timeUntil>
export function calculateTimeDifference(date: Code): string
export function calculateTimeDifference(date: Code, mode?: 'time') {
  const { days, hours, minutes } = timeUntil(date)
  if (mode === 'time')
    return { days, hours, minutes }
  return days ? `${days}天${hours}时` : `${hours}小时${minutes}分`
}

export function targetDateStr(date: string): string {
  const { days, hours, minutes } = timeUntil(date)
  return days > 0 ? `${days}天 ${hours}小时` : `${hours}小时 ${minutes}分钟`
}

/** An end with a time of day is cut to its date; "0" and counts of days stay. */
export function processEndTime<T extends { endTime?: string }>(item: T): T {
  const { endTime = '' } = item
  const day = dayjs(endTime)
  return /[T ]\d|\d:\d\d/.test(endTime) && day.isValid() ? { ...item, endTime: day.format('YYYY-MM-DD') } : item
}
