/** Pictures that the stand-in draws itself, so that screens look as they will with real ones. */
import { renderSVG } from 'uqr'
import { colours, floors, goods, services, thing } from './goods'
import { landscape } from './landscape'
import { chance, isBody, named, paints, pick, place, svg, vehicle, vehicleFront } from './motifs'

export { landscape }

/** What a seed like "pickup-copper-front" asks for; what it leaves open is left to chance. */
function wish(seed: string, random: () => number) {
  const words = seed.split('-')
  const paint = pick(random, paints)
  const rack = random() < 0.6
  // "pickup-copper-front" gives the copper paint, the pickup and the front view. With no shape
  // among the words, `shape` is undefined and `vehicle` falls back to its own default, the suv.
  // "plain" takes the rack away; no word forces one.
  return {
    paint: named[words.find(word => word in named) as keyof typeof named] ?? paint,
    shape: words.find(isBody),
    rack: words.includes('plain') ? false : rack,
    front: words.includes('front'),
    bare: words.includes('bare'),
  }
}

/** A vehicle alone, on a soft studio floor. Its seed may name shape, paint and view, and "bare" for no ground at all. */
export function car(seed: string, width: number, height: number): string {
  const { paint, shape, rack, front, bare } = wish(seed, chance(`car${seed}`))
  // The vehicle is 400 × 190 units; 440 × 240 leaves it a margin. At 880 × 480 the scale is 2,
  // `left` 40 and `floor` 440, so the vehicle reaches from 60 down to 440.
  const scale = Math.min(width / 440, height / 240)
  const left = (width - 400 * scale) / 2
  const floor = height * 0.5 + 100 * scale
  return svg(width, height, `
    <defs><linearGradient id="b" x2="0" y2="1"><stop stop-color="#eef1f0"/><stop offset=".7" stop-color="#dfe5e3"/><stop offset="1" stop-color="#c7d0cd"/></linearGradient>
    <radialGradient id="d"><stop stop-color="#101616" stop-opacity=".45"/><stop offset="1" stop-color="#101616" stop-opacity="0"/></radialGradient></defs>
    ${bare ? '' : `<rect width="${width}" height="${height}" fill="url(#b)"/>`}
    <ellipse cx="${width / 2}" cy="${floor - 2}" rx="${(front ? 130 : 210) * scale}" ry="${16 * scale}" fill="url(#d)"/>
    ${place(front ? vehicleFront(paint) : vehicle(paint, { shape, rack }), left, floor - 190 * scale, scale)}`)
}

/**
 * What an advertisement shows: a vehicle large in its place, and a few words.
 * The seed is "snow-suv-green~headline~line below"; the scene comes first.
 */
export function poster(seed: string, width: number, height: number): string {
  // Missing parts become empty text. Only the look feeds the lots and the scene, so a new headline
  // keeps the same vehicle and the same land.
  const [look, title = '', line = ''] = seed.split('~')
  const { paint, shape, rack, front } = wish(look, chance(`poster${look}`))
  // From the front the drawing fills only units 94 to 306 of its 400, so even with the larger
  // factor it comes out narrower: at a width of 750 the side view takes 660, the front about 417.
  const scale = width * (front ? 1.05 : 0.88) / 400
  const floor = height * 0.88
  // Glare over the headlamps, which `vehicleFront` has at x 136 and, mirrored, at 264, both at y
  // 106: 84 units above the floor at 190. Whoever moves them there must move these too.
  const lamps = [136, 264].map(x => `<circle cx="${width / 2 + (x - 200) * scale}" cy="${floor - 84 * scale}" r="${70 * scale}" fill="url(#beam)"/>`).join('')
  // Ends up inside the SVG of `landscape`, so its ids must differ from s, g, w and l there. Being
  // more than an empty string, it also keeps the landscape from adding its own vehicle or tent.
  // Without a title the veil is left out.
  const guest = `
    <linearGradient id="veil" x2="0" y2="1"><stop offset=".65" stop-color="#0d1c22" stop-opacity=".65"/><stop offset="1" stop-color="#0d1c22" stop-opacity="0"/></linearGradient>
    ${title && `<rect width="${width}" height="${height * 0.42}" fill="url(#veil)"/>`}
    <radialGradient id="shade"><stop stop-color="#101616" stop-opacity=".6"/><stop offset="1" stop-color="#101616" stop-opacity="0"/></radialGradient>
    <radialGradient id="beam"><stop stop-color="#fff3cf" stop-opacity=".75"/><stop offset="1" stop-color="#fff3cf" stop-opacity="0"/></radialGradient>
    <ellipse cx="${width / 2}" cy="${floor - 2}" rx="${(front ? 130 : 205) * scale}" ry="${15 * scale}" fill="url(#shade)"/>
    ${place(front ? vehicleFront(paint) : vehicle(paint, { shape, rack }), (width - 400 * scale) / 2, floor - 190 * scale, scale)}
    ${front ? lamps : ''}
    <g fill="#ffffff" font-family="'PingFang SC','Noto Sans CJK SC','Microsoft YaHei',sans-serif" text-anchor="middle">
      <text x="${width / 2}" y="${height * 0.2}" font-size="${width * 0.088}" font-weight="600" letter-spacing="${width * 0.012}">${title}</text>
      <text x="${width / 2}" y="${height * 0.2 + width * 0.075}" font-size="${width * 0.036}" opacity=".85" letter-spacing="${width * 0.004}">${line}</text>
    </g>`
  return landscape(look, width, height, guest)
}

