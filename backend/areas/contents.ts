/**
 * What the world's users have published: road books, articles and videos, whole, for feeds and for reading pages,
 * with their topics and collections; and what users do with them.
 */
import type { User } from '../world'
import { constant, same } from '@/services/words/constant'
import { main, Refusal } from '../server'
import { day, keep, picture, world } from '../world'
import { blocksOf, isFollowing, signatureOf, userOf } from './people'
import { shortArticles, shortVideos, weekendBooks } from './short-contents'

/** A short drive. Every seed plays the same film. */
export const film = (seed: string) => `${world.origin}/picture/film/${seed}.mp4`
/** A picture of a content, in the size in which it is shown. */
export const photo = (seed: string, width = 750, height = 750) => picture('land', seed, width, height)

// ---- Road books ----

type Scene = 'snow' | 'desert' | 'forest' | 'lake' | 'sea' | 'dusk' | 'night' | 'meadow'
/**
 * Latitude comes before longitude. The last number says how many pictures the stop takes from its
 * book's photo seeds, and is read as 0 when left out.
 */
export type Stop = [label: string, place: string, latitude: number, longitude: number, text: string, pictures?: number]

/**
 * The hand-written form of a road book. bookRecord turns it into a Content, adding the id,
 * counters, dates and photo seeds, which all follow from the book's position in its list.
 */
export interface Book {
  title: string
  desc?: string
  /**
   * An index into world.users, not a user id. One past the end of that list makes common throw
   * when it reads the id.
   */
  by: number
  scene: Scene
  /** Where it begins */
  city: string
  /**
   * Positions in topicTexts counted from 1, because topics numbers its ids that way: 1 is
   * '探享家的远方'. An empty list is allowed.
   */
  topics: number[]
  companions: string
  car: string
  summary: string
  /**
   * One inner list for each day, in order of travel. The book needs at least one stop, since
   * bookRecord takes its end position from the last one.
   */
  days: Stop[][]
}

/**
 * The order is part of the data. A book's position makes its id (position 0 ends in 201), its
 * counters and its dates, and collectionTexts names books by position. Inserting or moving one
 * changes all of these for the books after it.
 */
