/** Shapes that the drawn pictures are made of, each as SVG text. */

/** Numbers from 0 to 1 that are the same for the same seed. */
export function chance(seed: string): () => number {
  // Folds the seed into 32 bits, letter by letter, in the manner of FNV-1a. `Math.imul` keeps the
  // low bits that an ordinary product of such numbers would lose.
  let state = 2166136261
  for (const letter of seed)
    state = Math.imul(state ^ letter.charCodeAt(0), 16777619)
  // The state lives on between calls: whoever shares one generator goes on in the same sequence,
  // while a second `chance` with the same seed begins again.
  return () => {
    // The added constant keeps the state from sticking at 0, and `| 0` brings the sum back into 32
    // bits.
    state = Math.imul(state ^ (state >>> 15), 2246822507) + 0x9E3779B9 | 0
    const mixed = Math.imul(state ^ (state >>> 13), 3266489909)
    // Made unsigned and divided by 2 to the 32nd, so 0 can come up but 1 cannot; `pick` relies on
    // that to stay inside its list.
    return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296
  }
}

/**
 * Uses up one number: 0.6 with four entries gives 2.4, so the third. An empty list gives
 * undefined, whatever the type says.
 */
export const pick = <T>(random: () => number, list: T[]): T => list[Math.floor(random() * list.length)]

/** A mountain ridge across the width: midpoint displacement, so that far ones are calm and near ones rough. */
export function ridge(random: () => number, width: number, top: number, height: number, floor: number, rough: number): string {
  // Left end, middle and right end. As y grows downwards, keeping the middle within the upper 0.4
  // tends to put the summit there.
  let points = [top + random() * height, top + random() * height * 0.4, top + random() * height]
  let span = height * rough
  // Each round puts a point between neighbours: 3, 5, 9, 17, 33 and then 65, where it stops.
  // Whatever the roughness, a ridge takes 65 numbers from the generator.
  while (points.length < 60) {
    const next = [points[0]]
    for (let i = 1; i < points.length; i++)
      next.push((points[i - 1] + points[i]) / 2 + (random() - 0.5) * span, points[i])
    points = next
    // Halved each round, so that late points add only small teeth; all rounds together shift a
    // point by less than the first span.
    span *= 0.5
  }
  const step = width / (points.length - 1)
  // Runs down to the floor at both ends, so that the fill covers what lies below the ridge. At a
  // width of 640 the points are 10 apart.
  return `M0 ${floor} ${points.map((y, i) => `L${(i * step).toFixed(1)} ${y.toFixed(1)}`).join(' ')} L${width} ${floor}Z`
}

export function pine(x: number, y: number, size: number, color: string): string {
  const half = size * 0.22
  // `from` and `to` are heights above the foot as shares of the size. Each layer begins higher
  // than the one above it ends, so no gap shows.
  const layer = (from: number, to: number, wide: number) =>
    `M${x} ${y - size * from} L${x + half * wide} ${y - size * to} L${x - half * wide} ${y - size * to}Z`
  return `<path fill="${color}" d="${layer(1, 0.6, 0.7)} ${layer(0.78, 0.34, 1)} ${layer(0.55, 0.08, 1.3)} M${x - size * 0.03} ${y} h${size * 0.06} v${-size * 0.1} h${-size * 0.06}Z"/>`
}

/**
 * `dark` is for the lower band, lines and handles, `trim` for the rack and, from the front, the
 * mirrors.
 */
export interface Paint { body: string, dark: string, glass: string, trim: string }

export const named = {
  green: { body: '#3f6b5d', dark: '#2b4b41', glass: '#1d2b30', trim: '#22282a' },
  white: { body: '#d9d4c5', dark: '#a9a390', glass: '#233036', trim: '#2b3132' },
  copper: { body: '#b9622f', dark: '#85431d', glass: '#202a2f', trim: '#22282a' },
  grey: { body: '#7d8a92', dark: '#566168', glass: '#1d272c', trim: '#22282a' },
  black: { body: '#2c3538', dark: '#1c2326', glass: '#55656c', trim: '#8d9695' },
  gold: { body: '#c8a45c', dark: '#94773a', glass: '#23302f', trim: '#2b3132' },
} satisfies Record<string, Paint>
/**
 * `pick` goes by position and length here, so a new or moved paint changes vehicles whose paint is
 * left to the lot.
 */
export const paints: Paint[] = Object.values(named)

