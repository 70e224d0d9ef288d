/** Pictures that the stand-in draws itself, so that screens look as they will with real ones. */
import { colours, floors, goods, thing } from './goods'
import { chance, pine, place, ridge, svg, vehicle } from './motifs'

interface Scene { sky: [string, string, string], far: string, near: string, ground: string, light: string, tree: string }

const scenes: Scene[] = [
  { sky: ['#24455a', '#d98f62', '#f6d7a5'], far: '#8d6f70', near: '#2c3c44', ground: '#1d2b30', light: '#ffe9c0', tree: '#16232a' },
  { sky: ['#5f9fc0', '#b9d9df', '#f3efdd'], far: '#8fb0b5', near: '#3f6b5d', ground: '#54784f', light: '#fff7dd', tree: '#274a40' },
  { sky: ['#7ab3d3', '#cfe4ea', '#fbf3e2'], far: '#c9b59c', near: '#b7834f', ground: '#cf9f63', light: '#fffaf0', tree: '#7c5b38' },
  { sky: ['#9fb6c8', '#d5dfe6', '#f4f5f4'], far: '#a9bac6', near: '#5f7888', ground: '#e6ecef', light: '#ffffff', tree: '#35505c' },
  { sky: ['#10202e', '#274d5e', '#5f8f8c'], far: '#2c5260', near: '#142a33', ground: '#0d1c22', light: '#eaf6ee', tree: '#0a161b' },
  { sky: ['#6b86a8', '#e6b9a0', '#fbe3c6'], far: '#a4838c', near: '#5b5567', ground: '#6f7a55', light: '#fff0d4', tree: '#363b3b' },
]

const paints = [
  { body: '#3f6b5d', dark: '#2b4b41', glass: '#1d2b30', trim: '#22282a' },
  { body: '#d9d4c5', dark: '#a9a390', glass: '#233036', trim: '#2b3132' },
  { body: '#b9622f', dark: '#85431d', glass: '#202a2f', trim: '#22282a' },
  { body: '#7d8a92', dark: '#566168', glass: '#1d272c', trim: '#22282a' },
  { body: '#2c3538', dark: '#1c2326', glass: '#55656c', trim: '#8d9695' },
  { body: '#c8a45c', dark: '#94773a', glass: '#23302f', trim: '#2b3132' },
]

/** Far ridges take on the colour of the sky. */
function mix(color: string, air: string, share: number): string {
  const parts = (hex: string) => [1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16))
  const [a, b] = [parts(color), parts(air)]
  return `rgb(${a.map((part, i) => Math.round(part + (b[i] - part) * Math.max(0, share))).join(' ')})`
}

const pick = <T>(random: () => number, list: T[]): T => list[Math.floor(random() * list.length)]

/** Mountains, light, trees and a road; on most of them somebody is already on the way. An empty one lies in daylight. */
export function landscape(seed: string, width: number, height: number, empty = false): string {
  const random = chance(`land${seed}`)
  const scene = pick(random, empty ? scenes.slice(1, 4) : scenes)
  const horizon = height * (0.56 + random() * 0.1)
  const sun = { x: width * (0.2 + random() * 0.6), y: horizon - height * (0.12 + random() * 0.25) }
  const size = Math.min(width, height)
  const layers = [0, 1, 2].map((layer) => {
    const near = layer / 2
    return `<path d="${ridge(random, width, horizon - height * (0.34 - near * 0.2), height * 0.2, height, 0.5 + near * 0.3)}" fill="${layer === 2 ? scene.near : mix(scene.far, scene.sky[2], 0.45 - near * 0.6)}"/>`
  }).join('')
  const bend = width * (0.35 + random() * 0.3)
  const road = `<path fill="${scene.near}" opacity=".55" d="M${width * 0.18} ${height} C${width * 0.42} ${height * 0.86} ${bend + 30} ${horizon + height * 0.12} ${bend} ${horizon + height * 0.03} l${size * 0.012} 0 C${bend + 60} ${horizon + height * 0.12} ${width * 0.7} ${height * 0.86} ${width * 0.74} ${height}Z"/>`
  const trees = Array.from({ length: 14 }, () => {
    const side = random() < 0.5 ? random() * 0.3 : 0.72 + random() * 0.28
    const depth = random()
    return { x: side * width, y: horizon + height * (0.05 + depth * 0.3), size: size * (0.08 + depth * 0.16) }
  }).sort((a, b) => a.y - b.y).map(tree => pine(tree.x, tree.y, tree.size, scene.tree)).join('')
  const scale = size / 1000
  const car = !empty && random() < 0.75 ? place(vehicle(pick(random, paints), { rack: random() < 0.7 }), width * (0.36 + random() * 0.12), height * (height > width * 1.5 ? 0.82 : 0.9) - 190 * scale, scale) : ''
  return svg(width, height, `
    <defs>
      <linearGradient id="s" x2="0" y2="1"><stop stop-color="${scene.sky[0]}"/><stop offset=".55" stop-color="${scene.sky[1]}"/><stop offset="1" stop-color="${scene.sky[2]}"/></linearGradient>
      <linearGradient id="g" x2="0" y2="1"><stop stop-color="${scene.ground}" stop-opacity=".75"/><stop offset=".5" stop-color="${scene.ground}"/></linearGradient>
      <radialGradient id="l"><stop stop-color="${scene.light}"/><stop offset=".16" stop-color="${scene.light}" stop-opacity=".9"/><stop offset=".2" stop-color="${scene.light}" stop-opacity=".35"/><stop offset="1" stop-color="${scene.light}" stop-opacity="0"/></radialGradient>
    </defs>
    <rect width="${width}" height="${height}" fill="url(#s)"/>
    <circle cx="${sun.x}" cy="${sun.y}" r="${size * 0.36}" fill="url(#l)"/>
    ${layers}<path d="${ridge(random, width, horizon, height * 0.06, height, 0.3)}" fill="url(#g)"/>${road}${trees}${car}`)
}

