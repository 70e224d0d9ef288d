/** Shapes that the drawn pictures are made of, each as SVG text. */

/** Numbers from 0 to 1 that are the same for the same seed. */
export function chance(seed: string): () => number {
  let state = 2166136261
  for (const letter of seed)
    state = Math.imul(state ^ letter.charCodeAt(0), 16777619)
  return () => {
    state = Math.imul(state ^ (state >>> 15), 2246822507) + 0x9E3779B9 | 0
    const mixed = Math.imul(state ^ (state >>> 13), 3266489909)
    return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296
  }
}

export const pick = <T>(random: () => number, list: T[]): T => list[Math.floor(random() * list.length)]

/** A mountain ridge across the width: midpoint displacement, so that far ones are calm and near ones rough. */
export function ridge(random: () => number, width: number, top: number, height: number, floor: number, rough: number): string {
  let points = [top + random() * height, top + random() * height * 0.4, top + random() * height]
  let span = height * rough
  while (points.length < 60) {
    const next = [points[0]]
    for (let i = 1; i < points.length; i++)
      next.push((points[i - 1] + points[i]) / 2 + (random() - 0.5) * span, points[i])
    points = next
    span *= 0.5
  }
  const step = width / (points.length - 1)
  return `M0 ${floor} ${points.map((y, i) => `L${(i * step).toFixed(1)} ${y.toFixed(1)}`).join(' ')} L${width} ${floor}Z`
}

export function pine(x: number, y: number, size: number, color: string): string {
  const half = size * 0.22
  const layer = (from: number, to: number, wide: number) =>
    `M${x} ${y - size * from} L${x + half * wide} ${y - size * to} L${x - half * wide} ${y - size * to}Z`
  return `<path fill="${color}" d="${layer(1, 0.6, 0.7)} ${layer(0.78, 0.34, 1)} ${layer(0.55, 0.08, 1.3)} M${x - size * 0.03} ${y} h${size * 0.06} v${-size * 0.1} h${-size * 0.06}Z"/>`
}

export interface Paint { body: string, dark: string, glass: string, trim: string }

export const paints: Paint[] = [
  { body: '#3f6b5d', dark: '#2b4b41', glass: '#1d2b30', trim: '#22282a' },
  { body: '#d9d4c5', dark: '#a9a390', glass: '#233036', trim: '#2b3132' },
  { body: '#b9622f', dark: '#85431d', glass: '#202a2f', trim: '#22282a' },
  { body: '#7d8a92', dark: '#566168', glass: '#1d272c', trim: '#22282a' },
  { body: '#2c3538', dark: '#1c2326', glass: '#55656c', trim: '#8d9695' },
  { body: '#c8a45c', dark: '#94773a', glass: '#23302f', trim: '#2b3132' },
]

/** A boxy off-road vehicle seen from the side, 400 × 190 units, standing on y = 190. */
export function vehicle({ body, dark, glass, trim }: Paint, options: { rack?: boolean, spare?: boolean, long?: boolean, turn?: number } = {}): string {
  const { rack = true, spare = true, turn: turned = 0 } = options
  const wheel = (x: number) => `
    <circle cx="${x}" cy="152" r="38" fill="#16191a"/>
    <circle cx="${x}" cy="152" r="36" fill="none" stroke="#2c3132" stroke-width="3" stroke-dasharray="5 4"/>
    <circle cx="${x}" cy="152" r="23" fill="#8d9695"/>
    <circle cx="${x}" cy="152" r="19" fill="#343b3b"/>
    ${[0, 60, 120, 180, 240, 300].map(turn => `<rect x="${x - 2.5}" y="133" width="5" height="15" rx="2" fill="#b9c1c0" transform="rotate(${turn + turned} ${x} 152)"/>`).join('')}
    <circle cx="${x}" cy="152" r="6" fill="#c9d0cf"/>`
  return `
    ${rack
      ? `<g fill="none" stroke="${trim}" stroke-width="5" stroke-linecap="round"><path d="M104 24 H262"/><path d="M116 34 V24 M182 34 V24 M248 34 V24"/></g>
         <rect x="122" y="7" width="70" height="15" rx="4" fill="${trim}"/><rect x="198" y="11" width="44" height="11" rx="4" fill="${dark}"/>`
      : ''}
    ${spare ? `<rect x="20" y="66" width="20" height="62" rx="8" fill="#1c2021"/>` : ''}
    <path fill="${body}" d="M38 132 V78 Q38 70 46 68 L66 42 Q70 34 82 34 H250 Q262 34 268 42 L292 78 L366 88 Q378 90 379 102 L381 132 Q381 142 372 142 H46 Q38 142 38 132Z"/>
    <path fill="${dark}" d="M38 118 H381 L381 132 Q381 142 372 142 H46 Q38 142 38 132Z"/>
    <path fill="${glass}" d="M76 48 Q78 43 86 43 H150 V78 H60Z M160 43 H212 V78 H160Z M222 43 H246 Q256 43 260 49 L279 78 H222Z"/>
    <path fill="#fff" opacity=".18" d="M96 43 H116 L92 78 H72Z M176 43 H192 L174 78 H160 V72Z M232 43 H243 L240 78 H226Z"/>
    <path fill="none" stroke="${dark}" stroke-width="2.2" d="M155 42 V132 M217 42 V132 M292 80 L286 118"/>
    <rect x="168" y="88" width="15" height="4.5" rx="2.2" fill="${dark}"/><rect x="230" y="88" width="15" height="4.5" rx="2.2" fill="${dark}"/>
    <path fill="#f7efd2" d="M362 93 L378 95 V109 H364 Q359 101 362 93Z"/><rect x="38" y="84" width="7" height="20" rx="2" fill="#c94a3a"/>
    <path fill="#22282a" d="M50 142 A50 50 0 0 1 152 142Z M262 142 A50 50 0 0 1 364 142Z"/>
    <rect x="148" y="137" width="118" height="9" rx="4" fill="#1c2021"/><rect x="366" y="122" width="22" height="17" rx="5" fill="#2b3132"/><rect x="28" y="126" width="20" height="14" rx="5" fill="#2b3132"/>
    ${wheel(101)}${wheel(313)}`
}

export function place(drawing: string, x: number, y: number, scale: number, flip = false) {
  return `<g transform="translate(${x} ${y}) scale(${flip ? -scale : scale} ${scale})">${drawing}</g>`
}

export function svg(width: number, height: number, content: string) {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`
}
