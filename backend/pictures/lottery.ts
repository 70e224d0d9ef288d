/** What the editors have drawn for a lottery: its ground, its buttons, and the box that opens. */
import { landscape } from './landscape'
import { svg } from './motifs'

/**
 * Attributes for a group, so that the texts in it inherit them
 */
const words = 'fill="#fff" text-anchor="middle" font-family="\'PingFang SC\',\'Noto Sans CJK SC\',\'Microsoft YaHei\',sans-serif"'

/** The whole page, as high as a phone. Below the title there is room for what is played. */
function page(scene: string, title: string, line: string) {
  // The part before the "-" names the scene, the rest only feeds the lots. As the whole layer goes
  // in as guest, the land has no vehicle or tent of its own, and the veil covers road and trees.
  // The veil is dark down to 30 % of the height, y 487, behind title and line, and again at the
  // bottom.
  return landscape(scene, 750, 1624, `
  <defs><linearGradient id="veil" x2="0" y2="1"><stop offset=".3" stop-color="#0d1c22" stop-opacity=".65"/><stop offset=".45" stop-color="#0d1c22" stop-opacity=".18"/><stop offset="1" stop-color="#0d1c22" stop-opacity=".72"/></linearGradient></defs>
  <rect width="750" height="1624" fill="url(#veil)"/>
  <g ${words}><text x="375" y="400" font-size="76" font-weight="600" letter-spacing="10">${title}</text><text x="375" y="464" font-size="28" opacity=".85" letter-spacing="4">${line}</text></g>`)
}

function button(color: string, edge: string) {
  // The edge shows as a ring 14 wide, from radius 102 to 116.
  return svg(240, 240, `<circle cx="120" cy="120" r="116" fill="${edge}"/><circle cx="120" cy="120" r="102" fill="${color}"/><path d="M34 96 A90 90 0 0 1 206 96 Q120 60 34 96Z" fill="#fff" opacity=".16"/>
  <g ${words}><text x="120" y="112" font-size="46" font-weight="600">开始</text><text x="120" y="164" font-size="46" font-weight="600">抽奖</text></g>`)
}

/** Stretched to the dialog that it lies behind */
const paper = (color: string) => svg(654, 900, `<defs><linearGradient id="p" x2="0" y2="1"><stop stop-color="${color}"/><stop offset=".35" stop-color="#fff"/></linearGradient></defs><rect width="654" height="900" fill="url(#p)"/>`).replace('<svg', '<svg preserveAspectRatio="none"')

/** A supply box; while it opens, the lid rises and light comes out. */
function box(opens: boolean) {
  // `what` finishes the tag's name: it begins with a space for animate, or with Transform for
  // animateTransform. The four values are spread evenly over the three seconds, so the lid
  // trembles, flies up to 150 in the second one, rests there for the third and starts again.
  const moves = (what: string, values: string) => opens ? `<animate${what} dur="3s" repeatCount="indefinite" values="${values}"/>` : ''
  // Leaves the tag open, so the caller must add a fill and close it.
  const crate = (x: number, y: number, width: number, height: number) => `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="10"`
  // The lid is painted last and moves as one group with its straps and lock. Closed, the glow
  // stays at 0.25; opening, it starts from 0.
  return svg(600, 600, `<defs><radialGradient id="g"><stop stop-color="#ffe6a3"/><stop offset="1" stop-color="#ffe6a3" stop-opacity="0"/></radialGradient></defs>
    <ellipse cx="300" cy="520" rx="210" ry="24" fill="#000" opacity=".35"/>
    <circle cx="300" cy="270" r="240" fill="url(#g)" opacity="${opens ? 0 : 0.25}">${moves(' attributeName="opacity"', '0;.3;1;1')}</circle>
    ${crate(130, 270, 340, 240)} fill="#1e4544"/>${crate(130, 470, 340, 40)} fill="#000" opacity=".2"/>
    <path d="M190 270 V510 M410 270 V510" stroke="#cbb48c" stroke-width="22"/><path d="M254 420 L294 340 L318 384 L332 366 L362 420Z" fill="#f6f7f9"/>
    <g>${moves('Transform attributeName="transform" type="translate"', '0 0;0 -8;0 -150;0 -150')}${crate(110, 214, 380, 66)} fill="#487f70"/><path d="M190 214 V280 M410 214 V280" stroke="#e2cfa8" stroke-width="22"/>${crate(266, 256, 68, 44)} fill="#d9a441"/></g>`)
}

/**
 * By file name. The entries are functions, so that nothing is drawn before it is asked for.
 */
export const lotteryPictures: Record<string, () => string> = {
  'forest.svg': () => page('forest-lottery', '秋日抽奖', '每天打开，都有一次机会'),
  'snow.svg': () => page('snow-lottery', '山野大转盘', '转一圈，看看带走什么'),
  'night.svg': () => page('night-lottery', '补给站的盲盒', '每一只箱子里，都有一份惊喜'),
  'start.svg': () => button('#d9772b', '#ffe0b0'),
  'wait.svg': () => button('#9aa4a4', '#dfe3e3'),
  'paper.svg': () => paper('#dfe9e5'),
  'gold.svg': () => paper('#f6e6c4'),
}

/** Pictures that the app names itself */
export const playedPictures: Record<string, () => string> = {
  'static.png': () => box(false),
  'moving.gif': () => box(true),
  'clickToDrawPic.jpg': () => button('#1e4544', '#cbb48c'),
}