/** A vehicle alone: on a soft studio floor, or on nothing at all when it is laid over something. */
export function car(seed: string, width: number, height: number, bare = false): string {
  const random = chance(`car${seed}`)
  const paint = pick(random, paints)
  const scale = Math.min(width / 440, height / 240)
  const left = (width - 400 * scale) / 2
  const floor = height * 0.5 + 100 * scale
  return svg(width, height, `
    <defs><linearGradient id="b" x2="0" y2="1"><stop stop-color="#eef1f0"/><stop offset=".7" stop-color="#dfe5e3"/><stop offset="1" stop-color="#c7d0cd"/></linearGradient>
    <radialGradient id="d"><stop stop-color="#101616" stop-opacity=".45"/><stop offset="1" stop-color="#101616" stop-opacity="0"/></radialGradient></defs>
    ${bare ? '' : `<rect width="${width}" height="${height}" fill="url(#b)"/>`}
    <ellipse cx="${width / 2}" cy="${floor - 2}" rx="${210 * scale}" ry="${16 * scale}" fill="url(#d)"/>
    ${place(vehicle(paint, { rack: random() < 0.6 }), left, floor - 190 * scale, scale)}`)
}

/** A face in a few shapes: enough to tell people apart in a list. */
export function portrait(seed: string, size: number): string {
  const random = chance(`face${seed}`)
  const [ground, coat] = pick(random, [['#cfe0d8', '#1e4544'], ['#f1dcc3', '#8a4f2a'], ['#d6dfe9', '#33506a'], ['#e8d8d8', '#7a3f48'], ['#e4e3cf', '#5d6138'], ['#d9d6e6', '#4b4474']])
  const skin = pick(random, ['#f2cfae', '#e8b98f', '#d9a273', '#f6d9bf'])
  const hair = pick(random, ['#22201f', '#3a2a22', '#4d3a2c', '#1c2326'])
  const long = random() < 0.45
  const cap = random() < 0.3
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
 * Something from the shop: `mug-pine-1`. The number is the view: on a studio floor, out in the country, or close by.
 * What a seed leaves open is drawn by lot.
 */
export function product(seed: string, width: number, height = width): string {
  const random = chance(`thing${seed}`)
  const [kind, colour, view] = seed.split('-')
  const known = goods[kind] ? kind : pick(random, Object.keys(goods))
  const drawn = thing(known, colours[colour] ?? pick(random, Object.values(colours)))
  const ground = pick(random, ['#f1eee6', '#eaefed', '#f0eeee', '#e9edf0', '#f2ece2'])
  const size = Math.min(width, height)
  const stand = (scale: number, floor: number) => `<ellipse cx="${width / 2}" cy="${floor}" rx="${size * scale * 0.38}" ry="${size * scale * 0.03}" fill="#101616" opacity=".18"/>
    ${place(drawn, width / 2 - size * scale / 2, floor - size * scale * (floors[known] ?? 160) / 200, size * scale / 200)}`
  if (view === '2')
    return svg(width, height, landscape(`${kind}${colour}`, width, height, true) + stand(0.72, height * 0.9))
  const studio = `<defs><radialGradient id="p" cy=".38" r=".8"><stop stop-color="#fff"/><stop offset="1" stop-color="${ground}"/></radialGradient></defs><rect width="${width}" height="${height}" fill="url(#p)"/>`
  return svg(width, height, studio + (view === '3' ? place(drawn, width / 2 - size * 0.95, height / 2 - size * 0.95, size * 1.9 / 200) : stand(1.15, height / 2 + size * 0.34)))
}