const books: Book[] = [
  {
    title: '川西三日：翻过折多山，就是另一片天',
    desc: '从成都出发，一路向西。海拔一点点抬高，天也一点点蓝起来。',
    by: 0,
    scene: 'snow',
    city: '5101',
    topics: [1, 3],
    companions: '四位老友',
    car: 'Quro 越野版',
    summary: '全程约 780 公里，铺装路面为主，新都桥往塔公有一段碎石。十月底以后请备好防滑链，加油站别错过康定。',
    days: [
      [
        ['出发', '成都市武侯区', 30.6417, 104.0431, '早上六点半，两台车在高速口碰头。后备厢里是帐篷、炉具和一整箱橘子。天还没亮透，城市在后视镜里慢慢变小。', 1],
        ['风景', '康定市折多山垭口', 30.0706, 101.8, '海拔 4298 米。风大得站不稳，经幡响得像在鼓掌。小周有点头疼，我们歇了二十分钟，喝了热水，再往下走就好了。', 2],
      ],
      [
        ['露营', '康定市新都桥镇', 30.0486, 101.4916, '把车停在河滩高处，帐篷背着风搭。夜里零下三度，睡袋够厚。半夜出来看了一眼，银河就在车顶上。', 2],
        ['美食', '康定市塔公镇', 30.3246, 101.5224, '草原边的小店，一锅牦牛汤锅，老板娘非要再添一碗酥油茶。雅拉雪山整个下午都没有躲进云里。', 1],
      ],
      [
        ['返程', '丹巴县甲居藏寨', 30.9149, 101.8785, '白墙、红檐、核桃树。寨子里的路很窄，会车时请慢一点，让老乡先走。傍晚下山，大家都不太说话，都在舍不得。', 3],
      ],
    ],
  },
  {
    title: '环淀山湖的周末：一箱油、两顶帐篷和整片芦苇',
    by: 5,
    scene: 'lake',
    city: '3101',
    topics: [2],
    companions: '一家三口',
    car: 'Quro 城市版',
    summary: '适合带孩子的一日半路线，几乎没有难度。湖边风大，记得给孩子多带一件外套。',
    days: [
      [
        ['出发', '上海市青浦区朱家角镇', 31.1089, 121.0553, '睡到自然醒再出门。古镇人多，我们只买了粽子和两杯阿婆茶，就沿着湖边往西开。', 1],
        ['露营', '上海市青浦区金泽镇', 31.0414, 120.9163, '湖边有一块平整的草地，离停车的地方三十米。孩子追着蜻蜓跑了一下午，天幕下的我们谁也没看手机。', 2],
      ],
      [
        ['风景', '苏州市昆山市周庄镇', 31.1156, 120.8452, '清晨五点半，湖面起雾，一条小船划开它，又被它合上。为了这一眼，早起是值得的。', 2],
      ],
    ],
  },
  {
    title: '敦煌以西：三天穿过雅丹、戈壁和没有信号的一百公里',
    desc: '手机没有信号的时候，才听得见风。',
    by: 8,
    scene: 'desert',
    city: '6209',
    topics: [1, 4],
    companions: '两车四人',
    car: 'Quro 越野版',
    summary: '全程 640 公里，中段无补给。两车起步，备足 20 升水、拖车绳和对讲机；胎压放到 1.8。日落前一定要回到铺装路面。',
    days: [
      [
        ['出发', '敦煌市沙州夜市', 40.1421, 94.6618, '夜市里最后一碗驴肉黄面。老板听说我们要往西去，又塞了两个饼：“那边啥也没有。”', 1],
        ['风景', '敦煌市阳关镇', 39.9272, 94.0606, '只剩一座烽燧立在土岗上。风从两千年前一直吹到现在，没有停过。', 2],
      ],
      [
        ['越野', '敦煌市雅丹国家地质公园', 40.5255, 93.0877, '日出时的雅丹像一支停在海里的船队。公园外侧有一段硬戈壁，跟着旧车辙走，别给大地添新伤口。', 3],
      ],
      [
        ['返程', '阿克塞哈萨克族自治县', 39.6337, 94.3379, '从土黄开进雪白，祁连山就在风挡上。手机重新有了信号，四十七条消息一起响，我们同时叹了口气。', 1],
      ],
    ],
  },
  {
    title: '阿勒泰看雪去',
    by: 4,
    scene: 'snow',
    city: '6543',
    topics: [3],
    companions: '老周和他的狗',
    car: 'Quro 越野版',
    summary: '冬天进山只走白天。雪地胎是底线，防滑链是保险，铁锹是朋友。',
    days: [
      [
        ['出发', '阿勒泰市', 47.8449, 88.1397, '零下二十二度，柴油车在哭，我们的车一把着。出城前把玻璃水换成零下四十度的。', 1],
      ],
      [
        ['风景', '布尔津县禾木村', 48.5636, 87.4253, '木屋顶上的雪有半米厚，像发酵过头的面包。傍晚各家烟囱一起冒烟，整个村子闻起来都是松木味。', 3],
        ['美食', '布尔津县禾木村', 48.5636, 87.4253, '马肉纳仁、奶茶、包尔萨克。老周的狗分到了一根骨头，当晚睡得比谁都香。', 1],
      ],
    ],
  },
  {
    title: '第一次进藏，我把担心写成了清单',
    desc: '高反、爆胎、没房间……真正发生的只有一件：不想回家。',
    by: 1,
    scene: 'meadow',
    city: '5133',
    topics: [1, 2],
    companions: '情侣',
    car: 'Quro 旅行版',
    summary: '给第一次进藏的人：慢一点，低一点，多喝水。每天只安排 300 公里，留出发呆的时间。',
    days: [
      [
        ['住宿', '理塘县勒通古镇', 30.0045, 100.2698, '海拔 4014 米。第一晚没敢洗澡，抱着氧气瓶看完了一整部电影，结果睡得很好。', 1],
      ],
      [
        ['风景', '稻城县亚丁村', 28.4403, 100.3437, '牛奶海的颜色没有办法形容，照片也不行。走上去用了三小时，坐着看了一小时。', 3],
      ],
      [
        ['风景', '巴塘县措普沟', 30.4869, 99.5352, '路窄，弯多，人少。遇到一群土拨鼠开会，我们熄火等它们散会。', 2],
      ],
    ],
  },
  {
    title: '千岛湖边，星空和炭火都刚刚好',
    by: 2,
    scene: 'night',
    city: '3301',
    topics: [2, 5],
    companions: '周末露营社',
    car: 'Quro 城市版',
    summary: '杭州出发两小时。营地有电有水，新手友好。请把所有垃圾带下山，包括那颗掉在草里的鹌鹑蛋。',
    days: [
      [
        ['露营', '杭州市淳安县界首乡', 29.5462, 118.9087, '六台车围成半圈，中间是一盆炭。有人弹吉他，弹错了也没人笑，因为大家都在抬头看。', 3],
      ],
      [
        ['风景', '杭州市淳安县姜家镇', 29.5683, 118.7372, '早上七点的湖面是一整块玻璃。煮咖啡，烤吐司，收帐篷，回到人间。', 1],
      ],
    ],
  },
  {
    title: '秦岭 72 道拐 & 一碗臊子面',
    by: 3,
    scene: 'forest',
    city: '6101',
    topics: [4],
    companions: '独自一人',
    car: 'Quro 越野版',
    summary: '一日往返 260 公里。雨后有落石，弯前鸣笛，别压线。臊子面店下午两点收摊。',
    days: [
      [
        ['出发', '西安市鄠邑区', 34.1086, 108.6049, '周六的早晨，别人赖床，我进山。空调关掉，窗户全开，负氧离子免费。', 1],
        ['越野', '宝鸡市眉县营头镇', 34.0944, 107.7, '七十二道拐，拐拐有风景。轮胎和落叶说了一路悄悄话。', 2],
        ['美食', '宝鸡市眉县', 34.2742, 107.7497, '山下的臊子面，酸辣香，十二块钱。老板问：“山上看见啥了？”我说：“啥也没有，真好。”', 1],
      ],
    ],
  },
  {
    title: '平潭蓝眼泪追光记',
    desc: '追了四个晚上，第四个晚上，海自己亮了。',
    by: 7,
    scene: 'sea',
    city: '3501',
    topics: [3],
    companions: '两位摄影师',
    car: 'Quro 旅行版',
    summary: '四月到六月，南风、无月、退潮后两小时，四样都齐才有机会。看到了请别下海去搅。',
    days: [
      [
        ['出发', '福州市平潭县', 25.5037, 119.7912, '跨海大桥上开着窗，盐味先到。民宿老板说昨晚有，前晚也有。今晚？今晚看缘分。', 1],
      ],
      [
        ['风景', '平潭县北港村', 25.6441, 119.8175, '石头会唱歌的村子。白天等天黑，把每一条巷子走了两遍，喝了三杯四果汤。', 2],
        ['风景', '平潭县坛南湾', 25.4307, 119.7741, '凌晨一点，浪头卷起来的时候，里面是蓝的。两个大人在沙滩上像小孩一样叫。', 3],
      ],
    ],
  },
  {
    title: '雪山脚下的慢生活：在沙溪住满两天，哪里也不去',
    by: 6,
    scene: 'dusk',
    city: '5329',
    topics: [2],
    companions: '夫妻',
    car: 'Quro 城市版',
    summary: '把行程删到只剩两天，反而记住了更多。周五赶集，早点去买蘑菇。',
    days: [
      [
        ['住宿', '剑川县沙溪古镇', 26.3187, 99.8549, '马帮走了，石板路还在。院子里有一棵石榴树，老板说掉下来的随便吃。', 2],
      ],
      [
        ['风景', '剑川县石宝山', 26.3836, 99.8368, '山上的猴子比人会看路。下山时太阳正好卡在两座山中间，我们把车停在路边，看它一点点掉下去。', 2],
      ],
    ],
  },
  {
    title: '崇明东滩看候鸟，带上望远镜和耐心',
    by: 11,
    scene: 'lake',
    city: '3101',
    topics: [5],
    companions: '亲子三家',
    car: 'Quro 城市版',
    summary: '十月到次年三月最好。鸟怕红色和喧哗，孩子怕冷和无聊，后者用热可可解决。',
    days: [
      [
        ['出发', '上海市崇明区陈家镇', 31.5126, 121.8069, '过了长江隧桥，城市就被关在了对岸。七点到滩涂，潮水正往外退。', 1],
        ['风景', '上海市崇明区东滩湿地公园', 31.5216, 121.9437, '几千只鸟同时起飞，声音像一场突然的雨。孩子们安静了整整三分钟，创下纪录。', 3],
      ],
    ],
  },
  {
    title: '塔克拉玛干边缘的一夜',
    by: 4,
    scene: 'desert',
    city: '6530',
    topics: [1, 4],
    companions: '车队八人',
    car: 'Quro 越野版',
    summary: '只在沙漠边缘活动，领队有十五年经验。请勿单车进沙，请勿相信“就一小段”。',
    days: [
      [
        ['越野', '麦盖提县刀郎乡', 38.9039, 77.6469, '放气到 1.2，油门稳住，方向别抖。第一道沙梁用了三次才上去，第四次时全队在对讲机里鼓掌。', 3],
        ['露营', '麦盖提县N39沙漠边缘', 38.9, 77.9, '沙子凉得很快，天也黑得很快。没有光，没有声音，翻个身都觉得打扰了谁。', 1],
      ],
      [
        ['返程', '喀什地区麦盖提县', 38.9015, 77.6097, '早晨的沙面上有一串狐狸脚印，从我们帐篷前经过，没有停留。', 1],
      ],
    ],
  },
  {
    title: '独库公路全程手记：一天四季，十里不同天',
    desc: '从戈壁到雪线，再从草原到峡谷，五百六十一公里。',
    by: 9,
    scene: 'meadow',
    city: '6502',
    topics: [1, 3],
    companions: '三位姑娘',
    car: 'Quro 旅行版',
    summary: '每年六月到九月开放，具体以公告为准。全程限速 40，隧道里没有灯，羊群有优先权。',
    days: [
      [
        ['出发', '克拉玛依市独山子区', 44.3287, 84.8867, '零公里处人人都拍照，我们也拍了。加满油，加满水，加满零食。', 1],
        ['风景', '尼勒克县乔尔玛', 43.7339, 84.4267, '纪念碑前停下来，鞠一躬。路是一百六十八个人用命换来的，开慢一点，是最小的敬意。', 1],
      ],
      [
        ['风景', '和静县巴音布鲁克镇', 43.0331, 84.1497, '九曲十八弯里装着九个太阳。风很大，三个姑娘的头发拧成了一股绳。', 3],
      ],
      [
        ['返程', '库车市大小龙池', 42.4489, 83.2719, '雪山的水落进峡谷，颜色由蓝变红。路到这里就完了，话还没有说完。', 2],
      ],
    ],
  },
]

