/** What the report of a user's year is made of: backgrounds, marks, and the picture between its first pages. */
import { place, svg, vehicle, vehicleFront } from './motifs'
import { scene } from './scenes'

/**
 * The height is more than twice the width, which makes scene choose its tall view.
 */
const [WIDTH, HEIGHT] = [750, 1624]
const tall = (name: string) => () => scene(name, WIDTH, HEIGHT)
/** By the numbers of the report's pages */
const grounds = ['', 'dawn', 'ridge', 'forest', 'lake', 'camp', 'dune', 'gear', 'rest', 'summit', 'dusk']

const green = { body: '#2f5a52', dark: '#123130', glass: '#1d2b30', trim: '#22282a' }

/** A vehicle that waits in the dark, with its lamps on. */
function waiting() {
  // The lamps sit 44 to either side of the middle at 375. They are in pixels of the whole picture,
  // not in units of the scene, and have to move along with the vehicle and its shadow.
  const lamps = [331, 419].map(x => `<circle cx="${x}" cy="930" r="150" fill="url(#beam)"/>`).join('')
  return svg(WIDTH, HEIGHT, `${scene('night', WIDTH, HEIGHT)}<defs><radialGradient id="beam"><stop stop-color="#fff3cf" stop-opacity=".85"/><stop offset=".25" stop-color="#ffd678" stop-opacity=".3"/><stop offset="1" stop-color="#ffd678" stop-opacity="0"/></radialGradient></defs>
    <ellipse cx="375" cy="1012" rx="150" ry="14" fill="#000" opacity=".6"/>${place(vehicleFront(green), 175, 824, 1)}${lamps}`)
}

/** A tunnel, seen from within. Its far end is open: grown thirty times, that is all there is to see. */
function tunnel() {
  // Grown thirty times, the opening has a radius of 34 × 30 = 1020, and the corners are only 894
  // from the middle. An end below 30 would leave some wall in them.
  const [x, y, end] = [WIDTH / 2, HEIGHT / 2, 34]
  // One shade for each of the ten rings, from the far end outwards, so both counts must agree.
  const shades = ['#f3d9a4', '#cfa878', '#9c8069', '#6f665f', '#4d5255', '#374247', '#27343a', '#1b272d', '#121c21', '#0b1317']
  const rings = Array.from({ length: 10 }, (_, at) => end * 1.5 ** at)
  // Two half arcs, since SVG leaves out an arc that ends where it starts.
  const circle = (r: number) => `M${x - r} ${y} a${r} ${r} 0 1 0 ${2 * r} 0 a${r} ${r} 0 1 0 ${-2 * r} 0Z`
  // Both circles run the same way round, so without evenodd the inner one would be filled and the
  // far end closed. The factor 1.52, against 1.5 between rings, lets each wall reach under the
  // next: the first goes to 51.7, the second begins at 51, and no seam shows.
  const walls = rings.map((r, at) => `<path fill-rule="evenodd" fill="${shades[at]}" d="${circle(r * 1.52)} ${circle(r)}"/>`).join('')
  const lamps = rings.slice(1).flatMap(r => [-1, 1].map(side => `<ellipse cx="${x + side * r * 0.74}" cy="${y - r * 0.74}" rx="${r * 0.07}" ry="${r * 0.045}" fill="#ffe9b0"/>`)).join('')
  const lines = rings.slice(1).map(r => `<path fill="#e9d9b8" opacity=".8" d="M${x - r * 0.02} ${y + r * 0.8} h${r * 0.04} l${r * 0.01} ${r * 0.2} h${-r * 0.06}Z"/>`).join('')
  // The road covers the walls but starts along the lower rim of the opening, about 34 from the
  // middle, which keeps the far end clear.
  return svg(WIDTH, HEIGHT, `<defs><linearGradient id="road" gradientUnits="userSpaceOnUse" x2="0" y1="${y}" y2="${HEIGHT}"><stop stop-color="#8a7660"/><stop offset=".3" stop-color="#2c3a3e"/><stop offset="1" stop-color="#0b1417"/></linearGradient></defs>
    ${walls}<path fill="url(#road)" d="M${x - 22} ${y + 27} Q${x} ${y + 40} ${x + 22} ${y + 27} L${WIDTH + 420} ${HEIGHT} H-420Z"/>${lines}${lamps}`)
}

const badge = (color: string) => () => svg(320, 152, `<g fill="${color}" font-family="DIN Alternate, Roboto, sans-serif" text-anchor="middle"><text x="160" y="92" font-size="104" font-weight="700" letter-spacing="6">2025</text><text x="160" y="140" font-size="30" font-family="PingFang SC, Noto Sans CJK SC, sans-serif" letter-spacing="14">年度报告</text></g>`)

function note(more = '') {
  return () => svg(96, 96, `<circle cx="48" cy="48" r="46" fill="#000" fill-opacity=".35" stroke="#fff" stroke-opacity=".8" stroke-width="3"/>
  <path fill="none" stroke="#fff" stroke-width="5" stroke-linejoin="round" d="M38 64 V32 L66 26 V58"/><ellipse cx="32" cy="65" rx="8" ry="6.5" fill="#fff"/><ellipse cx="60" cy="59" rx="8" ry="6.5" fill="#fff"/>${more}`)
}

/**
 * Each value is a function, so nothing is drawn while loading. The empty name at index 0 makes
 * 1.png the waiting vehicle; dawn becomes 2.png, and dusk, at index 10, becomes 11.png.
 */
export const yearPictures: Record<string, () => string> = {
  ...Object.fromEntries(grounds.map((name, at) => [`${at + 1}.png`, name ? tall(name) : waiting])),
  'bg.png': tall('clearing'),
  'bg-car.png': () => svg(560, 280, `<ellipse cx="280" cy="252" rx="240" ry="12" fill="#000" opacity=".5"/>${place(vehicle(green), 30, 14, 1.25)}`),
  'transition.png': tunnel,
  'year-black.png': badge('#212121'),
  'year-white.png': badge('#ffffff'),
  'music.png': note(),
  'pause.png': note('<path d="M22 74 L74 22" stroke="#fff" stroke-width="5" stroke-linecap="round"/>'),
}
