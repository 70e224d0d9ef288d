/*
 * Draws a landscape as one SVG text from numbers that its seed fixes, so the same seed, size and
 * guest give the same picture. A scene is chosen from a table, by the word before the first "-" or
 * by lot; sky, ridges, water, shore, road, trees and vehicle are then built as strings and painted
 * from back to front. One generator is handed through the helpers, so the order of calls is part
 * of the result: one more draw changes what is drawn after it. A caller's own drawing can take the
 * vehicle's place, and shares the ids s, g, w and l with the picture.
 */
import { chance, paints, pick, pine, place, ridge, svg, vehicle } from './motifs'

/**
 * `far` and the last colour of `sky` must be written as #rrggbb, since `mix` reads them by
 * position. `near` paints the foremost ridge and also the road.
 */
interface Scene {
  sky: [string, string, string]
  far: string
  near: string
  ground: string
  light: string
  tree: string
  /** How broken the ridges are; dunes are smooth. */
  rough?: number
  /** Between the hills and the near shore */
  water?: string
  /**
   * Leaves out the trees
   */
  bare?: boolean
  /**
   * White on the two rear ridges
   */
  snow?: boolean
  /**
   * Stars, and a tent where no guest stands
   */
  camp?: boolean
}

/** A seed that begins with a scene's name and a "-" shows that scene. */
const scenes: Record<string, Scene> = {
  dusk: { sky: ['#24455a', '#d98f62', '#f6d7a5'], far: '#8d6f70', near: '#2c3c44', ground: '#1d2b30', light: '#ffe9c0', tree: '#16232a' },
  forest: { sky: ['#5f9fc0', '#b9d9df', '#f3efdd'], far: '#8fb0b5', near: '#3f6b5d', ground: '#54784f', light: '#fff7dd', tree: '#274a40' },
  desert: { sky: ['#7ab3d3', '#f0dcc0', '#fbf3e2'], far: '#d9b98c', near: '#c08a50', ground: '#d9aa6c', light: '#fffaf0', tree: '#7c5b38', rough: 0.12, bare: true },
  snow: { sky: ['#6f9cc0', '#c3d8e6', '#f4f5f4'], far: '#8fa9bd', near: '#5f7888', ground: '#e6ecef', light: '#ffffff', tree: '#35505c', rough: 1, snow: true },
  night: { sky: ['#0b1826', '#1f3f55', '#4d7f86'], far: '#2c5260', near: '#142a33', ground: '#0d1c22', light: '#eaf6ee', tree: '#0a161b', camp: true },
  meadow: { sky: ['#5d93bd', '#bcd9e4', '#fbeed6'], far: '#9db3a8', near: '#7f9a5c', ground: '#93a861', light: '#fff0d4', tree: '#45613f', rough: 0.35 },
  lake: { sky: ['#7fa6b8', '#d9dccf', '#f7ead0'], far: '#9fb3b0', near: '#5b7f79', ground: '#6f8460', light: '#fff6df', tree: '#34514a', water: '#a9c6c6' },
  sea: { sky: ['#31577c', '#e0a58d', '#fbe0bf'], far: '#7d8aa0', near: '#4a6078', ground: '#d8c3a0', light: '#fff0d4', tree: '#3b5360', water: '#5d87a0', bare: true },
}

/** Far ridges take on the colour of the sky. */
function mix(color: string, air: string, share: number): string {
  const parts = (hex: string) => [1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16))
  const [a, b] = [parts(color), parts(air)]
  // A share of 0 keeps the colour, 1 gives the air. For the rearmost forest ridge, #8fb0b5 with
  // 0.45 of #f3efdd, red goes from 143 to 188, and the whole is rgb(188 204 199).
  return `rgb(${a.map((part, i) => Math.round(part + (b[i] - part) * Math.max(0, share))).join(' ')})`
}

type Random = () => number

function stars(random: Random, width: number, horizon: number, size: number) {
  // The power gathers the stars high up: 0.5 becomes about 0.38 of the way down to the horizon.
  return Array.from({ length: 70 }, () => `<circle cx="${(random() * width).toFixed(1)}" cy="${(random() ** 1.4 * horizon).toFixed(1)}" r="${(size * (0.0012 + random() * 0.0025)).toFixed(2)}" fill="#fff" opacity="${(0.4 + random() * 0.6).toFixed(2)}"/>`).join('')
}

/** A tent with a lamp inside, standing on y. */
function tent(x: number, y: number, size: number) {
  return `<ellipse cx="${x}" cy="${y}" rx="${size}" ry="${size * 0.16}" fill="#f6c56b" opacity=".28"/>
    <path fill="#f3b75a" d="M${x} ${y - size * 0.72} L${x + size * 0.72} ${y} H${x - size * 0.72}Z"/>
    <path fill="#c77f35" d="M${x} ${y - size * 0.72} L${x + size * 0.72} ${y} H${x + size * 0.2}Z"/>
    <path fill="#fff0c4" d="M${x - size * 0.05} ${y - size * 0.6} L${x + size * 0.1} ${y} H${x - size * 0.28}Z"/>`
}

function water(random: Random, width: number, top: number, height: number, color: string, light: string, sun: number) {
  const glitter = Array.from({ length: 26 }, () => {
    // 0 is far off at the horizon, 1 is nearest; nearer strips are longer, thicker and spread
    // wider about the sun.
    const depth = random()
    const long = width * (0.03 + depth * 0.12)
    const x = random() < 0.5 ? sun + (random() - 0.5) * width * 0.18 * (0.5 + depth) : random() * width
    return `<rect x="${(x - long / 2).toFixed(1)}" y="${(top + depth * height).toFixed(1)}" width="${long.toFixed(1)}" height="${(height * 0.012 + depth * height * 0.012).toFixed(1)}" fill="${light}" opacity="${(0.25 + random() * 0.45).toFixed(2)}"/>`
  }).join('')
  // Deeper than the gap between horizon and shore, so that the uneven edge of the land leaves no
  // hole.
  return `<rect y="${top}" width="${width}" height="${height * 1.3}" fill="${color}"/>${glitter}`
}