// ---- Articles: texts, or a picture where the number stands ----

export interface Article {
  title: string
  desc?: string
  by: number
  scene: Scene
  city: string
  topics: number[]
  /**
   * Strings are text blocks and may hold simple markup such as bold and line breaks. Numbers count
   * the article's pictures from 1 without gaps, because only as many seeds are made as there are
   * numbers; number 1 is also the cover.
   */
  blocks: (string | number)[]
}

/**
 * The position gives the id here too, under kind 1, and shortArticles go on counting after the
 * last entry. Adding one here therefore shifts the ids of all the short articles.
 */
const articles: Article[] = [
  {
    title: '新手露营不翻车：我用三次失败换来的装备清单',
    desc: '帐篷可以小，地垫不能薄。',
    by: 11,
    scene: 'night',
    city: '3205',
    topics: [5, 2],
    blocks: ['第一次露营，我带了投影仪，忘了地钉。第二次带了地钉，忘了锤子。第三次，一切齐全，下了一夜的雨。', 1, '所以清单只有一条原则：<b>先保证睡得着，再考虑拍得好。</b>', '1. 防潮垫比帐篷重要。<br>2. 头灯每人一个，电池另放。<br>3. 羽绒袜，真的。<br>4. 垃圾袋带五个，回程会感谢自己。', 2, 3, 4, '最后一件装备是朋友。没有它，其他都只是行李。'],
  },
  {
    title: '胎压到底放多少？沙地、雪地、碎石一张表说清楚',
    by: 4,
    scene: 'desert',
    city: '6501',
    topics: [4],
    blocks: ['每次车队出发前，都有人问同一个问题。今天写在这里，以后直接发链接。', 1, '<b>沙地</b> 1.2–1.5，越软越低。<br><b>碎石</b> 1.8–2.0，低了伤胎壁。<br><b>雪地</b> 2.0–2.2，抓地靠花纹，不靠放气。', '出了沙地第一件事：<b>充气</b>。低胎压上高速，比沙漠危险得多。'],
  },
  {
    title: '把旧地图贴满一面墙之后',
    by: 6,
    scene: 'dusk',
    city: '5301',
    topics: [2],
    blocks: ['搬家的时候翻出一箱纸质地图。有的折痕断了，有的沾着咖啡，有一张背面写着加油站大叔的电话。', 1, 2, '我把它们贴满了一面墙，然后发现：走过的路连起来，刚好是一个问号。', '下一站去哪儿呢？'],
  },
  {
    title: 'Quro 探享家秋季共创计划开始报名',
    desc: '我们想和你一起，走出十条新的路线。',
    by: 10,
    scene: 'forest',
    city: '3101',
    topics: [1],
    blocks: ['这个秋天，Quro 邀请一百位车友，共创十条值得反复走的路线。', 1, '每条路线由一位领队和九位共创者完成：勘路、拍摄、写路书，最后向所有人开放。', '入选的路书将进入“精选路线”，作者获得专属勋章与探享值。', 2],
  },
  {
    title: '女儿说，后备厢是全世界最好的房间',
    by: 5,
    scene: 'lake',
    city: '3201',
    topics: [2, 5],
    blocks: ['她六岁，有自己的房间，有带帷幔的小床。可她说，最喜欢的是后备厢。', 1, '“因为打开门就是湖。”', 2, 3, '那天下午我们什么也没做。她画画，我睡觉，风翻书。'],
  },
  {
    title: '一次陷车，教会我的五件事',
    desc: '最重要的一件：先下车，别踩油门。',
    by: 8,
    scene: 'desert',
    city: '6201',
    topics: [4],
    blocks: ['右后轮陷进去的时候，我的第一反应是踩油门。车底“咚”的一声，托底了。', 1, '后来领队教我：停，下车，看，挖，垫。五个字，二十分钟，车出来了。', 2, 3, 4, 5, 6, '如果你也刚开始越野，请记住：陷车不丢人，硬来才丢人。'],
  },
  {
    title: '山里的早市',
    by: 3,
    scene: 'forest',
    city: '6101',
    topics: [3],
    blocks: ['五点半，天还是蓝灰色的，集市已经热了。', 1, '野菜论把，核桃论筐，豆腐论“你看着给”。', 2, '买了一袋不认识的菌子，卖菌子的阿姨不放心，追出来又说了一遍怎么煮。'],
  },
  {
    title: '雨刮器停下来的那一刻，彩虹就在右边：关于独自开车八百公里回老家这件小事的一些碎碎念',
    by: 7,
    scene: 'sea',
    city: '3502',
    topics: [],
    blocks: ['从厦门到老家，八百一十二公里，九个小时，一个人。', 1, '服务区的阿姨问：“就你一个啊？”我说对啊。她多给了我一个茶叶蛋。'],
  },
]

