/** The stand-in's world: it begins believable, lives in memory, and begins anew on a reset. */
import type { UserRecord } from '@/services/session'
import process from 'node:process'
import dayjs from 'dayjs'

export type User = UserRecord & { id: string, oneId: string, nickName: string, mobile: string, icon: string }

// The real servers write their times in China.
process.env.TZ = 'Asia/Shanghai'

const DAY = 86400_000

/** A moment as records write it; this one unless another is given. */
export const stamp = (time = Date.now()) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')
export const hoursAgo = (hours: number) => stamp(Date.now() - hours * 3600_000)

/** A time of the day some days from now. */
export const day = (distance: number, time = '10:00:00') => `${stamp(Date.now() + distance * DAY).slice(0, 10)} ${time}`

/** The address of a drawn picture, told apart by its seed; that of a code is what it says. */
export const picture = (kind: 'land' | 'photo' | 'car' | 'poster' | 'face' | 'thing' | 'scene' | 'banner' | 'icon' | 'code' | 'cabin' | 'equipment' | 'scratch' | 'medal', seed: string | number, width = 750, height = 500) => `${world.origin}/picture/${kind}/${encodeURIComponent(seed)}-${width}x${height}.svg`

const people: [name: string, owner: boolean, city: string][] = [
  ['山野行者', true, '5101'],
  ['林深见鹿', true, '3101'],
  ['阿杰在路上', false, '3301'],
  ['风吹麦浪', true, '6101'],
  ['老周越野日记', true, '6501'],
  ['小满', false, '3201'],
  ['北纬三十度', true, '5301'],
  ['车窗外的海', false, '3502'],
  // Of a town that belongs to no other city
  ['戈壁来信', true, '659001'],
  ['一路向西的猫', false, '5101'],
  ['Quro官方', false, '3101'],
  ['周末露营社', true, '3205'],
  // Enough for a third page of a list, with names that no row expects.
  ...Object.entries({
    3101: '弄堂口的皮卡 木木夕 一个喜欢在凌晨四点半出发去看日出的人 阿宽修车不修边幅 豆包妈妈带娃露营 南站以南 Echo_陈 不加糖的美式',
    5101: '盆地逃跑计划 椒麻小队队长 折多山下卖苹果的老王和他的两条狗 三圣乡小院 川A在逃雪豹 慢慢来比较快',
    3301: '西湖边修帐篷 龙井不是井 拾光 桐庐阿伟 AlexandraWanderlustZhou1988 云栖竹径深几许',
    1101: '燕山南麓 胡同里的越野车 Mr.Li 京郊周末指挥部 草原天路第一弯 老炮儿不老',
    4403: '前海看海 今天也没有下雨 椰子鸡外交官 梧桐山下的七座车 岭南小满',
    6101: '秦岭深处有人家 大雁塔东边 面比脸大 七十二峪走完三十六 长安夜行人',
    5301: '滇池红嘴鸥 菌子中毒幸存者 洱海边没有信号 云上的日子 怒江开吊车的阿普',
    6501: '天山北坡 哈密瓜甜到心里 独库路上捡手机的人 阿勒泰冬窝子 馕坑肉自由',
    3201: '玄武湖晨跑 鸭血粉丝不要鸭血 紫金山夜骑 梧桐落了一地',
    4201: '热干面与长江 东湖绿道骑行者 汉口老房子',
  }).flatMap(([city, names]) => names.split(' ').map((name, i): [string, boolean, string] => [name, i % 3 === 0, city])),
]

const signatures = ['把路走成故事', '', '周末不在家，在去山里的路上', '慢一点，低一点，多喝水。三台车，两顶帐篷，一只不肯下车的柯基，正在把家门口五百公里以内的野路一条一条走完。', '朋友圈仅展示最近三座山']

/** The store that looks after the users of a city, and whom they ask there */
function storeIn(city: string) {
  const [dealerName, dealerCode, consultName] = ({ 5101: ['成都Quro城市展厅', 'CD001', '何静'], 3301: ['杭州Quro城市展厅', 'HZ001', '陈越'], 3101: ['上海Quro用户中心', 'SH002', '孟川'] })[city] ?? ['上海Quro城市展厅', 'SH001', '罗一帆']
  return { dealerName, dealerCode, consult: `${dealerCode}-S1`, consultName }
}

const provinceOf = (city: string) => `${city.slice(0, 2)}0000`
const two = (part: number) => String(part).padStart(2, '0')
const bornOn = (place: number) => `${1968 + place * 11 % 35}-${two(1 + place * 5 % 12)}-${two(1 + place * 7 % 28)}`

function makeUsers(): User[] {
  return people.map(([nickName, owner, city], i) => ({
    // Longer than a number can hold, like the real ones.
    id: `90071992547409${String(930 + i)}`,
    oneId: `10000000000000${String(101 + i)}`,
    nickName,
    mobile: `138001380${String(i).padStart(2, '0')}`,
    inviteCode: `QR${String(61520 + 37 * i)}`,
    icon: picture('face', `user${i}`, 160, 160),
    userType: owner ? 97331001 : 97331002,
    certifyType: owner ? 97601001 : 97601002,
    ...storeIn(city),
    // Many are on the way when they log in.
    loginCity: people[(i + 1) % people.length][2],
    loginProvince: provinceOf(people[(i + 1) % people.length][2]),
    province: provinceOf(city),
    city,
    // One of them has never said when.
    birthday: i === 2 ? undefined : bornOn(i),
    gender: i % 2 ? 10061002 : 10061001,
    userIndustry: 97861001 + i % 8,
    personalSignature: signatures[i % signatures.length],
    isFirstTime: 12781002,
    // One of them has yet to prove his name.
    ...i === 2 ? { isVerify: 12781002 } : { isVerify: 12781001, userName: `${'周林陈麦赵许'[i % 6]}${['小山', '鹿', '一舟', '清和'][i % 4]}`, idNumber: `${city.slice(0, 4)}07${bornOn(i).replaceAll('-', '')}${100 + i}X` },
  }))
}

/** Whoever has registered since the world began has a history of his own only. */
export const isNewcomer = (user: User) => Boolean(user.registerTime)

const beginnings: (() => void)[] = []

export const world = {
  /** Where this server is reached; pictures are named by it. */
  origin: `http://localhost:${Number(process.env.PORT ?? 5173) + 2}`,
  users: [] as User[],
  sessions: new Map<string, { user?: User }>(),
  reset() {
    world.users = makeUsers()
    world.sessions.clear()
    beginnings.forEach(begin => begin())
  },
}

/**
 * A part of the world that an area keeps: made anew on every reset, since tests change it.
 * `const clubs = keep(() => [...])`, read and written as `clubs.now`.
 */
export function keep<T>(make: () => T): { now: T } {
  const part = {} as { now: T }
  beginnings.push(() => part.now = make())
  return part
}

const count = keep(() => 0)
/** An id that nothing else has, also of what begins at the same moment */
export const newId = () => `${Date.now()}${++count.now}`
