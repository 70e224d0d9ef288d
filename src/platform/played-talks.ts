/** What has been written in the played chat before it opens. */

export interface PlayedMessage {
  ID: string
  type: string
  /**
   * Text messages fill `text`, pictures `imageInfoArray`; the message's `type` tells which to
   * read.
   */
  payload: { text?: string, imageInfoArray?: { url: string, width: number, height: number }[] }
  /**
   * The conversation's type and the partner's id in one, like 'C2C42'.
   */
  conversationID: string
  conversationType: string
  flow: 'in' | 'out'
  from: string
  nick: string
  avatar: string
  time: number
  status: 'success' | 'unSend' | 'fail'
  isRevoked?: boolean
}

export interface Partner { id: string, nick: string, avatar: string }

/** Beside the app: its back end */
const files = () => `${location.protocol}//${location.hostname}:${Number(location.port) + 2}`
const face = (seed: string) => `${files()}/picture/face/${seed}-160x160.svg`
/**
 * The size stands in the address and beside it, so a picture's place can be laid out before it has
 * loaded.
 */
const photo = (seed: string, width: number, height: number) => ({ url: `${files()}/picture/land/${seed}-${width}x${height}.svg`, width, height })

/**
 * `minutes` count back from the moment of login, so the talks look equally recent on any day.
 */
type Said = [mine: boolean, minutes: number, text: string | [seed: string, width: number, height: number]]

/**
 * Oldest first, as the last message is the one that the conversation list shows.
 */
const trip: Said[] = [
  [false, 4200, '上次那条防火道，你后来又去过吗？'],
  [true, 4195, '去过，下雨之后有两段冲坏了，底盘低的别进。'],
  [false, 4190, ['forest-chat1', 750, 1000]],
  [false, 4189, '这是昨天拍的，路面已经修好了'],
  [true, 4180, '太好了！'],
  [true, 4179, ['lake-chat2', 1000, 563]],
  [false, 1500, '给你看看我整理的装备清单：\n1. 拖车绳、卸扣、绞盘手套\n2. 两块脱困板（后备厢左边那一层）\n3. 四条毛毯，晚上只有三度\n4. 炉头和两罐气\n5. 头灯，每人一个，电池另外带。\n孩子的药我单独放在副驾驶前面的手套箱里，万一走散了，先找那个红色的小包。'],
  [true, 1490, '收到，我带咖啡和帐篷。'],
  [false, 1480, '路线在这里：https://quro.example/pagesIndex/offroad-route/route-detail?id=1750000000000000601&from=chat&lat=29.5462&lon=118.9087'],
  [false, 40, '天气预报说周六放晴'],
  [false, 38, '周末一起去千岛湖吗？'],
]
/** Enough for several pages */
const older: Said[] = Array.from({ length: 36 }, (_, i) => [i % 3 === 1, 20_000 - i * 300, ['早，今天跑哪儿？', '在去临安的路上，服务区见。', '第 %n 次同行，打卡。'][i % 3].replace('%n', String(i))])

/**
 * The ids are beyond what a number holds exactly: as a number, 90071992547409931 becomes
 * 90071992547409936, the id of the third talk. They have to stay strings all the way. The first
 * talk joins 36 older messages, the latest of them 9500 minutes old, to a trip that starts at
 * 4200, so time still runs forward.
 */
const talks: { id: string, nick: string, seed: string, group?: Partner, said: Said[], unread: number }[] = [
  { id: 'C2C90071992547409931', nick: '林深见鹿', seed: 'user1', said: [...older, ...trip], unread: 2 },
  { id: 'GROUPclub1', nick: '沪上野路研究所', seed: 'forest-club0', group: { id: '90071992547409941', nick: '周末露营社', avatar: 'user11' }, said: [[false, 300, '明早六点，嘉定服务区集合，不等人。'], [true, 290, '到！'], [false, 280, ['dusk-chat3', 1000, 750]]], unread: 0 },
  { id: 'C2C90071992547409936', nick: '北纬三十度', seed: 'user6', said: [[true, 1800, '昆明出发，两天够吗？'], [false, 1795, '路线发你了，记得带够水。']], unread: 0 },
]

/**
 * Makes new objects at each call, so what a user has added, read or taken back is gone at the next
 * login.
 */
export function beginnings(me: string) {
  return talks.map(({ id, nick, seed, group, said, unread }) => {
    const partner: Partner = { id: id.replace(/^(?:C2C|GROUP)/, ''), nick, avatar: group ? photo(seed, 160, 160).url : face(seed) }
    // In the table a group's writer has only the seed of his face; here it becomes an address.
    const writer = group ? { ...group, avatar: face(group.avatar) } : partner
    const messages = said.map(([mine, minutes, what], i): PlayedMessage => ({
      ID: `${id}-${i}`,
      ...typeof what === 'string' ? { type: 'TIMTextElem', payload: { text: what } } : { type: 'TIMImageElem', payload: { imageInfoArray: [photo(...what)] } },
      conversationID: id,
      conversationType: group ? 'GROUP' : 'C2C',
      flow: mine ? 'out' : 'in',
      from: mine ? me : writer.id,
      nick: mine ? '' : writer.nick,
      avatar: mine ? '' : writer.avatar,
      time: Math.floor(Date.now() / 1000) - minutes * 60,
      status: 'success',
    }))
    return { partner, writer, messages, unread }
  })
}

/** Nobody has written to him or heard of him yet. */
export async function strangerOf(id: string): Promise<Partner> {
  // If the request itself fails, the stranger goes by his id. Otherwise the fields of the profile
  // replace it.
  const profile = await fetch(`${files()}/chat/profile?id=${encodeURIComponent(id)}`).then(answer => answer.json(), () => ({}))
  return { id, nick: id, ...profile }
}