/**
 * Mountains, light, trees and a road; on most of them somebody is already on the way.
 * Whoever is given as `guest` stands there in his place; where it is empty, so is the land, and it lies in daylight.
 */
export function landscape(seed: string, width: number, height: number, guest?: string): string {
  const random = chance(`land${seed}`)
  // A named scene goes before the lot. Without one, an empty guest is not the same as none: it
  // narrows the lot to three scenes.
  const scene = scenes[seed.split('-')[0]] ?? pick(random, guest === '' ? [scenes.forest, scenes.desert, scenes.snow] : Object.values(scenes))
  const { rough = 0.7 } = scene
  const size = Math.min(width, height)
  const horizon = height * (0.52 + random() * 0.12)
  const shore = scene.water ? horizon + height * 0.16 : horizon
  const sun = { x: width * (0.2 + random() * 0.6), y: horizon - height * (0.12 + random() * 0.25) }

  // From back to front, with `near` at 0, 0.5 and 1: each ridge starts lower, is rougher and has
  // less air in it (0.45, 0.15, none).
  const layers = [0, 1, 2].map((layer) => {
    const near = layer / 2
    const color = layer === 2 ? scene.near : mix(scene.far, scene.sky[2], 0.45 - near * 0.6)
    const shape = ridge(random, width, horizon - height * (0.34 - near * 0.2), height * 0.2, horizon + height * 0.1, rough * (0.7 + near * 0.4))
    return `<path d="${shape}" fill="${color}"/>${scene.snow && layer < 2 ? `<path d="${shape}" fill="url(#w)"/>` : ''}`
  }).join('')

  const bend = width * (0.35 + random() * 0.3)
  const road = `<path fill="${scene.near}" opacity=".55" d="M${width * 0.18} ${height} C${width * 0.42} ${height * 0.9} ${bend + 30} ${shore + height * 0.12} ${bend} ${shore + height * 0.03} l${size * 0.012} 0 C${bend + 60} ${shore + height * 0.12} ${width * 0.7} ${height * 0.9} ${width * 0.74} ${height}Z"/>`
  // Kept off the middle, where road and vehicle are, and sorted so that nearer, larger trees cover
  // those behind.
  const trees = Array.from({ length: scene.bare ? 0 : 14 }, () => {
    const side = random() < 0.5 ? random() * 0.3 : 0.72 + random() * 0.28
    const depth = random()
    return { x: side * width, y: shore + height * (0.05 + depth * 0.3), size: size * (0.08 + depth * 0.16) }
  }).sort((a, b) => a.y - b.y).map(tree => pine(tree.x, tree.y, tree.size, scene.tree)).join('')

  const scale = size / 1000 * (0.7 + random() * 0.5)
  const back = random() < 0.4
  // High enough for words at the bottom of a picture
  const floor = height * (height < width ? 0.92 : 0.8)
  const x = width * (0.3 + random() * 0.2)
  // `??` lets an empty guest stand as nobody. A flipped drawing runs leftwards from its x, hence
  // the 400 units added. A guest skips these draws, so stars, water and shore below differ from
  // those of the same seed without one.
  const car = guest ?? (random() < 0.7 ? place(vehicle(pick(random, paints), { rack: random() < 0.7 }), back ? x + 400 * scale : x, floor - 190 * scale, scale, back) : '')
  // Left of the vehicle when that begins beyond 0.4 of the width, otherwise far to the right
  const camp = scene.camp && !guest ? tent(width * (x > width * 0.4 ? 0.2 : 0.84), floor - height * 0.03, size * 0.15) : ''

  // Stars, water and the two ground ridges take their numbers only here, in reading order, so
  // swapping them changes their shapes and not just what covers what.
  return svg(width, height, `
    <defs>
      <linearGradient id="s" x2="0" y2="1"><stop stop-color="${scene.sky[0]}"/><stop offset=".4" stop-color="${scene.sky[1]}"/><stop offset=".7" stop-color="${scene.sky[2]}"/></linearGradient>
      <linearGradient id="g" x2="0" y2="1"><stop stop-color="${scene.ground}" stop-opacity=".75"/><stop offset=".5" stop-color="${scene.ground}"/></linearGradient>
      <linearGradient id="w" x2="0" y2="1"><stop stop-color="#fff"/><stop offset=".25" stop-color="#fff" stop-opacity=".85"/><stop offset=".55" stop-color="#fff" stop-opacity="0"/></linearGradient>
      <radialGradient id="l"><stop stop-color="${scene.light}"/><stop offset=".16" stop-color="${scene.light}" stop-opacity=".9"/><stop offset=".2" stop-color="${scene.light}" stop-opacity=".35"/><stop offset="1" stop-color="${scene.light}" stop-opacity="0"/></radialGradient>
    </defs>
    <rect width="${width}" height="${height}" fill="url(#s)"/>
    ${scene.camp ? stars(random, width, horizon, size) : ''}
    <circle cx="${sun.x}" cy="${sun.y}" r="${size * 0.36}" fill="url(#l)"/>
    ${layers}${scene.water ? water(random, width, horizon, height * 0.2, scene.water, scene.light, sun.x) : ''}
    <path d="${ridge(random, width, shore, height * 0.06, height, 0.3)}" fill="${scene.ground}"/><path d="${ridge(random, width, shore, height * 0.06, height, 0.3)}" fill="url(#g)"/>${road}${trees}${car}${camp}`)
}