/** A body seen from the side: outline, glass and lines between the panels. `wheels` are the axles' places. */
const bodies = {
  /** The boxy off-roader */
  suv: {
    wheels: [101, 313],
    outline: 'M38 132 V78 Q38 70 46 68 L66 42 Q70 34 82 34 H250 Q262 34 268 42 L292 78 L366 88 Q378 90 379 102 L381 132 Q381 142 372 142 H46 Q38 142 38 132Z',
    glass: 'M76 48 Q78 43 86 43 H150 V78 H60Z M160 43 H212 V78 H160Z M222 43 H246 Q256 43 260 49 L279 78 H222Z',
    shine: 'M96 43 H116 L92 78 H72Z M176 43 H192 L174 78 H160 V72Z M232 43 H243 L240 78 H226Z',
    lines: 'M155 42 V132 M217 42 V132 M292 80 L286 118',
    handles: [168, 230],
    rack: [104, 262],
  },
  /** A long, low one for far journeys */
  wagon: {
    wheels: [98, 314],
    outline: 'M38 130 V94 Q38 84 48 80 L88 46 Q98 38 114 38 H216 Q234 38 249 49 L292 80 L362 91 Q379 95 380 110 V132 Q380 142 371 142 H47 Q38 142 38 130Z',
    glass: 'M98 52 Q106 47 116 47 H152 V80 H68Z M161 47 H211 Q226 47 238 56 L270 80 H161Z',
    shine: 'M112 47 H128 L98 80 H82Z M178 47 H194 L172 80 H161 V73Z',
    lines: 'M156 46 V134 M222 80 V134 M292 82 L286 120',
    handles: [170, 234],
    rack: [116, 216],
  },
  pickup: {
    wheels: [96, 313],
    outline: 'M34 132 V88 Q34 81 41 81 H140 L154 45 Q158 35 170 35 H252 Q263 35 269 43 L293 79 L366 88 Q378 90 379 102 L381 132 Q381 142 372 142 H42 Q34 142 34 132Z',
    glass: 'M166 50 Q168 44 175 44 H208 V79 H153Z M217 44 H248 Q257 44 261 50 L280 79 H217Z',
    shine: 'M180 44 H194 L176 79 H162Z M230 44 H241 L236 79 H222Z',
    lines: 'M148 82 V132 M212.5 42 V132 M293 80 L287 118 M40 92 H142',
    handles: [190, 231],
    rack: [172, 252],
  },
  /** Three doors and short, for narrow tracks */
  compact: {
    wheels: [116, 294],
    outline: 'M56 132 V76 Q56 68 64 66 L76 40 Q80 32 92 32 H230 Q242 32 248 40 L274 78 L346 90 Q358 92 359 104 L361 132 Q361 142 352 142 H64 Q56 142 56 132Z',
    glass: 'M86 46 Q88 41 96 41 H152 V78 H72Z M162 41 H226 Q236 41 240 47 L261 78 H162Z',
    shine: 'M106 41 H122 L102 78 H86Z M186 41 H202 L182 78 H166Z',
    lines: 'M157 40 V132 M274 80 L268 118',
    handles: [172],
    rack: [94, 232],
  },
}

export type Body = keyof typeof bodies
export const isBody = (name: string): name is Body => name in bodies

