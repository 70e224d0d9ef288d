/** What the ten pages of the report say. */
import type { AnnualReportRecord } from '@/services/api/year'

interface Line {
  /** Words, with fields of the record in braces; what stands in braces is set off. */
  text: string
  /** Seconds after the page has come; lines follow each other every 0.2 s where nothing is said. */
  delay?: number
  /** The line is there only if this field counts. */
  when?: string
  /** Apart from the lines above it */
  low?: true
}

interface Variant {
  /** Shown if any of these fields counts, or all of them; the last variant needs none. */
  any?: string[]
  all?: string[]
  lines: (string | Line)[]
}

interface ReportPage {
  group?: 'userInfo' | 'roadbook' | 'article' | 'friend' | 'club' | 'mall' | 'vehicle' | 'medal'
  centred?: true
  motion: 'rise' | 'slide' | 'drop' | 'grow'
  variants: Variant[]
}

const slogan = '“山野有路，同行有你”'

export const pages: ReportPage[] = [
  { group: 'userInfo', centred: true, motion: 'rise', variants: [
    { any: ['registerDays'], lines: ['Hi，{nickName}', '{registerTimeStr}', '那一天，我们在APP初次相遇', '携手温暖同行{registerDays}天', '每一次打开，都是信任的延续'] },
    { lines: ['Hi，{nickName}', '我们的故事，刚刚翻开第一页', '前面的山，远处的海', '都还等着一起去看', '往后的路，愿与你同行'] },
  ] },
  { group: 'userInfo', motion: 'slide', variants: [
    { any: ['loginCount', 'dailyTasksCount'], lines: ['2025年，你登录了{loginCount}次APP', { text: '完成打卡任务{dailyTasksCount}次', when: 'dailyTasksCount' }, '每一次，都见证着热爱与坚持'] },
    { lines: ['2025年的打卡故事', '还没有解锁', '没关系，路一直都在', '下一次出发', '记得来打个卡'] },
  ] },
  { group: 'roadbook', motion: 'slide', variants: [
    { any: ['publishedCount', 'mostPopular', 'readCount'], lines: ['这一年，写下{publishedCount}篇旅途笔记', '爆款作品{《mostPopular》}', '收获{readCount}次目光驻足', '那些翻越过的山河', '都记得你的足迹'] },
    { lines: ['那些还没见过的风景', '在等你的第一篇路书', '不必走得很远', '写下来，就是一段旅程', '2026年，从第一篇开始'] },
  ] },
  { group: 'article', motion: 'slide', variants: [
    { any: ['publishedCount', 'surpassingRate'], lines: ['2025年', '你在社区分享{publishedCount}篇生活点滴', '平凡的日子，被你记录得闪闪发光', '这份创意与热爱', '助你超越了{surpassingRate%}的探享家'] },
    { lines: ['路上的晚霞，后备箱的咖啡', '都值得被更多人看见', '来社区，分享你的生活', '我们想听你的故事'] },
  ] },
  { group: 'friend', centred: true, motion: 'drop', variants: [
    { any: ['inviteFriends'], lines: ['这一年', '你成功邀约了{inviteFriends}位好友', '因为你，他们走进了Quro大家庭', '谢谢你，带来满满的新能量'] },
    { lines: ['好风景，总想和人一起看', '身边有没有聊得来的朋友', '邀请志同道合的他', '下一程，一起出发'] },
  ] },
  { group: 'club', centred: true, motion: 'grow', variants: [
    { all: ['joinedCount', 'offRoadRoute'], lines: ['{joinedCount}个Quro俱乐部集结', '{offRoadRoute}条越野线路打卡', '与车友并肩，翻山越岭', slogan] },
    { any: ['joinedCount'], lines: ['您加入{joinedCount}个Quro俱乐部', '有人领路，有人断后', '陌生的路，也走成了熟悉的路', slogan] },
    { any: ['offRoadRoute'], lines: ['2025 年，解锁 {offRoadRoute}条越野线路', '一个人，一台车', '独自穿过山谷与河滩', '孤独的路上，也有满天星光'] },
    { lines: [slogan, '有些路，适合结伴去走', '加入一个俱乐部吧', '下一站，就有人等你'] },
  ] },
  { group: 'mall', motion: 'slide', variants: [
    { any: ['shoppingCount', 'shoppingAmount', 'surpassingRate'], lines: ['这一年，在Quro商城', '带走了{shoppingCount}件心仪好物', '累计为征途投入{shoppingAmount}元', '热爱装备的你，你好呀', '你的用心选择超越了{surpassingRate%}的探享家'] },
    { lines: ['每一段好旅程', '都从一件趁手的装备开始', '车上用的，露营带的', '商城都替你备好了', '来挑几件喜欢的吧'] },
  ] },
  { group: 'vehicle', motion: 'slide', variants: [
    { any: ['maintenanceCount'], lines: ['这是你与Quro并肩同行的第{maintenanceCount}年', '里程写在表上', '风雨写在车身上', '而故事，写在我们心里'] },
    { lines: ['你与Quro爱车的相遇', '已经在路上', '也许是一次试驾', '也许是一个转角', '故事，即将开始'] },
  ] },
  { group: 'medal', motion: 'slide', variants: [
    { any: ['totalCount'], lines: ['2025年，你收获了{totalCount}枚探享勋章', { text: '每一枚，都是荣耀的印记', delay: 0.9 }] },
    { lines: ['勋章墙上的灯', '正等着你来点亮', '去完成打卡任务吧', '第一枚探享勋章，在等你'] },
  ] },
  { motion: 'slide', variants: [
    { lines: ['谢谢你，陪我们走过这一年', '那些温暖的瞬间，都替你收好了', { text: '一份2025年度报告，正等你开启', delay: 0.7, low: true }] },
  ] },
]

