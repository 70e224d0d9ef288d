/*
 * Pins down how dates, amounts, contact data and form checks turn into the words that users read.
 * Most cases are tables of an input and the text expected for it, run straight against the
 * helpers. Where the result depends on the present moment, a case either freezes the clock or
 * builds its input from the current time. The dictionary case alone goes through requests, so it
 * needs a session and an answer set up through `answerRequests`.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { answerRequests, ok } from '../../test/uni'
import { queryDictByTypeApi } from '../dictionary'
import * as session from '../session'
import { calculateTimeDifference, getDateAgo, getDateStartAndEnd, getDaysInMonth, getMoment, getState, gettime_, getTimeLength, processEndTime, startOfDay, targetDateStr, timeOf, today } from './dates'
import { wrongFields } from './forms'
import { add, div, format_money, mul, numberFormat, sub } from './numbers'
import { idCard, isEmpty, isInvoiceMail, isMail, isMobile, phoneDesensitization } from './texts'

describe('dates', () => {
  // ISO text carries its zone, so these moments mean the same wherever the tests run.
  const ago = (days: number) => new Date(Date.now() - days * 86400_000).toISOString()
  // A year is told a little early: 362 days already read as one, while 350 still read as eleven
  // months.
  it.each([[400, '1年前'], [362, '1年前'], [350, '11月前'], [3, '3天前'], [0.5, '12小时前']])('%s days ago reads %s', (days, text) => {
    expect(getDateAgo(ago(days))).toBe(text)
  })
  // Weeks run from Monday to Sunday. 3 January 2027 is a Sunday, so it closes the week that began
  // in the old year, and the next day opens a new one.
  it('knows the week that holds a Sunday', () => {
    expect(getDateStartAndEnd('2027-01-03', 'week')).toEqual({ start: '2026-12-28', end: '2027-01-03' })
    expect(getDateStartAndEnd('2027-01-04', 'week')).toEqual({ start: '2027-01-04', end: '2027-01-10' })
  })
  it.each([
    [new Date(2027, 0, 9, 0, 5), '00:05', '00:05'],
    [new Date(2027, 0, 8, 23, 59), '昨天 23:59', '昨天'],
    [new Date(2027, 0, 7, 8, 0), '1月7日 08:00', '1月7日'],
    [new Date(2026, 11, 31, 8, 0), '2026年12月31日 08:00', '2026年12月31日'],
  ])('a message of %s was written %s', (date, whole, brief) => {
    // With the clock at noon on 9 January, the rows fall on today, yesterday, earlier this year
    // and last year.
    vi.useFakeTimers({ now: new Date(2027, 0, 9, 12) })
    // The unary plus gives milliseconds, while `getMoment` takes seconds. The second argument asks
    // for the brief form, which drops the clock time except for today.
    expect([getMoment(+date / 1000), getMoment(+date / 1000, true)]).toEqual([whole, brief])
    vi.useRealTimers()
  })
  it('counts days, states and the time left', () => {
    expect(getDaysInMonth('2028-2')).toHaveLength(29)
    expect(() => getDaysInMonth('2028')).toThrow('日期格式不正确')
    expect(getState('2999-01-01', '2999-02-01')).toBe(0)
    expect(getState('2000-01-01', '2000-02-01')).toBe(2)
    // Without a start there is no state at all; a start in the past without an end counts as
    // running.
    expect([getState(), getState('2000-01-01')]).toEqual([undefined, 1])
    // Seconds are cut off, not rounded: 36,059,999 ms is one millisecond short of 10:01 and still
    // reads 10 : 00.
    expect([5_400_000, 36_059_999].map(getTimeLength)).toEqual(['01 : 30', '10 : 00'])
  })
  it.each(['Asia/Shanghai', 'UTC', 'America/New_York'])('on a phone in %s, what the server writes is China\'s time', (place) => {
    vi.stubEnv('TZ', place)
    const noon = Date.parse('2027-03-14T12:00:00+08:00')
    // That is 00:30 in China on 14 March, while UTC and New York still have the 13th. A helper
    // that used the phone's own day would answer with the wrong date.
    vi.useFakeTimers({ now: noon - 11.5 * 3600_000 })
    // Text without a zone is read as China's time. A zone that is written wins: 04:00 in UTC is
    // the same noon.
    expect(['2027-03-14 12:00:00', '2027-03-14T12:00', '2027/3/14 12:00:00.0', '2027-03-14T04:00:00Z', '2027-03-14T04:00:00.000+0000', noon, String(noon)].map(timeOf)).toEqual(Array.from({ length: 7 }, () => noon))
    expect(['', undefined, 'soon'].map(timeOf)).toEqual(Array.from({ length: 3 }, () => Number.NaN))
    expect([today(), startOfDay(noon), timeOf('2027-03-14')]).toEqual(['2027-03-14', noon - 12 * 3600_000, noon - 12 * 3600_000])
    // At 00:30 a start at 00:31 is still to come, and a span from 00:29 to 00:31 is running.
    expect([getState('2027-03-14 00:31:00', '2027-03-15'), getState('2027-03-14 00:29:00', '2027-03-14 00:31:00'), getDateAgo('2027-03-14 00:00:00')]).toEqual([0, 1, '30分钟前'])
    vi.useRealTimers()
    vi.unstubAllEnvs()
  })
  it('reads moments in seconds and in milliseconds', () => {
    const noon = new Date(2024, 2, 5, 12).getTime()
    // Empty and zero moments give the number 0, not a text.
    expect([noon, String(noon / 1000), '', 0].map(gettime_)).toEqual(['2024年03月05日', '2024年03月05日', 0, 0])
  })
  // The extra half minute absorbs the time that passes between building the date and reading it,
  // so 90.5 minutes still give 30 full ones. From one day on, minutes are left out.
  it.each([
    [90.5, '1小时30分', '1小时 30分钟'],
    [2 * 1440 + 180.5, '2天3时', '2天 3小时'],
    [0.5, '0小时0分', '0小时 0分钟'],
  ])('%d minutes from now', (minutes, short, long) => {
    const date = new Date(Date.now() + minutes * 60_000).toISOString()
    expect([calculateTimeDifference(date), targetDateStr(date)]).toEqual([short, long])
  })
  // A clock time is cut off only behind a real date; other text stays as it is.
  it.each([['2024-05-01 18:00:00', '2024-05-01'], ['2024-05-01', '2024-05-01'], ['0', '0'], ['12', '12'], ['明天 8点', '明天 8点']])('an end at %s reads %s', (endTime, read) => {
    expect(processEndTime({ endTime })).toEqual({ endTime: read })
  })
})

describe('numbers', () => {
  // Digits are dropped, not rounded: 19,999 is 1.9万, and 1,284,300 loses its decimals altogether.
  it.each([[0, '0'], [undefined, '0'], ['9999', '9999'], [10_000, '1万'], [19_999, '1.9万'], [1_284_300, '128万']])('%s is written %s', (count, text) => {
    expect(numberFormat(count)).toBe(text)
  })
  // Cents beyond two are cut, so 1000.456 ends in .45. Negative and undefined amounts read 0.00,
  // but empty or malformed text reads 0.
  it.each([[-5, '0.00'], ['', '0'], ['1.2.3', '0'], [1000, '1,000'], [1000.456, '1,000.45'], ['12.5', '12.5'], ['0.00', '0.00'], [0, '0'], [undefined, '0.00'], [1234567, '1,234,567']])('money %s reads %s', (value, text) => {
    expect(format_money(value)).toBe(text)
  })
  it('stay exact', () => {
    // Plain floating point gives 0.30000000000000004 for the first sum. The third argument is the
    // number of decimals, and halves go up: 1.005 + 1 is 2.005 and becomes 2.01.
    expect([add(0.1, 0.2), sub(0.3, 0.1), mul(0.07, 100), div(0.3, 0.1), div(0.57, 1), add(1.005, 1, 2), div(201, 200, 2), add(0.335, 0.67, 2), add(4_000_000.1, 0.2)]).toEqual([0.3, 0.2, 7, 3, 0.57, 2.01, 1.01, 1.01, 4_000_000.3])
  })
})

describe('dictionaries', () => {
  beforeEach(() => {
    session.setUserToken('t')
    session.setTokenExpireTime(Date.now() + 86400_000)
  })
  it('are fetched once, and again after an empty answer', async () => {
    // The first request gets an empty list, the second the entries. A third would find the queue
    // used up, so the last expectation holds only if that call is served from what was kept.
    const answers = [[], [{ 10041002: '否', 10041001: '是' }]]
    answerRequests(() => ok(answers.shift()))
    expect(await queryDictByTypeApi(1004)).toEqual([])
    // Number and text name the same dictionary. JavaScript lists integer-like keys in ascending
    // order, so 10041001 comes first although it is written second.
    expect(await queryDictByTypeApi('1004')).toEqual([{ code: '10041001', value: '是' }, { code: '10041002', value: '否' }])
    expect(await queryDictByTypeApi(1004)).toHaveLength(2)
  })
})

// The final X has to be a capital, the month has to exist (the third row has month 13), and 19
// digits are too many.
it.each([['11010119900307123X', true], ['11010119900307123x', false], ['110101199013071234', false], ['1101011990030712345', false]])('%s as an identity number: %s', (text, valid) => {
  expect(idCard(text)).toBe(valid)
})

it('mobile numbers are checked and covered', () => {
  expect([isMobile('13800138000'), isMobile('12800138000'), isMobile('138001380001')]).toEqual([true, false, false])
  expect(phoneDesensitization('13800138000')).toBe('138****8000')
})

describe('forms', () => {
  it.each([['lin+quro@mail.example.cn', true], ['lin@localhost', false], ['lin@@mail.cn', false], ['林@mail.cn', false]])('take %s for a mail address: %s', (text, valid) => {
    expect(isMail(text)).toBe(valid)
  })
  it('know what is empty', () => {
    expect(['', '  ', null, undefined].map(isEmpty)).toEqual([true, true, true, true])
    // Zero is a value that somebody entered, so it is not empty.
    expect([0, '0', ' a '].map(isEmpty)).toEqual([false, false, false])
  })
  it.each([
    [{ name: '', mobile: '' }, '请输入姓名'],
    [{ name: '林', mobile: '12345678901' }, '请输入手机号'],
    [{ name: '林', mobile: '13800138000' }, undefined],
    [{ name: ' ', mobile: '' }, '请输入姓名'],
    [{ name: '林 ', mobile: ' 13800138000 ' }, undefined],
  ])('%o say only what is missing first: %s', (form, message) => {
    // Wrong fields come in the order of the rules, so the first one supplies the message. Spaces
    // around a value do not count, neither for a name nor for a number.
    expect(wrongFields(form, [{ key: 'name', message: '请输入姓名' }, { key: 'mobile', message: '请输入手机号', type: 'mobile' }])[0]?.message).toBe(message)
  })
  // An unticked box counts as missing, although `false` is a value; 0 passes.
  it.each([[false, 1], [undefined, 1], [true, 0], [0, 0]])('an agreement of %s lacks %i', (agreed, lacks) => {
    expect(wrongFields({ agreed }, [{ key: 'agreed', message: '请先阅读并同意协议' }])).toHaveLength(lacks)
  })
})

it.each([['a.b-c_1@mail.quro.cn', true], ['a@b.co', true], ['a@b', false], ['a@b.museums', false], ['a b@c.cn', false], ['', false]])('an invoice goes to "%s": %s', (mail, good) => {
  expect(isInvoiceMail(mail)).toBe(good)
})