// ---- Videos ----

export interface Video {
  title: string
  by: number
  scene: Scene
  /**
   * The number of an entry in videoLabels, counted from 1. videoRecord turns it into the string
   * typeId, so 2 stands for '自驾风光'.
   */
  label: number
  topics: number[]
  plays: number
  text: string
  recommended?: boolean
}

/** What videos are about. */
export const videoLabels = ['越野教学', '自驾风光', '改装日记', '露营生活'].map((typeName, i) => ({ id: String(i + 1), typeName }))

const videos: Video[] = [
  { title: '沙梁怎么冲？一镜到底的正确示范', by: 4, scene: 'desert', label: 1, topics: [4], plays: 128_430, recommended: true, text: '看油门，看线路，看坡顶。三个要点，一分钟看完。' },
  { title: '雪夜进山，只听发动机的声音', by: 0, scene: 'snow', label: 2, topics: [3], plays: 45_210, recommended: true, text: '没有解说，没有音乐。戴上耳机。' },
  { title: '后备厢变成一张床，只要四十分钟', by: 11, scene: 'night', label: 3, topics: [5], plays: 9_821, recommended: true, text: '材料清单在评论区。总共花了三百二十块。' },
  { title: '日出前的海边公路', by: 7, scene: 'sea', label: 2, topics: [3], plays: 23_077, text: '早起一小时，换一整条没有人的海岸线。' },
  { title: '涉水之前，先看这三处', by: 8, scene: 'lake', label: 1, topics: [4], plays: 67_300, recommended: true, text: '水深、水底、出水口。不确定就下去走一遍。' },
  { title: '在草原上煮一壶茶', by: 9, scene: 'meadow', label: 4, topics: [2, 5], plays: 812, text: '风大，火小，水开得慢，刚好。' },
  { title: '林间穿行：三台车的默契', by: 3, scene: 'forest', label: 2, topics: [1], plays: 15_604, text: '头车探路，中车报点，尾车收队。' },
]

