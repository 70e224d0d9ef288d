/** What a vehicle is built with: its seats, and the packages that can be ordered for it. */
import { landscape } from './landscape'
import { place, svg } from './motifs'

/**
 * Draws the front seats in a chosen leather and cards for packages, both as SVG text. This
 * fragment is one seat in units of its own, about 100 wide and 170 high, and it needs the colour
 * with its "#". cabin places it twice before a dashboard and lays the whole over a landscape.
 * equipment puts a sign, scaled in the same way, beside three lines of text.
 */
function seat(leather: string) {
  return `
  <path fill="${leather}" d="M22 20 Q24 6 40 6 H60 Q76 6 78 20 L80 34 H20Z"/><path fill="#22282a" d="M38 34 H44 V44 H38Z M56 34 H62 V44 H56Z"/>
  <path fill="${leather}" d="M12 62 Q12 42 32 42 H68 Q88 42 88 62 L94 150 Q94 164 80 164 H20 Q6 164 6 150Z"/>
  <path fill="#000" opacity=".14" d="M12 62 Q12 42 32 42 L26 164 H20 Q6 164 6 150Z M88 62 Q88 42 68 42 L74 164 H80 Q94 164 94 150Z"/>
  <path fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="1.4" stroke-dasharray="4 3" d="M32 46 L27 160 M68 46 L73 160 M29 84 H71 M28 122 H72"/>`
}

/** The front seats in a leather, "#" left out: "7a4b2c". A second word takes a closer look. */
export function cabin(seed: string, width: number, height: number): string {
  const [leather, close] = seed.split('-')
  // The view is designed for 400 × 256, and the smaller ratio keeps all of it visible. A picture
  // of 800 × 512 gives 2, and a second word in the seed makes that 3.2.
  const scale = Math.min(width / 400, height / 256) * (close ? 1.6 : 1)
  // The dashboard runs from -200 to 600, beyond the 400 units of the design, so that wide pictures
  // have no gaps at the sides. At 800 × 256 the scale is 1 and it just reaches both edges.
  const view = `
    <path fill="#2b3132" d="M-200 96 Q200 66 600 96 V300 H-200Z"/><path fill="#${leather}" d="M-200 112 Q200 84 600 112 V124 Q200 98 -200 124Z"/>
    <rect x="158" y="84" width="84" height="46" rx="5" fill="#10191b"/><path fill="none" stroke="#6fa596" stroke-width="2" d="M166 118 L184 102 L198 112 L216 94 L234 108"/>
    <circle cx="88" cy="128" r="36" fill="none" stroke="#151b1c" stroke-width="9"/><path fill="#151b1c" d="M74 120 H102 L98 138 H78Z M52 124 H80 V130 H52Z M96 124 H124 V130 H96Z"/>
    <path fill="#1c2324" d="M176 136 H224 L232 300 H168Z"/><circle cx="200" cy="164" r="9" fill="#8d9695"/>
    ${place(seat(`#${leather}`), 36, 116, 1.12)}${place(seat(`#${leather}`), 252, 116, 1.12)}`
  // Moves the point (200, 128) of the view to the middle of the picture, or (200, 160) for the
  // closer look, which brings the seats up.
  return svg(width, height, landscape('cabin-view', width, height, '') + place(view, width / 2 - 200 * scale, height / 2 - (close ? 160 : 128) * scale, scale))
}

/**
 * Each sign fills a field of about 100 × 100. Shapes without a fill take the white of the group
 * around them. "road" also stands in for unknown names, so it has to stay.
 */
const signs: Record<string, string> = {
  road: '<path d="M30 84 L44 16 H56 L70 84Z"/><path stroke="#1e4544" stroke-width="4" stroke-dasharray="10 8" d="M50 20 V84"/>',
  comfort: '<path d="M30 18 Q30 10 38 10 H48 Q56 10 56 20 L60 56 H76 Q84 56 84 64 V70 H42 Q34 70 33 62Z M44 70 H52 V88 H44Z M68 70 H76 V88 H68Z"/>',
  light: '<path d="M20 24 H46 Q62 24 62 50 T46 76 H20 Q12 50 20 24Z"/><path fill="none" stroke="#ffffff" stroke-width="6" d="M70 32 H90 M72 50 H94 M70 68 H90"/>',
  tow: '<circle cx="36" cy="46" r="20" fill="none" stroke="#ffffff" stroke-width="10"/><path d="M54 40 H90 V54 H54Z"/>',
}

/** A package with its name and price: "tow~拖挂套件~¥6,800~what is in it". */
export function equipment(seed: string, width: number, height: number): string {
  // Name and price have to be there; only the last part may be left out, and its line is then
  // empty.
  const [sign, name, price, line = ''] = seed.split('~')
  const font = 'font-family="\'PingFang SC\',\'Noto Sans CJK SC\',\'Microsoft YaHei\',sans-serif"'
  // All measures but the width of the ground follow the height. At 200 high the square is 200
  // wide, the sign 120, and the text starts at 236. SVG text does not wrap, so a long line needs a
  // wider picture.
  return svg(width, height, `<rect width="${width}" height="${height}" fill="#e9efed"/><rect width="${height}" height="${height}" fill="#1e4544"/>
    <g fill="#ffffff">${place(signs[sign] ?? signs.road, height * 0.2, height * 0.2, height * 0.006)}</g>
    <g ${font}><text x="${height * 1.18}" y="${height * 0.36}" font-size="${height * 0.14}" font-weight="600" fill="#212121">${name}</text>
    <text x="${height * 1.18}" y="${height * 0.56}" font-size="${height * 0.095}" fill="#666666">${line}</text>
    <text x="${height * 1.18}" y="${height * 0.8}" font-size="${height * 0.13}" font-weight="600" fill="#1e4544">${price}</text></g>`)
}
