/** Times in words, and the half hours of a day that can be booked. */

/** Seconds, or milliseconds from thirteen digits on */
type Time = number | string
/**
 * Both ends are in milliseconds, unlike `Time`, and are compared without conversion.
 */
interface Period { startTime: number, endTime: number }

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR
const HALF = 30 * MINUTE

const two = (value: number) => String(value).padStart(2, '0')
/**
 * The number of digits decides: 1715493600 has ten and is multiplied. Milliseconds from before
 * September 2001 have fewer than thirteen and would be taken for seconds.
 */
const toMs = (time: Time) => String(time).length < 13 ? Number(time) * SECOND : Number(time)
/**
 * The Date constructor carries overflowing days into the next or previous month, so callers can
 * add or subtract days freely.
 */
const midnight = (date = new Date(), days = 0) => new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime()
/** A day of a month counted from this one */
const dayOfMonth = (day: number, months = 0) => new Date(new Date().getFullYear(), new Date().getMonth() + months, day).getTime()
/** Dates without a time would be read as those of Greenwich. */
const local = (text: string) => new Date(text.replace(/-/g, '/'))

const parts: Record<string, (date: Date) => string | number> = {
  Y: date => date.getFullYear(),
  M: date => date.getMonth() + 1,
  Mon: date => date.getMonth() + 1,
  MM: date => two(date.getMonth() + 1),
  D: date => date.getDate(),
  DD: date => two(date.getDate()),
  h: date => date.getHours(),
  tt: date => date.getHours(),
  hh: date => two(date.getHours()),
  // Hours above 12 lose twelve: 14 reads 2, while 12 stays.
  t: date => date.getHours() > 12 ? date.getHours() - 12 : date.getHours(),
  A: date => date.getHours() > 12 ? '下午' : '上午',
  i: date => date.getMinutes(),
  ii: date => two(date.getMinutes()),
  s: date => date.getSeconds(),
  ss: date => two(date.getSeconds()),
}

/**
 * An unknown name stays in the text with its braces. `??` and not `||` keeps a zero, such as the
 * hour at midnight.
 */
const dateFormat = (date: Date, format: string) => format.replace(/\{(\w+)\}/g, (token, name: string) => String(parts[name]?.(date) ?? token))

/** How near a time is decides how much of it is told. */
function relative(clock: string, today = clock) {
  // `format` replaces the wording for today and yesterday only; later and older times keep their
  // own.
  return (time?: Time, format?: string): string | 0 => {
    if (!Number(time))
      return 0
    const moment = toMs(time!)
    const told = (text: string) => dateFormat(new Date(moment), text)
    // The checks run from the future back to the past, and each relies on the ones before it
    // having returned.
    if (moment >= midnight(undefined, 1))
      return told(moment < midnight(undefined, 2) ? `明天${clock}` : `{Y}-{MM}-{DD} ${clock}`)
    if (moment > midnight())
      return told(format ?? today)
    const day = `{Mon}月{DD}日 ${clock}`
    if (moment > midnight(undefined, -1))
      return told(format ?? day)
    // The six days are counted from this very moment, not from midnight: at 15:00 on the 12th the
    // border is 15:00 on the 6th.
    return told(Date.now() - moment < 6 * DAY ? day : `{Y}-{MM}-{DD} ${clock}`)
  }
}

const gettime = relative('{A} {t}:{ii}')

function getTimeLength(duration: number, fill0?: boolean): string {
  // 100,000 seconds are almost 28 hours; from there on a length is taken as milliseconds.
  const seconds = duration < 100_000 ? duration : duration / SECOND
  const hours = Math.floor(seconds / 3600)
  const minutes = Math.floor(seconds % 3600 / 60)
  if (!hours && !minutes)
    return fill0 ? '00' : '0'
  // Minutes of zero are reached only with full hours, and then read 00: 3600 gives 1小时00分钟.
  return `${hours ? `${hours}小时` : fill0 ? '00:' : ''}${minutes || '00'}分钟`
}

/** The month's days from 1, from 11 and from 21 on; -1 means those before. */
function getTimeCycle(step = 0): Period {
  // Day 31 would give a fourth cycle, (31 - 1) / 10 = 3, so it is held at the third.
  const current = Math.min(2, Math.floor((new Date().getDate() - 1) / 10)) + step
  // One step back from the first cycle leads to the third of the month before.
  const [cycle, month] = current < 0 ? [2, -1] : [current, 0]
  // Day 0 of a month is the last day of the one before, which spares knowing how long the month
  // is.
  return { startTime: dayOfMonth(cycle * 10 + 1, month), endTime: cycle === 2 ? dayOfMonth(0, month + 1) : dayOfMonth(cycle * 10 + 11, month) }
}

function getHalfHour(time: number): number {
  const date = new Date(time)
  // Only hour and minute are taken over, onto today. Minutes up to 30 give the half hour, later
  // ones the next full hour: 10:00 becomes 10:30, and 10:31 becomes 11:00.
  return midnight() + date.getHours() * HOUR + (date.getMinutes() > 30 ? HOUR : HALF)
}

function sumAge(since: string): string {
  const age = Date.now() - local(since).getTime()
  return `${Math.floor(age / DAY)}天 ${Math.floor(age % DAY / HOUR)}小时 `
}

