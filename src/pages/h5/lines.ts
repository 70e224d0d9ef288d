/** What the ten pages of the report say. */
import type { AnnualReportRecord } from '@/services/api/year'

/** A piece of a line, set off where it tells something of the user. */
export interface Piece { text: string, strong?: boolean, words?: boolean }

export interface ShownLine {
  pieces: Piece[]
  /** Seconds after the page has come */
  delay: number
  /** Apart from the lines above it */
  low?: boolean
}

/** In its pieces, and with a time of its own where it does not simply follow the one before. */
type Line = string | (string | Piece)[] | ShownLine

interface ReportPage {
  centred?: true
  motion: 'rise' | 'slide' | 'drop' | 'grow'
  /** What is false leaves its time empty. */
  lines: (year: AnnualReportRecord) => (Line | false)[]
}

/** Whether there is anything to tell of at least one of these */
const any = (...values: unknown[]) => values.some(value => Boolean(value) && Number(value) !== 0)
const number = (value: unknown, unit = ''): Piece => ({ text: `${value ?? 0}${unit}`, strong: true })
const words = (text = ''): Piece => ({ text, strong: true, words: true })

/** "2023年04月09日" with room around its words, and without zeros that nobody says. */
export function spacedDate(text = ''): string {
  const [, year, month, day] = /^(\d+)年(\d+)月(\d+)日$/.exec(text) ?? []
  return year ? `${year} 年 ${Number(month)} 月 ${Number(day)} 日` : text
}

const slogan = '“山野有路，同行有你”'

export const pages: ReportPage[] = [
  { centred: true, motion: 'rise', lines: ({ userInfo: { nickName, registerDays, registerTimeStr } = {} }) => [
    ['Hi，', words(nickName)],
    ...any(registerDays)
      ? [[words(spacedDate(registerTimeStr))], '那一天，我们在APP初次相遇', ['携手温暖同行', number(registerDays), '天'], '每一次打开，都是信任的延续']
      : ['我们的故事，刚刚翻开第一页', '前面的山，远处的海', '都还等着一起去看', '往后的路，愿与你同行'],
  ] },
  { motion: 'slide', lines: ({ userInfo: { loginCount, dailyTasksCount } = {} }) => any(loginCount, dailyTasksCount)
    ? [['2025年，你登录了', number(loginCount), '次APP'], any(dailyTasksCount) && ['完成打卡任务', number(dailyTasksCount), '次'], '每一次，都见证着热爱与坚持']
    : ['2025年的打卡故事', '还没有解锁', '没关系，路一直都在', '下一次出发', '记得来打个卡'] },
  { motion: 'slide', lines: ({ roadbook: { publishedCount, mostPopular = '', readCount } = {} }) => any(publishedCount, mostPopular, readCount)
    ? [['这一年，写下', number(publishedCount), '篇旅途笔记'], ['爆款作品', words(`《${mostPopular}》`)], ['收获', number(readCount), '次目光驻足'], '那些翻越过的山河', '都记得你的足迹']
    : ['那些还没见过的风景', '在等你的第一篇路书', '不必走得很远', '写下来，就是一段旅程', '2026年，从第一篇开始'] },
  { motion: 'slide', lines: ({ article: { publishedCount, surpassingRate } = {} }) => any(publishedCount, surpassingRate)
    ? ['2025年', ['你在社区分享', number(publishedCount), '篇生活点滴'], '平凡的日子，被你记录得闪闪发光', '这份创意与热爱', ['助你超越了', number(surpassingRate, '%'), '的探享家']]
    : ['路上的晚霞，后备箱的咖啡', '都值得被更多人看见', '来社区，分享你的生活', '我们想听你的故事'] },
  { centred: true, motion: 'drop', lines: ({ friend: { inviteFriends } = {} }) => any(inviteFriends)
    ? ['这一年', ['你成功邀约了', number(inviteFriends), '位好友'], '因为你，他们走进了Quro大家庭', '谢谢你，带来满满的新能量']
    : ['好风景，总想和人一起看', '身边有没有聊得来的朋友', '邀请志同道合的他', '下一程，一起出发'] },
  { centred: true, motion: 'grow', lines({ club: { joinedCount, offRoadRoute } = {} }) {
    if (any(joinedCount) && any(offRoadRoute))
      return [[number(joinedCount), '个Quro俱乐部集结'], [number(offRoadRoute), '条越野线路打卡'], '与车友并肩，翻山越岭', slogan]
    if (any(joinedCount))
      return [['您加入', number(joinedCount), '个Quro俱乐部'], '有人领路，有人断后', '陌生的路，也走成了熟悉的路', slogan]
    if (any(offRoadRoute))
      return [['2025 年，解锁 ', number(offRoadRoute), '条越野线路'], '一个人，一台车', '独自穿过山谷与河滩', '孤独的路上，也有满天星光']
    return [slogan, '有些路，适合结伴去走', '加入一个俱乐部吧', '下一站，就有人等你']
  } },
  { motion: 'slide', lines: ({ mall: { shoppingCount, shoppingAmount, surpassingRate } = {} }) => any(shoppingCount, shoppingAmount, surpassingRate)
    ? ['这一年，在Quro商城', ['带走了', number(shoppingCount), '件心仪好物'], ['累计为征途投入', number(shoppingAmount), '元'], '热爱装备的你，你好呀', ['你的用心选择超越了', number(surpassingRate, '%'), '的探享家']]
    : ['每一段好旅程', '都从一件趁手的装备开始', '车上用的，露营带的', '商城都替你备好了', '来挑几件喜欢的吧'] },
  { motion: 'slide', lines: ({ vehicle: { maintenanceCount } = {} }) => any(maintenanceCount)
    ? [['这是你与Quro并肩同行的第', number(maintenanceCount), '年'], '里程写在表上', '风雨写在车身上', '而故事，写在我们心里']
    : ['你与Quro爱车的相遇', '已经在路上', '也许是一次试驾', '也许是一个转角', '故事，即将开始'] },
  { motion: 'slide', lines: ({ medal: { totalCount, list = [] } = {} }) => any(totalCount)
    ? [['2025年，你收获了', number(totalCount), '枚探享勋章'], ...list.map(({ medalCount, medalName }) => [number(medalCount), ` 枚${medalName}`]), { pieces: [{ text: '每一枚，都是荣耀的印记' }], delay: 0.9 }]
    : ['勋章墙上的灯', '正等着你来点亮', '去完成打卡任务吧', '第一枚探享勋章，在等你'] },
  { motion: 'slide', lines: () => ['谢谢你，陪我们走过这一年', '那些温暖的瞬间，都替你收好了', { pieces: [{ text: '一份2025年度报告，正等你开启' }], delay: 0.7, low: true }] },
]

/** What a page says of this user, line by line: one each 0.2 s, and the late ones together. */
export function linesOf(page: ReportPage, year: AnnualReportRecord): ShownLine[] {
  return page.lines(year).flatMap((line, place): ShownLine | [] => {
    if (!line)
      return []
    if (typeof line === 'object' && 'pieces' in line)
      return line
    const pieces = [line].flat().map((piece): Piece => typeof piece === 'string' ? { text: piece } : piece)
    return { pieces, delay: (1 + 2 * Math.min(place, 4)) / 10 }
  })
}
