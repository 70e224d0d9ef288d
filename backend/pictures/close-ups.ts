/** What stands close to the eye: a vehicle's seats and wheel, and marks in its paint. */
import { landscape } from './landscape'
import { chance, named, svg } from './motifs'

/**
 * Draws two kinds of close-up as SVG text: a cabin, seen from behind the wheel or with its seats,
 * and a scratch in paint. The first word of the seed picks a pair of colours, from this table or
 * from the shared named ones, and an unknown word falls back to black or grey. Shapes are painted
 * in the order they are written, so what is nearer to the eye comes later in the markup.
 */
const leathers: Record<string, [light: string, dark: string]> = { brown: ['#9a6238', '#6d4224'], black: ['#3b4346', '#22282a'], cream: ['#e2d8c4', '#b9ab90'] }

/** Behind the wheel, or with another view the seats. The seed is "brown-1", leather and view. */
export function cabin(seed: string, width: number, height: number): string {
  // "cream-2" gives cream leather and the seats. Any view other than "2", or none, shows the
  // wheel.
  const [leather, view] = seed.split('-')
  const [light, dark] = leathers[leather] ?? leathers.black
  // Everything is drawn in 750 × 500 units, and "slice" fills the picture and crops what is left
  // over. At 500 × 500 the scale is 1, and 125 units are lost on the left and on the right.
  const frame = (content: string) => svg(width, height, `<svg width="${width}" height="${height}" viewBox="0 0 750 500" preserveAspectRatio="xMidYMid slice">${content}</svg>`)
  if (view === '2') {
    // A seat is about 220 units wide. Placed at 90 and 440 the two end at 310 and 660, which
    // leaves equal margins of 90 and room for the console from 336 to 414.
    const seat = (x: number) => `<g transform="translate(${x} 0)"><rect x="58" y="70" width="104" height="70" rx="26" fill="${dark}"/><path fill="${light}" d="M24 150 Q30 128 60 128 H160 Q190 128 196 150 L214 400 H6Z"/><path fill="none" stroke="${dark}" stroke-width="5" d="M62 130 L52 396 M158 130 L168 396 M56 210 H164 M54 290 H166"/><path fill="${dark}" d="M0 392 H220 Q236 470 210 500 H10 Q-16 470 0 392Z"/></g>`
    return frame(`<rect width="750" height="500" fill="#d9dfdd"/><path fill="#aebbb8" d="M0 0 H750 V60 H0Z"/><rect x="336" y="250" width="78" height="250" rx="16" fill="#2c3538"/>${seat(90)}${seat(440)}`)
  }
  // The inner svg cuts the landscape off at 270. The dashboard begins at 246 or higher and is
  // painted afterwards, so it hides that edge.
  return frame(`<svg width="750" height="270">${landscape(`lake-${seed}`, 750, 300, '')}</svg>
    <path fill="#22282a" d="M0 0 H750 V18 Q375 46 0 18Z M0 0 H34 L6 270 H0Z M716 0 H750 V270 H744Z"/>
    <path fill="${dark}" d="M0 246 Q375 206 750 246 V500 H0Z"/><path fill="${light}" d="M0 300 Q375 262 750 300 V344 Q375 310 0 344Z"/>
    <rect x="330" y="238" width="210" height="126" rx="12" fill="#10181a"/><path fill="none" stroke="#6fa796" stroke-width="5" d="M350 336 L402 288 L440 312 L520 262"/><circle cx="520" cy="262" r="8" fill="#d9b06a"/>
    <g fill="none" stroke="#16191a"><circle cx="178" cy="392" r="118" stroke-width="26"/><path stroke-width="24" d="M64 392 H292 M178 392 V510"/></g><circle cx="178" cy="392" r="40" fill="#2c3538"/>`)
}

/** A mark in a vehicle's paint with the ruler beside it: "white-1" */
export function scratch(seed: string, width: number, height: number): string {
  const random = chance(`scratch${seed}`)
  const { body, dark } = named[seed.split('-')[0] as keyof typeof named] ?? named.grey
  const [x, y] = [width * (0.3 + random() * 0.2), height * (0.35 + random() * 0.2)]
  // Each of the three strokes starts 14 to the right of and 9 below the one before, and runs over
  // 12 to 24 % of the width.
  const marks = Array.from({ length: 3 }, (_, i) => `M${x + i * 14} ${y + i * 9} l${width * (0.12 + random() * 0.12)} ${height * (0.05 + random() * 0.1)}`).join(' ')
  // Twenty ticks stand 4 % of the width apart, from 10 to 86 %. i % 5 is 0 for every fifth, which
  // makes it 20 long instead of 10.
  const ruler = Array.from({ length: 20 }, (_, i) => `M${width * 0.1 + i * width * 0.04} ${height * 0.82} v${i % 5 ? 10 : 20}`).join(' ')
  return svg(width, height, `<defs><linearGradient id="a" x2="1" y2="1"><stop stop-color="${body}"/><stop offset=".55" stop-color="#fff" stop-opacity=".3"/><stop offset="1" stop-color="${dark}"/></linearGradient></defs>
    <rect width="${width}" height="${height}" fill="${body}"/><rect width="${width}" height="${height}" fill="url(#a)"/>
    <path stroke="${dark}" stroke-width="5" d="M0 ${height * 0.2} L${width} ${height * 0.14}"/><path stroke="#fff" stroke-width="3" stroke-linecap="round" opacity=".85" d="${marks}"/>
    <circle cx="${x + width * 0.1}" cy="${y + height * 0.06}" r="${height * 0.2}" fill="none" stroke="#c95658" stroke-width="5"/>
    <rect x="${width * 0.06}" y="${height * 0.82}" width="${width * 0.88}" height="${height * 0.1}" fill="#f4e3b4"/><path stroke="#212121" stroke-width="2" d="${ruler}"/>`)
}