function getAgeByBirthday(birthday: string): number {
  const [born, now] = [local(birthday), new Date()]
  // Negative while this year's birthday is still to come. The days count only when the months are
  // equal, because only then is the first difference 0.
  const ahead = now.getMonth() - born.getMonth() || now.getDate() - born.getDate()
  return now.getFullYear() - born.getFullYear() - (ahead < 0 ? 1 : 0)
}

/**
 * The first sign stands at the end again, since it spans the turn of the year; December can then
 * reach index 12.
 */
const signs = ['摩羯', '水瓶', '双鱼', '白羊', '金牛', '双子', '巨蟹', '狮子', '处女', '天秤', '天蝎', '射手', '摩羯']
/**
 * The day of each month on which the next sign begins: 21 December is below 22 and stays at index
 * 11, the 22nd moves on to 12.
 */
const changes = [20, 19, 21, 21, 22, 23, 23, 23, 23, 22, 22, 22]
const getHoroscope = (date: Date) => `${signs[date.getMonth() + (date.getDate() < changes[date.getMonth()] ? 0 : 1)]}座`

interface Booking { id: number | string, startTime: number }

/** Today's half hours that can still be booked. */
function getMinDateTime(work: Period[], booked: Booking[]) {
  // A shift that reaches beyond today at either end is left out.
  const today = work.filter(({ startTime, endTime }) => startTime >= midnight() && endTime <= midnight() + DAY)
  // 49 entries, because the midnight at the day's end is one too.
  return Array.from({ length: 49 }, (_, index) => {
    const start = midnight() + index * HALF
    // A booking takes the half hour that it starts in: 16:40 belongs to 16:30.
    const booking = booked.find(({ startTime }) => Math.floor((startTime - midnight()) / HALF) === index)
    // The day is open from the earliest start to the latest end. `every` is true for an empty
    // list, so without a shift today nothing is offered.
    const closed = today.every(({ startTime }) => startTime > start) || today.every(({ endTime }) => endTime < start)
    return { start, entry: { disable: closed || Boolean(booking), id: booking?.id, cancelOldCheck: false, i: index + 1, str: `${two(Math.floor(index / 2))}:${index % 2 ? '30' : '00'}` } }
  }).filter(({ start, entry }) => !entry.disable && start > Date.now() + HALF).map(({ entry }) => entry)
}

/**
 * `index` counts from 1 for 00:00, as `i` does in the entries above; 33 is 16:00.
 */
interface Slot { index: number, oldChecked?: boolean, nowChecked?: boolean, className?: string }

/** Marks each half hour of a day as closed, chosen before, chosen now, or free. */
function getWorkerTodayTimeLength(slots: Slot[], busy: Period[] = [], work?: Period[]): Slot[] {
  return slots.map((slot) => {
    const start = midnight() + (slot.index - 1) * HALF
    // Both ends belong to the period, so one that ends at 17:00 also covers the slot starting
    // then.
    const holds = ({ startTime, endTime }: Period) => startTime <= start && start <= endTime
    // Without working times, or with an empty list, no slot is closed for lying outside them.
    const closed = start < Date.now() + HALF || busy.some(holds) || (work?.length && !work.some(holds))
    // The class is written into the caller's own slots. Closed wins over chosen, and an earlier
    // choice over a new one.
    return Object.assign(slot, { className: closed ? 'disable' : slot.oldChecked ? 'oldCheck' : slot.nowChecked ? 'checked' : '' })
  })
}

export default {
  dateFormat,
  parseNumber: (value: number) => value < 10 ? `0${value}` : value,
  // Takes milliseconds only, also as text; seconds are not recognised here.
  timeFormat: (time?: Time, onlyDate?: boolean) => Number(time) ? dateFormat(new Date(Number(time)), onlyDate ? '{Y}-{MM}-{DD} ' : '{Y}-{MM}-{DD} {hh}:{ii}:{ss}') : '',
  gettime,
  gettime24: relative('{tt}:{ii}', ' {tt}:{ii}'),
  // 51,840 seconds are 14.4 hours, before or after now; beyond that the year is told too.
  gettime_: (time?: Time) => Number(time) ? dateFormat(new Date(toMs(time!)), Math.abs(Date.now() - toMs(time!)) < 51_840 * SECOND ? '{Mon}月{DD}日' : '{Y}-{MM}-{DD}') : 0,
  /** Only after a pause of five minutes is the time told again. */
  getChatTime: (time: Time, before: Time) => toMs(time) - toMs(before) > 5 * MINUTE ? gettime(time) : undefined,
  getTimeH_M_S: (time: number) => `${new Date(time).getHours()}:${new Date(time).getMinutes() || '00'}`,
  getTimeLength,
  getMonthStartToEnd: (): Period => ({ startTime: dayOfMonth(1), endTime: Date.now() }),
  // `getDay` is 0 on Sundays, which therefore go back six days; Mondays go back none.
  getWeekFirstDay: (time = Date.now()) => midnight(new Date(time), -(new Date(time).getDay() + 6) % 7),
  getTimeCycle,
  getHalfHour,
  sumAge,
  getAgeByBirthday,
  getHoroscope,
  getMinDateTime,
  getWorkerTodayTimeLength,
}
