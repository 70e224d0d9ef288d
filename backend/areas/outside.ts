/** Services around the back ends: drawn pictures and the map's reverse geocoding. */
import type { RegionRecord } from '@/services/places/regions'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { citiesOf, regionApi, regionList, standsAlone } from '@/services/places/regions'
import { car, code, landscape, portrait, poster, product } from '../pictures'
import { cabin, equipment } from '../pictures/equipment'
import { icon, invitations, levelBadge, levelGround } from '../pictures/icons'
import { medal } from '../pictures/medals'
import { photo } from '../pictures/photos'
import { banner, scene } from '../pictures/scenes'
import { scratch } from '../pictures/scratch'
import { app, main } from '../server'
import { keep, world } from '../world'

// Every film name leads to the same file, which is read from disk at each request.
app.on('GET', ['/picture/film/:file', '/miniProgram-static/partner.mp4'], c => c.body(readFileSync(join(__dirname, '../pictures/drive.mp4')), 200, { 'content-type': 'video/mp4', 'cache-control': 'public, max-age=86400' }))

// Draws a picture on request: the kind in the path picks the drawing function, and the file name
// carries its seed and size.
app.get('/picture/:kind/:file', (c) => {
  // The first group is greedy, so a seed may contain hyphens itself: forest-line0-750x640.svg
  // gives the seed forest-line0, 750 wide and 640 high. A name of another form is still drawn,
  // with the seed any at 750 by 500.
  const [, seed, width, height] = /^(.*)-(\d+)x(\d+)\.svg$/.exec(c.req.param('file')) ?? ['', 'any', '750', '500']
  const draw = { land: landscape, photo, car, poster, face: portrait, thing: product, scene, banner, icon, code, cabin, equipment, scratch, medal }[c.req.param('kind')]
  if (!draw)
    return c.notFound()
  return c.body(draw(seed, Number(width), Number(height)), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' })
})

// Pictures that the app names itself.
const levelOf = (file: string) => Number(/\d/.exec(file)![0])
// The pattern in the path admits only levels 0 to 5, so levelOf is sure to find a digit. A g as
// the second letter, as in lg3.png, asks for the other form of the badge. The names end in png but
// SVG is sent, which the content type has to say.
app.get('/app-asset/assets/levelicon/:file{lg?[0-5].png}', c => c.body(levelBadge(levelOf(c.req.param('file')), c.req.param('file')[1] === 'g'), 200, { 'content-type': 'image/svg+xml' }))
app.get('/app-asset/assets/topbannerbg/:file{lv[0-5].png}', c => c.body(levelGround(levelOf(c.req.param('file'))), 200, { 'content-type': 'image/svg+xml' }))
app.get('/miniProgram-static/:file{gift.png|task.png}', c => c.body(invitations[c.req.param('file')], 200, { 'content-type': 'image/svg+xml' }))

// The file store: it takes a file under a policy and shows it under its key.
const files = keep(() => new Map<string, { content: ArrayBuffer, type: string }>())

// The dir must stay files/, because the download below looks files up under that prefix; the
// signature is the one that the upload compares.
main.get('/app/common/genSignature', () => ({ accessId: 'stand-in', policy: 'policy', signature: 'signature', dir: 'files/', host: `${world.origin}/files`, expire: Date.now() + 600_000 }))

app.post('/files', async (c) => {
  const form = await c.req.formData()
  const file = form.get('file') as File
  // A wrong signature or a missing file ends in 403 before anything is stored.
  if (form.get('signature') !== 'signature' || !file)
    return c.body(null, 403)
  // Stored under the full key that the form names, so a second upload with the same key replaces
  // the first.
  files.now.set(String(form.get('key')), { content: await file.arrayBuffer(), type: file.type })
  return c.body(null, 204)
})

// The shop keeps pictures of its own.
app.post('/api2/uploadPic', async (c) => {
  const token = c.req.header('authorization')
  const file = (await c.req.formData()).get('file') as File | null
  // Failure is told by the code 20001 in the body, while the HTTP status stays 200. A token has to
  // be shop- followed by the id of a known user.
  if (!file || (token && !world.users.some(({ id }) => token === `shop-${id}`)))
    return c.json({ code: 20001, message: '图片上传失败' })
  // Files are never deleted, so the count does not fall and each upload here gets a new number.
  const name = `shop-${files.now.size}.png`
  // The prefix belongs to the key but not to the name, so that the returned address finds the
  // picture through the route below.
  files.now.set(`files/${name}`, { content: await file.arrayBuffer(), type: file.type })
  return c.json({ code: 10000, message: '操作成功', queryResult: { list: [`${world.origin}/files/${name}`], total: 1 } })
})

// Sends a file back with the type it was uploaded with.
app.get('/files/:name', (c) => {
  const file = files.now.get(`files/${c.req.param('name')}`)
  return file ? c.body(file.content, 200, { 'content-type': file.type }) : c.notFound()
})

/** The map service numbers places by the national standard, and not as the back ends do. */
const standard: Record<string, string> = createRequire(__filename)('gb2260/lib/201607.json')

// Finds the city nearest to a point and describes it in the map service's form. Its coordinates
// are those of the listed city, so the district is simply the first that fits, not the one around
// the point.
app.get('/v3/geocode/regeo', async (c) => {
  const [longitude, latitude] = c.req.query('location')!.split(',').map(Number)
  // Squared degrees without the root are enough, since the values are only compared with each
  // other.
  const distance = (region: RegionRecord) => (Number(region.longitude) - longitude) ** 2 + (Number(region.latitude) - latitude) ** 2
  const cities = regionList(await regionApi()).flatMap(province => citiesOf(province).map(city => ({ province, city })))
  const { province: { region_name: province, region_code }, city: { region_name: name } } = cities.sort((a, b) => distance(a.city) - distance(b.city))[0]
  // The first two digits of a code stand for the province, which keeps places of the same name
  // elsewhere out of the search.
  const inside = Object.keys(standard).filter(code => code.startsWith(region_code.slice(0, 2)))
  // The city is matched by its exact name, so both lists must spell it alike.
  const city = inside.find(code => standard[code] === name)!
  // Codes ending in 00 are provinces and cities, not districts. In a municipality, where province
  // and city share a name, the first district of the province is taken; elsewhere the first with
  // the city's four digits, passing over 市辖区. For Hangzhou, 330100, that leads to 330102. A city
  // without districts falls back to its own code, and the answer then leaves the district empty.
  const adcode = inside.find(code => province === name ? !code.endsWith('00') : code.startsWith(city.slice(0, 4)) && !code.endsWith('00') && standard[code] !== '市辖区') ?? city
  // Of a municipality, and of a town that belongs to no city, the real service leaves the city empty, as it does with the district of a city that has none.
  return c.json({ status: '1', info: 'OK', regeocode: { addressComponent: {
    province,
    city: province === name || standsAlone(city) ? [] : name,
    district: adcode.endsWith('00') ? [] : standard[standsAlone(city) ? city : adcode],
    adcode: standsAlone(city) ? city : adcode,
  } } })
})
