/** Small pictures that the back end's records name: icons in two colours, level badges, and what invites to tasks. */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { svg } from './motifs'

let drawings: Record<string, { body: string }> | undefined

/** A drawing 256 wide, in the colour around it */
export function drawing(name: string): string {
  drawings ??= JSON.parse(readFileSync(createRequire(__filename).resolve('@iconify-json/ph/icons.json'), 'utf8')).icons as Record<string, { body: string }>
  return drawings[name].body
}

/** An icon by its name in the set that the app's own icons come from. */
export function icon(name: string, size: number): string {
  const body = drawing(`${name}-duotone`).replace('currentColor', '#1e4544').replace('opacity=".2"', 'fill="#d9b06a" opacity=".6"')
  return svg(size, size, `<g transform="scale(${size / 256})">${body}</g>`)
}

const levels = ['#487f70', '#7d9fa9', '#738ba2', '#7c8bb0', '#8585b1', '#aa855e']

/** A badge whose mountain rises with the level; that of a level not reached yet is grey and has a lock. */
export function levelBadge(level: number, locked = false): string {
  const top = 78 - level * 7
  const color = locked ? '#b9c2c1' : levels[level]
  const lock = '<circle cx="92" cy="94" r="20" fill="#fff"/><rect x="82" y="91" width="20" height="14" rx="2" fill="#7d8887"/><path fill="none" stroke="#7d8887" stroke-width="4" d="M86 92 V87 A6 6 0 0 1 98 87 V92"/>'
  return svg(120, 120, `<defs><linearGradient id="a" x2="0" y2="1"><stop stop-color="#fff" stop-opacity=".45"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient></defs>
    <path fill="${color}" d="M60 5 L107 32 V88 L60 115 L13 88 V32Z"/><path fill="url(#a)" d="M60 5 L107 32 V88 L60 115 L13 88 V32Z"/>
    <path fill="none" stroke="#fff" stroke-width="3" opacity=".7" d="M60 14 L99 36.5 V83.5 L60 106 L21 83.5 V36.5Z"/>
    <path fill="#fff" d="M30 86 L56 ${top} L68 ${top + 18} L76 ${top + 12} L92 86Z"/><path fill="${color}" opacity=".35" d="M56 ${top} L68 ${top + 18} L60 ${top + 24} L54 ${top + 17} L48 ${top + 23}Z"/>${locked ? lock : ''}`)
}

/** The ground of a level's card: ridges in its colour, higher with the level. White text stands on it. */
export function levelGround(level: number): string {
  const y = 330 - level * 26
  return svg(750, 500, `<defs><linearGradient id="a" x2="1" y2="1"><stop stop-color="#000" stop-opacity=".34"/><stop offset="1" stop-color="#000" stop-opacity=".06"/></linearGradient></defs>
    <path fill="${levels[level]}" d="M0 0 H750 V500 H0Z"/><path fill="url(#a)" d="M0 0 H750 V500 H0Z"/><circle cx="610" cy="${y - 60}" r="46" fill="#fff" opacity=".16"/>
    <path fill="#fff" opacity=".1" d="M250 500 L470 ${y} L530 ${y + 70} L580 ${y + 40} L750 ${y + 190} V500Z"/><path fill="#fff" opacity=".09" d="M0 500 L170 ${y + 110} L290 ${y + 170} L420 ${y + 90} L640 500Z"/>
    <path fill="#000" opacity=".1" d="M0 500 V440 Q190 380 380 436 T750 410 V500Z"/>`)
}

const shadow = '<ellipse cx="100" cy="176" rx="66" ry="9" fill="#1e4544" opacity=".12"/>'

export const invitations: Record<string, string> = {
  'gift.png': svg(200, 200, `${shadow}<rect x="42" y="88" width="116" height="86" rx="6" fill="#1e4544"/><rect x="34" y="66" width="132" height="30" rx="6" fill="#487f70"/>
    <rect x="88" y="66" width="24" height="108" fill="#d9b06a"/><path fill="none" stroke="#d9b06a" stroke-width="10" stroke-linejoin="round" d="M100 64 C84 26 50 34 58 52 C62 62 86 64 100 64 C114 64 138 62 142 52 C150 34 116 26 100 64Z"/>
    <path fill="#fff" opacity=".12" d="M42 96 H88 V174 H42Z"/>`),
  'task.png': svg(200, 200, `${shadow}<rect x="48" y="38" width="104" height="136" rx="8" fill="#487f70"/><rect x="58" y="52" width="84" height="112" rx="4" fill="#fff"/><rect x="76" y="28" width="48" height="24" rx="6" fill="#d9b06a"/>
    <g fill="none" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"><path stroke="#487f70" d="M70 82 l7 7 13 -14 M70 112 l7 7 13 -14"/><path stroke="#dbe7e2" d="M104 84 H130 M104 114 H130 M74 142 H130"/></g>
    <path fill="#1e4544" d="M122 176 L148 128 L160 148 L166 142 L182 176Z"/>`),
}