// ---- The records ----

/** One stop of a day, as a road book's record writes it. */
export interface StopRecord {
  labelName: string
  positionName: string
  latitude: number
  longitude: number
  /**
   * Place within the day, counted from 1 and starting again with the next day.
   */
  sort: number
  textAndpicture: { text: string, textPictureSort: number, picture: { objectType: number, path: string }[] }[]
}

/**
 * The one shape for all three kinds. Of the optional parts at the end, road is filled for road
 * books, content1 for articles and video for videos, so code that reads one of them has to allow
 * for its absence. likeCount and collectCount change while the server runs; the routes at the end
 * adjust them.
 */
export interface Content {
  objectId: string
  objectType: number
  title: string
  desc: string
  publisher: string
  /**
   * Compared as text when contents are sorted, so its format has to sort in order of time.
   */
  publishTime: string
  /** Four digits */
  city: string
  readCount: number
  commentCount: number
  likeCount: number
  collectCount: number
  /**
   * Strings, though the seeds write numbers: common converts them so that they can be compared
   * with the ids of topics.
   */
  topicIds: string[]
  /** Chosen by the editors */
  refined: boolean
  /** Seeds for `photo`; the first is the cover. */
  photos: string[]
  /** The text of a video, the summary of a road book */
  content: string
  /** Fields of road books alone */
  road?: {
    /**
     * One object for each day, with the date as its single key and the day's stops in order as the
     * value.
     */
    itemList: Record<string, StopRecord[]>[]
    travelDays: number
    travelStartTime: string
    travelEndTime: string
    travelFigure: string
    driverCar: string
    endPositionName: string
    endLatitude: string
    endLongitude: string
  }
  /** The blocks of an article */
  content1?: { content_type: number, content?: string, file_name?: string, originalUrl?: string }[]
  /** Fields of videos alone */
  video?: { typeId: string, playCount: number, isRecommend: boolean, film: string }
}

/** Ids are longer than a number can hold, like the real ones. */
const idOf = (kind: number, place: number) => `1750000000000000${kind}${String(place + 1).padStart(2, '0')}`

/**
 * The clock time is taken from the moment itself, and the offset is passed on in fractions of a
 * day. For 36 hours ago, asked at 15:00:00, day gets -1.5 and '03:00:00'.
 */
const hoursAgo = (hours: number) => day(-hours / 24, new Date(Date.now() - hours * 3600_000).toTimeString().slice(0, 8))

/**
 * Everything the three kinds share, computed from kind and place instead of at random, so the same
 * seeds give the same ids, counters and photo seeds at every start. Only publishTime moves along
 * with the clock.
 */