/** A vehicle seen from the side, 400 × 190 units, standing on y = 190. */
export function vehicle({ body, dark, glass, trim }: Paint, options: { shape?: Body, rack?: boolean, spare?: boolean, turn?: number } = {}): string {
  // Left to itself, the spare wheel hangs on the suv and the compact only.
  const { shape = 'suv', rack = true, spare = shape !== 'pickup' && shape !== 'wagon', turn: turned = 0 } = options
  const { wheels, outline, glass: windows, shine, lines, handles, rack: [from, to] } = bodies[shape]
  // Both ends are read out of the outline: it must begin with M and the rear x, and its first
  // corner written as Q, x and 142 must be the front one. The suv gives 38 and 381. A body without
  // them fails here.
  const back = Number(outline.match(/^M(\d+)/)![1])
  const front = Number(outline.match(/Q(\d+) 142/)![1])
  // Centre 152 and radius 38 make 190, the ground. With six equal spokes, a wheel turned by 60
  // degrees looks like one not turned at all.
  const wheel = (x: number) => `
    <circle cx="${x}" cy="152" r="38" fill="#16191a"/>
    <circle cx="${x}" cy="152" r="36" fill="none" stroke="#2c3132" stroke-width="3" stroke-dasharray="5 4"/>
    <circle cx="${x}" cy="152" r="23" fill="#8d9695"/>
    <circle cx="${x}" cy="152" r="19" fill="#343b3b"/>
    ${[0, 60, 120, 180, 240, 300].map(turn => `<rect x="${x - 2.5}" y="133" width="5" height="15" rx="2" fill="#b9c1c0" transform="rotate(${turn + turned} ${x} 152)"/>`).join('')}
    <circle cx="${x}" cy="152" r="6" fill="#c9d0cf"/>`
  // Later shapes cover earlier ones: the body hides the inner 2 units of the spare wheel, and the
  // dark arches go over body and lower band before the wheels are set into them.
  return `
    ${rack
      ? `<g fill="none" stroke="${trim}" stroke-width="5" stroke-linecap="round"><path d="M${from} 24 H${to}"/><path d="M${from + 12} 36 V24 M${(from + to) / 2} 36 V24 M${to - 12} 36 V24"/></g>
         <rect x="${from + 18}" y="7" width="${(to - from) * 0.44}" height="15" rx="4" fill="${trim}"/><rect x="${from + 24 + (to - from) * 0.44}" y="11" width="${(to - from) * 0.28}" height="11" rx="4" fill="${dark}"/>`
      : ''}
    ${spare ? `<rect x="${back - 18}" y="66" width="20" height="62" rx="8" fill="#1c2021"/>` : ''}
    <path fill="${body}" d="${outline}"/>
    <path fill="${dark}" d="M${back} 118 H${front} V132 Q${front} 142 ${front - 9} 142 H${back + 8} Q${back} 142 ${back} 132Z"/>
    <path fill="${glass}" d="${windows}"/>
    <path fill="#fff" opacity=".18" d="${shine}"/>
    <path fill="none" stroke="${dark}" stroke-width="2.2" d="${lines}"/>
    ${handles.map(x => `<rect x="${x}" y="88" width="15" height="4.5" rx="2.2" fill="${dark}"/>`).join('')}
    <path fill="#f7efd2" d="M${front - 19} 94 L${front - 3} 96 V110 H${front - 17} Q${front - 22} 102 ${front - 19} 94Z"/><rect x="${back}" y="88" width="7" height="20" rx="2" fill="#c94a3a"/>
    <path fill="#22282a" d="${wheels.map(x => `M${x - 51} 142 A50 50 0 0 1 ${x + 51} 142Z`).join(' ')}"/>
    <rect x="${wheels[0] + 47}" y="137" width="${wheels[1] - wheels[0] - 94}" height="9" rx="4" fill="#1c2021"/><rect x="${front - 15}" y="122" width="22" height="17" rx="5" fill="#2b3132"/><rect x="${back - 10}" y="126" width="20" height="14" rx="5" fill="#2b3132"/>
    ${wheels.map(wheel).join('')}`
}

/** The same vehicle face to face, on the same 400 × 190 units. */
export function vehicleFront({ body, dark, glass, trim }: Paint): string {
  // Mirrors about x = 200, so 94 becomes 306. The lettering stays outside, or it would appear a
  // second time, backwards.
  const both = (half: string) => `${half}<g transform="translate(400 0) scale(-1 1)">${half}</g>`
  return `
    ${both('<rect x="112" y="130" width="34" height="60" rx="9" fill="#16191a"/>')}
    <g fill="none" stroke="${trim}" stroke-width="5" stroke-linecap="round"><path d="M138 12 H262 M148 24 V12 M252 24 V12"/></g>
    <path fill="${body}" d="M142 28 Q144 20 154 20 H246 Q256 20 258 28 L270 68 Q290 72 291 88 V146 Q291 156 281 156 H119 Q109 156 109 146 V88 Q110 72 130 68Z"/>
    <path fill="${glass}" d="M151 33 Q152 28 158 28 H242 Q248 28 249 33 L258 64 H142Z"/><path fill="#fff" opacity=".16" d="M172 28 H196 L178 64 H150Z"/>
    ${both(`<rect x="94" y="58" width="30" height="18" rx="5" fill="${trim}"/>`)}
    <path fill="none" stroke="${dark}" stroke-width="2.5" d="M128 72 H272 M150 72 L146 88 M250 72 L254 88"/>
    <rect x="116" y="90" width="168" height="32" rx="9" fill="#1c2021"/>
    ${both('<circle cx="136" cy="106" r="12" fill="#f7efd2"/><circle cx="136" cy="106" r="12" fill="none" stroke="#8d9695" stroke-width="3"/>')}
    <text x="200" y="112" text-anchor="middle" font-family="sans-serif" font-weight="700" font-size="17" letter-spacing="5" fill="#c9d0cf">QURO</text>
    <path fill="#2b3132" d="M104 130 H296 V148 Q296 160 284 160 H116 Q104 160 104 148Z"/><path fill="#8d9695" d="M156 146 H244 L236 160 H164Z"/>
    ${both('<rect x="120" y="138" width="20" height="8" rx="3" fill="#f7c873"/>')}`
}

/**
 * x and y are in units of the picture and are not scaled. Flipped, the drawing extends to the left
 * of x, so the caller has to give its right edge.
 */
export function place(drawing: string, x: number, y: number, scale: number, flip = false) {
  return `<g transform="translate(${x} ${y}) scale(${flip ? -scale : scale} ${scale})">${drawing}</g>`
}

/**
 * One unit is one pixel of the given size. The result can be nested in another picture, and the
 * opening of its tag must keep its form, as the paper of the lottery replaces it to add an
 * attribute.
 */
export function svg(width: number, height: number, content: string) {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`
}