/** A piece of a line, set off where it tells something of the user. */
export interface Piece { text: string, strong?: boolean, words?: boolean }
export interface ShownLine { pieces: Piece[], delay: number, low?: boolean }

type Fields = Record<string, unknown>
const texts = ['nickName', 'registerTimeStr', 'mostPopular']

const counts = (value: unknown) => Boolean(value) && Number(value) !== 0

/** "2023年04月09日" with room around its words, and without zeros that nobody says. */
export function spacedDate(text: string): string {
  const [, year, month, day] = /^(\d+)年(\d+)月(\d+)日$/.exec(text) ?? []
  return year ? `${year} 年 ${Number(month)} 月 ${Number(day)} 日` : text
}

function valueOf(fields: Fields, name: string): string {
  const value = String(fields[name] ?? (texts.includes(name) ? '' : 0))
  return name === 'registerTimeStr' ? spacedDate(value) : value
}

/** Every second piece stood in braces. */
function piecesOf(text: string, fields: Fields): Piece[] {
  return text.split(/\{(.*?)\}/)
    .map((part, at): Piece => at % 2 ? { text: part.replace(/[a-z]+/i, name => valueOf(fields, name)), strong: true, words: texts.some(name => part.includes(name)) } : { text: part })
    .filter(({ text }) => text)
}

const after = (place: number) => (1 + 2 * Math.min(place, 4)) / 10

/** What a page says of this user, line by line. */
export function linesOf({ group, variants }: ReportPage, record: AnnualReportRecord): ShownLine[] {
  const fields: Fields = (group && record[group]) ?? {}
  const has = (name: string) => counts(fields[name])
  const { lines } = variants.find(({ any, all }) => any ? any.some(has) : !all || all.every(has))!
  const shown = lines
    .map((line, place) => ({ delay: after(place), ...typeof line === 'string' ? { text: line } : line } as Line & { delay: number }))
    .filter(({ when }) => !when || has(when))
    .map(({ text, delay, low }): ShownLine => ({ pieces: piecesOf(text, fields), delay, low }))
  // The user's medals, by their kinds, follow their number.
  if (group === 'medal' && has('totalCount')) {
    const medals = record.medal?.list ?? []
    shown.splice(1, 0, ...medals.map(({ medalCount, medalName }, at) => ({ pieces: [{ text: String(medalCount), strong: true }, { text: ` 枚${medalName}` }], delay: after(at + 1) })))
  }
  return shown
}