function common(kind: number, place: number, { title, by, topics, scene }: Pick<Book, 'title' | 'by' | 'topics' | 'scene'>, pictures: number) {
  // Spreads popularity over 1 to 11, and all counters but one are plain multiples of it. Kind 2 at
  // place 0 gives 10 % 11 + 1 = 11, hence 4807 reads, 32 comments and 319 likes. Place 8 gives 66
  // % 11 + 1 = 1, the case that shows a content without comments.
  const fame = (place * 7 + kind * 5) % 11 + 1
  // Neighbours of one kind lie 31 hours apart and the kinds start 7 hours apart per number: the
  // first article is 8 hours old, the first road book 15, the first video 29. Sorting by time thus
  // mixes the kinds. Places 0, 3, 6 and so on are refined.
  return {
    objectId: idOf(kind, place),
    title,
    publisher: world.users[by].id,
    publishTime: hoursAgo(1 + place * 31 + kind * 7),
    readCount: fame * 437,
    commentCount: fame === 1 ? 0 : fame * 3 - 1,
    likeCount: fame * 29,
    collectCount: fame * 11,
    topicIds: topics.map(String),
    refined: place % 3 === 0,
    photos: Array.from({ length: pictures }, (_, i) => `${scene}-${kind}${place}${i}`),
  }
}

export function bookRecord(book: Book, place: number): Content {
  const stops = book.days.flat()
  // One seed for the cover and one for every picture of the stops. The first book has 1 + 2 + 2 +
  // 1 + 3 = 9 pictures, so it gets 10 seeds.
  const base = common(2, place, book, 1 + stops.reduce((sum, [, , , , , pictures = 0]) => sum + pictures, 0))
  // The slice is a copy without the cover. The splice below uses it up, while base.photos has to
  // stay whole for the record.
  const rest = base.photos.slice(1)
  // The book at place 0 sets out 20 days ago, and each later place 3 days earlier, with the trip's
  // days following one another. Place 1 with two days gets the offsets -23 and -22, well before
  // its publishTime.
  const dates = book.days.map((_, i) => day(-place * 3 - 20 + i, '00:00:00'))
  // Each stop cuts its pictures off the front of rest, so days and stops have to be walked in
  // order. In the first book the first stop takes one seed, the second stop the next two, and
  // nothing is left after the last.
  const itemList = book.days.map((stops, i) => ({
    [dates[i]]: stops.map(([labelName, positionName, latitude, longitude, text, pictures = 0], sort): StopRecord => ({
      labelName,
      positionName,
      latitude,
      longitude,
      sort: sort + 1,
      textAndpicture: [{ text, textPictureSort: 1, picture: rest.splice(0, pictures).map(seed => ({ objectType: constant.articleImg, path: photo(seed, 750, 500) })) }],
    })),
  }))
  // The trip ends where its last stop is. With no stops at all this destructuring throws.
  const [, endPositionName, latitude, longitude] = stops[stops.length - 1]
  return {
    ...base,
    objectType: constant.roadBook,
    desc: book.desc ?? '',
    city: book.city,
    content: book.summary,
    road: {
      itemList,
      travelDays: dates.length,
      travelStartTime: dates[0],
      travelEndTime: dates[dates.length - 1],
      travelFigure: book.companions,
      driverCar: book.car,
      endPositionName,
      endLatitude: String(latitude),
      endLongitude: String(longitude),
    },
  }
}

/**
 * Numbered blocks become pictures and strings become texts, in the order written. Block n reads
 * seed n - 1, and both sizes come from the same seed, so the large picture shows what the small
 * one does.
 */
export function articleRecord(article: Article, place: number): Content {
  // The count of numbered blocks is the number of seeds, with none added for a cover as in a road
  // book.
  const base = common(1, place, article, article.blocks.filter(block => typeof block === 'number').length)
  return {
    ...base,
    objectType: constant.article,
    desc: article.desc ?? '',
    city: article.city,
    content: '',
    content1: article.blocks.map(block => typeof block === 'string'
      ? { content_type: constant.articleText, content: block }
      : { content_type: constant.articleImg, file_name: photo(base.photos[block - 1], 750, 500), originalUrl: photo(base.photos[block - 1], 1500, 1000) }),
  }
}

/**
 * The single seed serves both as cover and as name of the film: the first video has 'desert-400',
 * made of scene, kind 4, place 0 and picture 0. Videos have no city of their own and share one.
 */
function videoRecord(video: Video, place: number): Content {
  const base = common(4, place, video, 1)
  return {
    ...base,
    objectType: constant.adventure,
    desc: '',
    city: '3101',
    content: video.text,
    video: { typeId: String(video.label), playCount: video.plays, isRecommend: Boolean(video.recommended), film: film(base.photos[0]) },
  }
}