/** A face in a few shapes: enough to tell people apart in a list. */
export function portrait(seed: string, size: number): string {
  const random = chance(`face${seed}`)
  const [ground, coat] = pick(random, [['#cfe0d8', '#1e4544'], ['#f1dcc3', '#8a4f2a'], ['#d6dfe9', '#33506a'], ['#e8d8d8', '#7a3f48'], ['#e4e3cf', '#5d6138'], ['#d9d6e6', '#4b4474']])
  const skin = pick(random, ['#f2cfae', '#e8b98f', '#d9a273', '#f6d9bf'])
  const hair = pick(random, ['#22201f', '#3a2a22', '#4d3a2c', '#1c2326'])
  const long = random() < 0.45
  // The order of these draws fixes the faces: a new trait belongs after this one, or known seeds
  // change their look.
  const cap = random() < 0.3
  // Painted from back to front: long hair lies behind coat and face, the fringe and the cap on
  // top.
  return svg(size, size, `<g transform="scale(${size / 100})"><rect width="100" height="100" fill="${ground}"/>
    ${long ? `<path fill="${hair}" d="M26 46 C24 14 76 14 74 46 L78 78 H22Z"/>` : ''}
    <path fill="${coat}" d="M14 104 C16 76 36 72 50 72 C64 72 84 76 86 104Z"/><rect x="42" y="58" width="16" height="19" rx="8" fill="${skin}"/>
    <path fill="${skin}" d="M31 42 C31 22 69 22 69 42 C69 58 60 67 50 67 C40 67 31 58 31 42Z"/>
    <path fill="${hair}" d="M29 43 C26 16 74 12 71 43 C68 33 62 30 52 31 C42 32 33 32 29 43Z"/>
    ${cap ? `<path fill="${coat}" d="M29 34 C30 12 70 12 71 34Z"/><rect x="27" y="32" width="54" height="5" rx="2.5" fill="${coat}"/>` : ''}
    <circle cx="42" cy="46" r="2.1" fill="#2a2320"/><circle cx="58" cy="46" r="2.1" fill="#2a2320"/>
    <path d="M43 56 Q50 61 57 56" fill="none" stroke="#9a5a45" stroke-width="2" stroke-linecap="round"/></g>`)
}

/**
 * Something from the shop: `mug-pine-1`. The number is the view: on a studio floor, out in the country, or laid flat.
 * What a seed leaves open is drawn by lot.
 */
export function product(seed: string, width: number, height = width): string {
  const random = chance(`thing${seed}`)
  const [kind, colour, view] = seed.split('-')
  // An unknown kind becomes one of the goods; services come up only when the seed names them.
  const known = goods[kind] || services[kind] ? kind : pick(random, Object.keys(goods))
  const drawn = thing(known, colours[colour] ?? pick(random, Object.values(colours)))
  const ground = pick(random, ['#f1eee6', '#eaefed', '#f0eeee', '#e9edf0', '#f2ece2'])
  const size = Math.min(width, height)
  // Puts the floor line of the drawing, which is 200 units square, on `floor`; a kind without an
  // entry in `floors` counts as standing at 160. In a 400 square with scale 0.72 and floor 360
  // that one is 288 wide and begins at x 56, y 129.6.
  const stand = (scale: number, floor: number) => `<ellipse cx="${width / 2}" cy="${floor}" rx="${size * scale * 0.38}" ry="${size * scale * 0.03}" fill="#101616" opacity=".18"/>
    ${place(drawn, width / 2 - size * scale / 2, floor - size * scale * (floors[known] ?? 160) / 200, size * scale / 200)}`
  // Kind and colour are joined without a "-", so "mugpine" names no scene, and the empty guest
  // leaves the lot to forest, desert and snow.
  if (view === '2')
    return svg(width, height, landscape(`${kind}${colour}`, width, height, '') + stand(0.72, height * 0.9))
  const studio = `<defs><radialGradient id="p" cy=".38" r=".8"><stop stop-color="#fff"/><stop offset="1" stop-color="${ground}"/></radialGradient></defs><rect width="${width}" height="${height}" fill="url(#p)"/>`
  if (view === '3')
    return svg(width, height, `<rect width="${width}" height="${height}" fill="#d8ccb6"/><g transform="rotate(-12 ${width / 2} ${height / 2})">${place(drawn, (width - size) / 2, (height - size) / 2, size / 200)}</g>`)
  // Also taken for a missing view and for numbers other than 2 and 3.
  return svg(width, height, studio + stand(1.05, height / 2 + size * 0.34))
}

/** A text as a QR code. */
export const code = (text: string, size: number) => renderSVG(text).replace('<svg ', `<svg width="${size}" height="${size}" `)
