/*
 * Draws a medal as SVG text: the digit at the end of the seed chooses five shades of metal and
 * enamel, the rest names the sign, and toothed rim, rings, shine and sign are stacked on a square
 * of 200 units that is scaled to the shorter side and centred.
 */
import { drawing } from './icons'
import { svg } from './motifs'

/**
 * Three shades for the metal, then two for the middle, from its lit part to its edge. They are
 * read by position, so the order matters.
 */
type Metal = [light: string, middle: string, dark: string, enamel: string, depth: string]

/** Diamond, gold, silver, bronze, and what nobody has earned yet */
const metals: Metal[] = [
  ['#f4fdff', '#9cd2e4', '#4f8ea8', '#2f6f8c', '#173f55'],
  ['#fff1c4', '#dfb55c', '#a2732a', '#1e5a53', '#10302f'],
  ['#ffffff', '#c3cdd0', '#87959a', '#4b6670', '#273a42'],
  ['#f6d3b4', '#c98f62', '#875433', '#6a4a34', '#3a2619'],
  ['#f6f7f7', '#d3d7d8', '#adb3b5', '#b7bdbf', '#989fa2'],
]

/** A medal: `mountains-2` is golden with mountains on it; the metal 5 has no colour. */
export function medal(seed: string, width: number, height: number): string {
  // The sign may hold a "-" itself, as only the last one counts: `a-b-3` gives `a-b` and 3. A seed
  // that does not fit becomes a golden medal.
  const [, sign, metal] = /^(.*)-([1-5])$/.exec(seed) ?? ['', 'medal', '2']
  const [light, middle, dark, enamel, depth] = metals[Number(metal) - 1]
  // Points 15° apart, in turn 92 and 84 from the middle, make twelve teeth; the first lies at 100
  // 8, the top.
  const rim = Array.from({ length: 24 }, (_, i) => {
    const angle = Math.PI * i / 12
    const radius = i % 2 ? 84 : 92
    return `${(100 + radius * Math.sin(angle)).toFixed(1)} ${(100 - radius * Math.cos(angle)).toFixed(1)}`
  }).join(' L')
  const size = Math.min(width, height)
  return svg(width, height, `<defs><linearGradient id="a" x2=".7" y2="1"><stop stop-color="${light}"/><stop offset=".5" stop-color="${middle}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
    <linearGradient id="b" x1=".7" x2="0" y1="1" y2="0"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
    <radialGradient id="c" cy=".3" r=".8"><stop stop-color="${enamel}"/><stop offset="1" stop-color="${depth}"/></radialGradient><clipPath id="d"><circle cx="100" cy="100" r="62"/></clipPath></defs>
    <g transform="translate(${(width - size) / 2} ${(height - size) / 2}) scale(${size / 200})">
    <ellipse cx="100" cy="193" rx="52" ry="5" fill="#101616" opacity=".12"/>
    <path fill="url(#a)" stroke="${dark}" stroke-width="1.5" stroke-linejoin="round" d="M${rim}Z"/><circle cx="100" cy="100" r="74" fill="url(#b)"/><circle cx="100" cy="100" r="69" fill="url(#a)"/>
    <circle cx="100" cy="100" r="62" fill="url(#c)"/>
    <g clip-path="url(#d)"><path fill="#fff" opacity=".1" d="M30 150 L76 104 L96 124 L126 88 L176 146 V170 H30Z"/><path fill="#fff" opacity=".12" d="M38 100 A62 62 0 0 1 162 78 Q100 62 38 100Z"/></g>
    <g transform="translate(58 54) scale(.328)" color="${light}">${drawing(`${sign}-fill`)}</g>
    <g fill="${light}"><circle cx="76" cy="146" r="2.6"/><circle cx="100" cy="151" r="3.4"/><circle cx="124" cy="146" r="2.6"/></g></g>`)
}