/**
 * Each pair of lists is joined before it is mapped, so places run on: the 12 books take 0 to 11
 * and the first of weekendBooks gets 12, with an id ending in 213. Sorting, newest first, comes
 * after the ids are made and doesn't touch them.
 */
export const contents = keep(() => [...[...books, ...weekendBooks].map(bookRecord), ...[...articles, ...shortArticles].map(articleRecord), ...[...videos, ...shortVideos].map(videoRecord)]
  .sort((a, b) => b.publishTime.localeCompare(a.publishTime)))

/**
 * For callers that need the content to exist: an unknown id is refused here, so they get no
 * undefined. It doesn't apply readableFor, so a blocked publisher's content is found as well.
 */
export function contentOf(id: string): Content {
  const content = contents.now.find(({ objectId }) => objectId === id)
  if (!content)
    throw new Refusal(500, '内容不存在或已下架')
  return content
}

// ---- Topics, and collections of road books ----

const topicTexts: [name: string, text: string, scene: Scene, mark?: 'isHot' | 'isNew' | 'isTop'][] = [
  ['探享家的远方', '每一条路都通向另一种生活。写下你走过最远的一段，也许就是别人下一次出发的理由。', 'snow', 'isHot'],
  ['周末不在家', '两天足够去一个新地方。分享你的周末路线，从一箱油开始。', 'lake', 'isTop'],
  ['在路上看风景', '停下来的那几分钟，往往才是旅行本身。', 'sea'],
  ['越野干货铺', '胎压、脱困、勘路、装备。会一点，就多一条路可以走。', 'desert', 'isNew'],
  ['星空下露营', '把帐篷搭在银河边上。新手老手都欢迎，带走垃圾，留下故事。', 'night'],
]

/**
 * Built from contents, which therefore has to be set up first. articleCount covers road books and
 * videos along with articles, and is worked out here once, not at each read.
 */
export const topics = keep(() => topicTexts.map(([topicName, topicExplain, scene, mark], i) => {
  const id = String(i + 1)
  // The read count falls by 15377 for each place: 98214, 82837, 67460 and so on. It stays positive
  // for up to seven topics. A topic has one mark at most, so no more than one of its three flags
  // is 1.
  return {
    id,
    topicName,
    topicExplain,
    totalReadCount: 98_214 - i * 15_377,
    articleCount: contents.now.filter(({ topicIds }) => topicIds.includes(id)).length,
    detailMapUrl: photo(`${scene}-topic${i}`, 750, 420),
    isHot: Number(mark === 'isHot'),
    isNew: Number(mark === 'isNew'),
    isTop: Number(mark === 'isTop'),
    isValid: constant.isTrue,
  }
}))

/**
 * The result follows the order of topics, not that of topicIds, and an id without a topic is left
 * out silently.
 */
export const topicsOf = ({ topicIds }: Content) => topics.now.filter(({ id }) => topicIds.includes(id)).map(({ id, topicName, isValid }) => ({ id, topicName, isValid }))

/**
 * The numbers are positions in books counted from 0, unlike the topics of a book, which count from
 * 1. Position 7 becomes the id ending in 208, so moving a book puts another one into its
 * collection.
 */
const collectionTexts: [name: string, scene: Scene, books: number[]][] = [
  ['此生必驾的西部大环线', 'meadow', [0, 2, 3, 4, 10, 11]],
  ['两天一夜，说走就走', 'lake', [1, 5, 6, 8, 9]],
  ['去看海，也看会发光的海', 'sea', [7]],
  ['沙漠进阶指南', 'desert', [2, 10]],
]

/** The editors' choices of road books. */
export const collections = keep(() => collectionTexts.map(([routesName, scene, books], i) => ({
  id: String(i + 1),
  routesName,
  imageUrl: photo(`${scene}-route${i}`, 750, 460),
  diamondImage: photo(`${scene}-route${i}`, 686, 300),
  isValid: constant.isTrue,
  bookIds: books.map(place => idOf(2, place)),
})))

// ---- What readers make of them ----

interface Mark { user: string, id: string, type: number }

/** `count` things of a kind, the first `from` left out */
const some = (kind: number, type: number, from: number, count: number) => Array.from({ length: count }, (_, i) => ({ id: idOf(kind, from + i), type }))
const others = (type: number, ...ids: number[]) => ids.map(id => ({ id: String(id), type }))
/**
 * Routes use 6 as the kind digit of their ids, which none of the contents here does, so a route's
 * id matches no content.
 */
const routesAt = (...places: number[]) => places.map(place => ({ id: idOf(6, place), type: constant.routeType }))

