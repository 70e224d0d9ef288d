/** What people photograph on their way: the land, each other, what they carry, and the road from above. */
import { colours, floors, thing } from './goods'
import { landscape } from './landscape'
import { chance, paints, pick, place, svg } from './motifs'
import { scene } from './scenes'

/**
 * `scenes` are for `people`, `things` for `carried`, the rest for the view from above. Each thing
 * is a kind and a colour, and the colour must exist in `colours`, as nothing steps in for it.
 */
interface Mood { scenes: string[], ground: string, trees: string[], road: string, things: string[] }

/** By the word that a seed begins with, as landscapes are */
const moods: Record<string, Mood> = {
  dusk: { scenes: ['ridge', 'rest', 'dusk'], ground: '#8a5a30', trees: ['#6b4a35', '#a5592c', '#c98a3c', '#7c3f26'], road: '#4a4543', things: ['mug-rust', 'cap-sand'] },
  forest: { scenes: ['gear', 'forest'], ground: '#35584e', trees: ['#274a40', '#3f6b5d', '#4d7a5f', '#2f5a4a'], road: '#7d8a85', things: ['bag-pine', 'stove-rust'] },
  desert: { scenes: ['dune'], ground: '#d9aa6c', trees: ['#a98a52'], road: '#b98a56', things: ['cap-pine', 'bag-rust'] },
  snow: { scenes: ['summit'], ground: '#e6ecef', trees: ['#35505c', '#4a6a78', '#c9d8df'], road: '#8fa1ab', things: ['jacket-rust', 'mug-pine'] },
  night: { scenes: ['camp'], ground: '#16303a', trees: ['#0e1f27', '#1b3842'], road: '#2c4048', things: ['lamp-black'] },
  meadow: { scenes: ['dawn', 'gear'], ground: '#93a861', trees: ['#45613f', '#5f7f4b', '#7c9a55'], road: '#c2b48a', things: ['chair-pine', 'mug-snow'] },
  lake: { scenes: ['lake'], ground: '#5b7f79', trees: ['#34514a', '#4a6f5d', '#c98a3c'], road: '#a9a58c', things: ['bag-pine', 'chair-pine'] },
  sea: { scenes: ['dusk', 'lake'], ground: '#d8c3a0', trees: ['#8a9a6a', '#6f8460'], road: '#8d8a83', things: ['chair-rust', 'cap-navy'] },
}

