/*
 * Checks the wording of the report's pages for full, partial and empty records, and how a date is
 * spaced. Each record goes through `linesOf`, and its pieces are joined to plain text, so delays
 * and emphasis are not looked at.
 */
import type { AnnualReportRecord } from '@/services/api/year'
import { expect, it } from 'vitest'
import { linesOf, pages, spacedDate } from './lines'

/** A line that is always the same */
const other = /./
/**
 * The array starts with page 2, hence the offset: page 7 is `pages[5]`, the one about clubs.
 */
const said = (number: number, record: AnnualReportRecord) => linesOf(pages[number - 2], record).map(({ pieces }) => pieces.map(({ text }) => text).join(''))

// Each row holds a title, the page number, the record and the lines expected of it. Numbers that
// are absent read as 0, while a line given as `false` vanishes.
it.each<[string, number, AnnualReportRecord, (string | RegExp)[]]>([
  ['the nickname stays where nothing else is known', 2, { userInfo: { nickName: '林深', registerDays: 0 } }, ['Hi，林深', other, other, other, other]],
  ['tasks alone still tell of the logins', 3, { userInfo: { dailyTasksCount: 6 } }, ['2025年，你登录了0次APP', '完成打卡任务6次', other]],
  ['no tasks, no line of them', 3, { userInfo: { loginCount: 8, dailyTasksCount: 0 } }, ['2025年，你登录了8次APP', other]],
  ['reads without a title', 4, { roadbook: { readCount: 12 } }, [/写下0篇/, '爆款作品《》', '收获12次目光驻足', other, other]],
  ['a rate alone', 5, { article: { surpassingRate: 88 } }, [other, /分享0篇/, other, other, '助你超越了88%的探享家']],
  ['clubs and routes', 7, { club: { joinedCount: 3, offRoadRoute: 2 } }, ['3个Quro俱乐部集结', '2条越野线路打卡', other, other]],
  ['clubs alone', 7, { club: { joinedCount: 3, offRoadRoute: 0 } }, ['您加入3个Quro俱乐部', other, other, other]],
  ['routes alone', 7, { club: { offRoadRoute: 2 } }, ['2025 年，解锁 2条越野线路', other, other, other]],
  ['neither', 7, {}, [/^“/, other, other, other]],
  [
    'many kinds of medals',
    10,
    { medal: { totalCount: 9, list: ['山', '河', '沙', '雪', '林'].map((medalName, i) => ({ medalName, medalCount: i + 1 })) } },
    ['2025年，你收获了9枚探享勋章', '1 枚山', '2 枚河', '3 枚沙', '4 枚雪', '5 枚林', /^每一枚/],
  ],
])('%s', (_, page, record, lines) => {
  // Strings have to match whole, patterns only in part. The number of lines counts as well, so one
  // too many or too few fails even where `other` stands.
  expect(said(page, record)).toEqual(lines.map(line => typeof line === 'string' ? line : expect.stringMatching(line)))
})

// Only the form with 年, 月 and 日 is rewritten, and `Number` turns '04' into 4; other text comes
// back unchanged.
it.each([['2023年04月09日', '2023 年 4 月 9 日'], ['2023-04-09', '2023-04-09'], ['', '']])('the date "%s" reads "%s"', (text, read) => {
  expect(spacedDate(text)).toBe(read)
})
