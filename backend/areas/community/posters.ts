/** Posters for what users share: their templates, the pictures that go with them, and the older site's pages that make some. */
import type { PosterTemplate } from '@/services/api/posters'
import type { ItineraryItem } from '@/services/api/reading'
import { Buffer } from 'node:buffer'
import { constant } from '@/services/words/constant'
import { car, code, landscape, poster, product } from '../../pictures'
import { place, svg } from '../../pictures/motifs'
import { app, main, Refusal } from '../../server'
import { webPage } from '../../web-page'
import { picture, world } from '../../world'
import { contents } from './contents'
import { photo } from './contents/records'

// ---- Pictures that the app names itself ----

const mark = '<g fill="none" stroke="#fff" stroke-width="15" stroke-linecap="round" stroke-linejoin="round"><path d="M164 183 A76 76 0 1 1 188 151"/><path d="M70 146 L106 98 L126 122 L142 104 L196 190"/></g>'
/**
 * A function, so the origin is read when the code is drawn and not when the module loads.
 */
const scan = () => code(`${world.origin}/quro_wap/pages/quroRegister/index`, 168)

/**
 * The names end in jpg or png, but what is drawn is SVG. The extension is part of the key:
 * car2.jpg and car2.png are two different pictures.
 */
const fixed: Record<string, () => string> = {
  'quro_log_bac.jpg': () => svg(212, 84, `${place(mark, -22, -18, 0.5)}<text x="88" y="55" fill="#fff" font-family="Arial,sans-serif" font-size="38" font-weight="700" letter-spacing="3">Quro</text>`),
  'quro_circle_logo.jpg': () => svg(168, 168, `<rect width="168" height="168" fill="#1e4544"/>${place(mark, 0, 0, 0.7)}`),
  'mini_scan_pic.jpg': scan,
  'app_scan_pic.jpg': scan,
  'car.jpg': () => poster('dusk-suv-green', 670, 1000),
  'car2.jpg': () => car('suv-green', 670, 562),
  'car2.png': () => poster('meadow-suv-green', 750, 620),
  'car3.jpg': () => poster('snow-pickup-copper', 670, 1000),
  'shijia1.jpg': () => poster('desert-pickup-green', 670, 1000),
  'shijia2.jpg': () => landscape('desert-drive', 670, 562),
  'article.jpg': () => landscape('lake-article', 670, 562),
  'title_bac_1.jpg': () => landscape('meadow-road', 670, 1000),
  'title_bac_2.jpg': () => landscape('forest-words', 670, 1000),
  'title_bac_3.jpg': () => landscape('night-camp', 670, 562),
  'active2.jpg': () => landscape('night-fire', 670, 1000),
  'pic_bac.jpg': () => product('mug-pine-1', 670, 750),
}
// Each name gets an address of its own, and the content type must be sent along, since the
// extension says something else. The picture is drawn anew at each request that reaches the
// server; caches may keep it for 86400 seconds, a day.
for (const [file, draw] of Object.entries(fixed))
  app.get(`/miniProgram-static/${file}`, c => c.body(draw(), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' }))

// ---- Templates ----

const yes = constant.isTrue
const no = constant.isFalse

/**
 * The kept ids are texts, so an id that comes as a number is turned into one before comparing.
 */
const contentOf = (id: unknown) => contents.now.find(({ objectId }) => objectId === String(id))
/**
 * Each day is an object whose values are lists of stops. Both levels are flattened, so a day with
 * two stops and a day with one become a single list of three in travel order. Contents without a
 * road give undefined, which callers use as the sign that there is none.
 */
const stopsOf = (id: unknown) => contentOf(id)?.road?.itemList.flatMap(day => Object.values(day)).flat() as ItineraryItem[] | undefined

/** A road book's stops, joined as on a map. */
app.get('/poster/road/:id', (c) => {
  // The latitude is negated because y grows downwards in SVG; otherwise north would lie at the
  // bottom.
  const points = (stopsOf(c.req.param('id')) ?? []).map(({ latitude, longitude }) => [Number(longitude), -Number(latitude)])
  const spans = [0, 1].map((axis) => {
    const values = points.map(point => point[axis])
    // A span of 0, from a single stop or stops in one line, becomes 1, so that the scaling below
    // never divides by zero.
    return { from: Math.min(...values), size: Math.max(...values) - Math.min(...values) || 1 }
  })
  // Fits the stops into 600 by 334 with a margin of 40: longitudes 100, 101 and 102 land at 40,
  // 300 and 560. The axes are scaled apart, so the route fills the picture and true proportions
  // are lost.
  const at = points.map(([x, y]) => [40 + 520 * (x - spans[0].from) / spans[0].size, 40 + 254 * (y - spans[1].from) / spans[1].size].map(Math.round))
  // The first and the last stop get the larger circle of 13, those between them 8.
  const dots = at.map(([x, y], i) => `<circle cx="${x}" cy="${y}" r="${i && i < at.length - 1 ? 8 : 13}" fill="#fff" stroke="#1e4544" stroke-width="5"/>`).join('')
  // Each pair turns into text with a comma, so two points give M40,294 L560,40. The dots follow
  // the path in the drawing and so lie over it.
  return c.body(svg(600, 334, `<path d="M${at.join(' L')}" fill="none" stroke="#fff" stroke-width="7" stroke-linejoin="round" stroke-linecap="round" stroke-dasharray="2 15"/>${dots}`), 200, { 'content-type': 'image/svg+xml' })
})

/**
 * Leaves out what templatesOf fills in for each template.
 */
type Look = Omit<PosterTemplate, 'id' | 'posterCode' | 'objectId' | 'qrCode'>

/**
 * For posters that take title and picture from the shared content, so neither is set here. These
 * presets are spread first in the looks below, and whatever a look names after them wins.
 */
const ownWords: Look = { autoObtainTitle: yes, autoObtainImg: yes, canEditTitle: yes, canEditSubTitle: yes, subTitle: '把路走成故事', shareWord: '这条路，我想和你再走一遍' }
const setWords: Look = { autoObtainTitle: no, autoObtainImg: no, canEditTitle: no, canEditSubTitle: yes, shareWord: '山野见' }

/** What the editors have laid out, by the position */
const looks: Record<number, () => Look[]> = {
  34621001: () => [{ ...setWords, canEditSubTitle: no, layoutId: 90011001, aliyunImg: picture('land', 'forest-invite', 670, 1000), title: '结伴去山野', subTitle: '扫码注册，一起出发', shareWord: '邀你加入 Quro' }],
  34621002: () => [{ ...setWords, layoutId: 90011002, aliyunImg: picture('car', 'suv-green', 670, 562), title: '我的新伙伴', subTitle: '下一站，山野' }],
  34621003: () => [{ ...setWords, layoutId: 90011001, aliyunImg: picture('poster', 'desert-pickup-green', 670, 1000), title: '来开一圈', subTitle: '预约试驾，感受越野' }],
  // The order of the looks is part of their ids: the first one here becomes 346210041, the second
  // 346210042. Swapping them would make a known id mean the other layout.
  34621004: () => [{ ...ownWords, layoutId: 90011001 }, { ...setWords, layoutId: 90011002, aliyunImg: picture('land', 'lake-words', 670, 562), title: '写在路上的字', subTitle: '读一读，再出发' }],
  34621005: () => [{ ...ownWords, canEditTitle: no, layoutId: 90011003, subTitle: '名额有限，先到先得', shareWord: '一起去吧' }, { ...setWords, canEditSubTitle: no, layoutId: 90011002, aliyunImg: picture('land', 'night-fire', 670, 562), title: '周末，山里见' }],
  // The layout ids of this position are texts, those of the others numbers.
  34621006: () => [
    { ...ownWords, layoutId: '90011004' },
    { ...setWords, layoutId: '90011002', aliyunImg: picture('land', 'meadow-book', 670, 562), title: '下一段路，等你同行', subTitle: '点开看完整路书' },
    { ...ownWords, layoutId: '90011004', autoObtainImg: no, aliyunImg: picture('land', 'dusk-book', 670, 1000), subTitle: '' },
  ],
  // Has neither title, picture nor layout of its own; in the detail, title and picture are filled
  // in by default.
  34621007: () => [{ ...setWords, shareWord: '好物值得分享' }],
}

function templatesOf(position: string, id: unknown, path = ''): PosterTemplate[] {
  // Undefined unless the shared content is a road book; then the map picture and the names of both
  // ends are spread over each look. A road book needs at least one stop for this.
  const road = stopsOf(id)
  const ends = road && { roadImg: `${world.origin}/poster/road/${id}`, startPosition: road[0].positionName, endPosition: road[road.length - 1].positionName }
  // The site's pages are expected one port below this server: an origin ending in 8081 gives 8080.
  const site = world.origin.replace(/\d+$/, port => String(Number(port) - 1))
  // A full address is kept as it is. With others a leading slash is taken off, so /a/b and a/b
  // lead to the same page.
  const address = /^https?:/.test(path) ? path : `${site}/quro_new_h5/${path.replace(/^\//, '')}`
  // A position without looks gives an empty list and no error; the detail below builds its refusal
  // on that.
  return (looks[Number(position)]?.() ?? []).map((look, i) => {
    const posterCode = `P${position}${i + 1}`
    // The number of the look travels along as poster, joined with & if the address already has a
    // query and with ? if not.
    const scanned = code(`${address}${address.includes('?') ? '&' : '?'}poster=${i + 1}`, 360)
    // The code is put into the answer as a data address, so showing it takes no further request.
    // Without a matching content articleImgs is undefined.
    return { ...look, ...ends, id: `${position}${i + 1}`, posterCode, objectId: id as string, articleImgs: contentOf(id)?.photos.map(seed => photo(seed, 750, 1000)), qrCode: `data:image/svg+xml;base64,${Buffer.from(scanned).toString('base64')}` }
  })
}

main.post('/poster/posterTemplate/pageValid', ({ body: { position, id, path } }) => {
  // Tested here because templatesOf would answer an unknown position with an empty list instead of
  // a refusal.
  if (!looks[position])
    throw new Refusal(500, '海报位置不存在')
  return templatesOf(position, id, path)
})

main.get('/poster/posterTemplate/detail/{id}', ({ params: { id } }) => {
  // The last digit of the id is the number of the look and the rest its position: 346210042 is
  // asked as 34621004. This holds for up to nine looks a position. The first road book among the
  // contents serves as the shared one.
  const [template] = templatesOf(id.slice(0, -1), contents.now.find(({ road }) => road)?.objectId).filter(template => template.id === id)
  if (!template)
    throw new Refusal(500, '海报模板不存在')
  // Templates that take title or picture from the content have none of their own, so the detail
  // shows defaults for them.
  return { ...template, title: template.title ?? '海报标题', aliyunImg: template.aliyunImg ?? picture('land', 'forest-words', 670, 1000) }
})

main.post('/poster/savePoster', ({ body, me }) => {
  // The user id may come as a number and is compared as text. The picture must already have a web
  // address; nothing is kept here, only checked.
  if (String(body.userId) !== me.id || !body.imgUrl?.startsWith('http') || !body.posterCode)
    throw new Refusal(500, '海报信息不完整')
  return true
})

// ---- The older site's pages with posters of an order ----

app.get('/quro_wap/pages/plcard-list/index', c => c.html(webPage('选择海报', '<h1></h1><p></p><div></div>', `
const order = JSON.parse(query.params)
document.querySelector('h1').textContent = '我的' + order.title
document.querySelector('p').textContent = order.nickName + '，选一张海报，告诉朋友你的好消息。'
for (const [i, src] of ${JSON.stringify(['forest-suv-green~我的新伙伴~下一站，山野', 'dusk-suv-green~提车啦~一起去看日落'].map(seed => picture('poster', seed, 750, 1200)))}.entries()) {
  const image = document.querySelector('div').appendChild(new Image())
  image.src = src
  image.onclick = () => tell({ type: 'link', url: '/pagesIndex/share-placard/index?data=' + encodeURIComponent(JSON.stringify({ src, posterCode: 'P3462100' + i, type: order.type, id: order.id, layoutId: 90011001, templateId: i })) })
}`)))
app.get('/quro_wap/pages/plcard/index', c => c.html(webPage('海报', '<img>', 'document.querySelector("img").src = query.src')))