/** A road that winds through the land, with one vehicle on it. */
function fromAbove(seed: string, width: number, height: number, { ground, trees, road }: Mood) {
  const random = chance(`above${seed}`)
  const size = Math.min(width, height)
  const [turns, swing, start] = [2 + random() * 2.5, width * (0.12 + random() * 0.14), random() * 6]
  // Where the road is at height y. Its line, the trees, the vehicle and its direction all ask
  // this, so they agree. Both waves together reach at most 1.3 × 0.26 of the width, so the middle
  // of the road stays between about 0.16 and 0.84.
  const middle = (y: number) => width / 2 + swing * Math.sin(start + turns * y / height) + swing * 0.3 * Math.sin(2.3 * turns * y / height)
  const line = Array.from({ length: 41 }, (_, step) => `${middle(height * step / 40).toFixed(1)} ${(height * step / 40).toFixed(1)}`).join(' L')
  // A land with a single colour of tree, the desert, gets 40 tries instead of 260.
  const crowns = Array.from({ length: trees.length > 1 ? 260 : 40 }, () => {
    const [x, y, r] = [random() * width, random() * height, size * (0.022 + random() * 0.035)]
    // The road is 0.05 of the size to either side, so about 0.02 stays free beside it. At a size
    // of 500 a crown of radius 20 is dropped when it is nearer than 55 to the middle, measured
    // sideways; nothing replaces it.
    return Math.abs(x - middle(y)) < size * 0.07 + r
      ? ''
      : `<circle cx="${(x + r * 0.45).toFixed(1)}" cy="${(y + r * 0.5).toFixed(1)}" r="${r.toFixed(1)}" opacity=".22"/><circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${r.toFixed(1)}" fill="${pick(random, trees)}"/><circle cx="${(x - r * 0.25).toFixed(1)}" cy="${(y - r * 0.3).toFixed(1)}" r="${(r * 0.5).toFixed(1)}" fill="#fff" opacity=".08"/>`
  })
  const at = height * (0.35 + random() * 0.3)
  // The slope over 8 units around the vehicle, which is drawn pointing upwards: a road that goes 8
  // to the right on 8 upwards gives 45°, clockwise.
  const turn = Math.atan2(middle(at - 4) - middle(at + 4), 8) * 180 / Math.PI
  const { body, glass } = pick(random, paints)
  return svg(width, height, `<rect width="${width}" height="${height}" fill="${ground}"/>
    <path d="M${line}" fill="none" stroke="${road}" stroke-width="${size * 0.1}"/><path d="M${line}" fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="${size * 0.006}" stroke-dasharray="${size * 0.035}"/>${crowns.join('')}
    <g transform="translate(${middle(at) + size * 0.022} ${at}) rotate(${turn}) scale(${size / 1000})"><rect x="-19" y="-42" width="46" height="96" rx="12" opacity=".3"/><rect x="-23" y="-48" width="46" height="96" rx="12" fill="${body}"/><path fill="${glass}" d="M-18 -22 H18 L14 -8 H-14Z M-15 34 H15 L17 42 H-17Z"/><rect x="-14" y="-4" width="28" height="34" rx="4" fill="#000" opacity=".2"/></g>`)
}

/** Somebody on the way, now from one side and now from the other, and more or less close. */
function people(seed: string, width: number, height: number, { scenes }: Mood) {
  const random = chance(`people${seed}`)
  const [drawn, close] = [scene(pick(random, scenes), width, height), 1 + random() * 0.3]
  const turned = random() < 0.5
  // The surplus is cut off evenly at both sides, but 70 % of it at the top. With a width of 400
  // and `close` at 1.2 the drawing runs from -40 to 440, mirrored or not.
  return svg(width, height, `<g transform="translate(${width * (turned ? 1 + close : 1 - close) / 2} ${height * (1 - close) * 0.7}) scale(${turned ? -close : close} ${close})">${drawn}</g>`)
}

/** Something that came along, close to the eye */
function carried(seed: string, width: number, height: number, { things }: Mood) {
  const [kind, colour] = pick(chance(`thing${seed}`), things).split('-')
  const scale = Math.min(width, height) * 0.72 / 200
  const floor = height * 0.9
  // Given as guest, the thing takes the vehicle's place; the first word of the seed gives the land
  // of the same mood.
  return landscape(seed, width, height, `<ellipse cx="${width / 2}" cy="${floor}" rx="${56 * scale}" ry="${5 * scale}" opacity=".25"/>${place(thing(kind, colours[colour]), width / 2 - 100 * scale, floor - scale * (floors[kind] ?? 160), scale)}`)
}

/**
 * Drops the fourth argument, the mood, which `landscape` would otherwise take for a guest.
 */
const land = (seed: string, width: number, height: number) => landscape(seed, width, height)
const motifs = [people, land, fromAbove, land, carried]

/** Whoever numbers his photos gets another motif for each. */
export function photo(seed: string, width: number, height: number): string {
  const mood = moods[seed.split('-')[0]]
  // The digits are added up: `forest-4` shows something carried, `forest-12` makes 3 and shows the
  // land, and a seed without digits makes 0 and shows people.
  const number = [...seed.replace(/\D/g, '')].reduce((sum, digit) => sum + Number(digit), 0)
  return mood ? motifs[number % motifs.length](seed, width, height, mood) : land(seed, width, height)
}