/** The first user has collected something of every kind, the others have their routes. */
function collectedAtFirst(): Mark[] {
  const [first, ...rest] = world.users
  // The arguments of some are kind, type, first place and count: the road books run from place 3
  // to place 10. The fourteen articles reach beyond the eight written here into shortArticles.
  const things = [
    ...some(1, constant.article, 4, 14),
    ...some(2, constant.roadBook, 3, 8),
    ...some(4, constant.adventure, 2, 5),
    ...others(constant.offline, 1, 2, 9),
    ...others(constant.online, 1002, 1003),
    ...routesAt(0, 3, 11, 13),
    ...others(constant.medal, 501, 504, 508, 512, 514, 516, 518),
  ]
  // The list of four routes is cut shorter from user to user. The second user has all four, the
  // fifth only place 19, the sixth none, and then it starts over, so users without any collection
  // occur too.
  return [
    ...things.map(thing => ({ ...thing, user: first.id })),
    ...rest.flatMap(({ id: user }, i) => routesAt(...[0, 7, 13, 19].slice(i % 5)).map(route => ({ ...route, user }))),
  ]
}

/** What users like and have collected, the newest first */
export const marks = keep(() => ({
  like: [{ user: world.users[0].id, id: idOf(2, 1), type: constant.roadBook }] as Mark[],
  collect: collectedAtFirst(),
}))

/** Things of two kinds may have the same id. */
const isThis = (user: User | undefined, { id, type }: Pick<Mark, 'id'> & { type?: number }) => (mark: Mark) => mark.user === user?.id && mark.id === id && (!type || same(mark.type, type))
/**
 * Without a user nothing matches, because every mark carries a user id; a guest therefore sees
 * everything as neither liked nor collected.
 */
const has = (kind: 'like' | 'collect', user: User | undefined, thing: Parameters<typeof isThis>[1]) => marks.now[kind].some(isThis(user, thing))
const flag = (yes: boolean) => yes ? constant.isTrue : constant.isFalse

/**
 * Brings a mark into the wanted state and tells whether that changed anything. The routes below
 * move a counter only on true, so a repeated request counts once.
 */
function set(kind: 'like' | 'collect', user: User, id: string, type: number, wanted: boolean): boolean {
  // Has to be asked before marks.now is replaced below, or it would compare the new state with
  // itself.
  const changes = has(kind, user, { id, type }) !== wanted
  // The old mark is removed in both cases. Setting one that is already there thus makes no
  // duplicate but moves it to the front, where the newest belongs.
  const rest = marks.now[kind].filter(mark => !isThis(user, { id, type })(mark))
  marks.now[kind] = wanted ? [{ user: user.id, id, type }, ...rest] : rest
  return changes
}

/** Who has published it, as this reader knows him. */
export function publisherOf({ publisher }: Content, reader?: User) {
  // The publisher has to be a known user, as the assertion assumes. The records here meet this,
  // since common takes the id from world.users.
  const user = userOf(publisher)!
  const follows = isFollowing(reader, user)
  // A signature overrides the user's own certifyType. Mutual following is looked at only when the
  // reader follows, so someone who merely follows the reader still counts as not followed.
  return {
    publisher,
    userName: user.nickName,
    nickName: user.nickName,
    icon: user.icon,
    userType: user.userType,
    certifyType: signatureOf(user) ? 97601007 : user.certifyType,
    signatureId: signatureOf(user),
    /** 98901001 both follow, 98901002 followed, 98901003 not */
    isFriend: follows ? isFollowing(user, reader) ? '98901001' : '98901002' : '98901003',
    hasFocus: follows ? constant.addFocus : constant.cancelFocus,
  }
}

/** The counters, and what this reader has done. */
export function countersOf({ objectId: id, objectType: type, readCount, commentCount, likeCount, collectCount }: Content, reader?: User) {
  // The type goes along with the id, so that a mark on another kind of thing with the same id
  // doesn't light up this one.
  return { readCount, commentCount, likeCount, collectCount, isLike: flag(has('like', reader, { id, type })), isCollect: flag(has('collect', reader, { id, type })) }
}

/** What a reader has blocked he never sees again. */
export const readableFor = (reader?: User) => contents.now.filter(({ publisher }) => !blocksOf(reader).some(({ user }) => user.id === publisher))

main.post('/roadbook/v1/like', ({ query, body, me }) => {
  // Any flag other than addLike takes the like back.
  const wanted = same(query.likeFlag, constant.addLike)
  const content = contents.now.find(({ objectId }) => objectId === body.articleId)
  // set stands first on purpose: the mark has to be kept even when the id belongs to no content,
  // and then only the counter is skipped. From 319 likes, a like gives 320, the same like again
  // leaves 320, and taking it back gives 319.
  if (set('like', me, body.articleId, body.likeType, wanted) && content)
    content.likeCount += wanted ? 1 : -1
})

main.post('/roadbook/v1/usercollect', ({ query, body, me }) => {
  const wanted = same(query.collectFlag, constant.addCollect)
  const content = contents.now.find(({ objectId }) => objectId === body.articleId)
  // Activities, routes and medals can be collected as well. They aren't among contents, so for
  // them the mark is all that changes.
  if (set('collect', me, body.articleId, body.collectType, wanted) && content)
    content.collectCount += wanted ? 1 : -1
})
