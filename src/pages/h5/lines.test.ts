import type { AnnualReportRecord } from '@/services/api/year'
import { expect, it } from 'vitest'
import { linesOf, pages, spacedDate } from './lines'

const said = (number: number, record: AnnualReportRecord) => linesOf(pages[number - 2], record).map(({ pieces, delay }) => `${delay} ${pieces.map(({ text }) => text).join('')}`)

it.each<[string, number, AnnualReportRecord, (string | RegExp)[]]>([
  ['the nickname stays where nothing else is known', 2, { userInfo: { nickName: '林深', registerDays: 0 } }, ['0.1 Hi，林深', /^0.3/, /^0.5/, /^0.7/, /^0.9/]],
  ['tasks alone still tell of the logins', 3, { userInfo: { dailyTasksCount: 6 } }, ['0.1 2025年，你登录了0次APP', '0.3 完成打卡任务6次', /^0.5/]],
  ['no tasks, no line of them', 3, { userInfo: { loginCount: 8, dailyTasksCount: 0 } }, ['0.1 2025年，你登录了8次APP', /^0.5/]],
  ['reads without a title', 4, { roadbook: { readCount: 12 } }, [/写下0篇/, '0.3 爆款作品《》', '0.5 收获12次目光驻足', /^0.7/, /^0.9/]],
  ['a rate alone', 5, { article: { surpassingRate: 88 } }, [/^0.1/, /分享0篇/, /^0.5/, /^0.7/, '0.9 助你超越了88%的探享家']],
  ['clubs and routes', 7, { club: { joinedCount: 3, offRoadRoute: 2 } }, ['0.1 3个Quro俱乐部集结', '0.3 2条越野线路打卡', /^0.5/, /^0.7/]],
  ['clubs alone', 7, { club: { joinedCount: 3, offRoadRoute: 0 } }, ['0.1 您加入3个Quro俱乐部', /^0.3/, /^0.5/, /^0.7/]],
  ['routes alone', 7, { club: { offRoadRoute: 2 } }, ['0.1 2025 年，解锁 2条越野线路', /^0.3/, /^0.5/, /^0.7/]],
  ['neither', 7, {}, [/^0.1 “/, /^0.3/, /^0.5/, /^0.7/]],
  [
    'many kinds of medals end together',
    10,
    { medal: { totalCount: 9, list: ['山', '河', '沙', '雪', '林'].map((medalName, i) => ({ medalName, medalCount: i + 1 })) } },
    ['0.1 2025年，你收获了9枚探享勋章', '0.3 1 枚山', '0.5 2 枚河', '0.7 3 枚沙', '0.9 4 枚雪', '0.9 5 枚林', /^0.9 每一枚/],
  ],
])('%s', (_, page, record, lines) => {
  expect(said(page, record)).toEqual(lines.map(line => typeof line === 'string' ? line : expect.stringMatching(line)))
})

it.each([['2023年04月09日', '2023 年 4 月 9 日'], ['2023-04-09', '2023-04-09'], ['', '']])('the date "%s" reads "%s"', (text, read) => {
  expect(spacedDate(text)).toBe(read)
})
