/** What the operator's page of the one-tap login is made of. Its plug-in wants each picture under these names. */
import { pine, svg } from '../../backend/pictures/motifs'

const green = '#1e4544'
const leaf = '#487f70'

const arrow = svg(72, 72, '<path fill="none" stroke="#212121" stroke-width="5" stroke-linecap="round" stroke-linejoin="round" d="M44 16 L24 36 L44 56"/>')
const box = svg(48, 48, '<circle cx="24" cy="24" r="20" fill="none" stroke="#cccccc" stroke-width="3"/>')
/**
 * Shares the 48-unit square and the centre of box, so the ring does not jump when it is ticked.
 */
const ticked = svg(48, 48, `<circle cx="24" cy="24" r="22" fill="${green}"/><path fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round" stroke-linejoin="round" d="M15 25 L21 31 L33 18"/>`)

/**
 * A stroke lies half on either side of its path. Set in by 1 and made 2 smaller, the border of a
 * picture 590 wide runs from 0 to 590 and is not cut off.
 */
const outlined = (width: number, height: number) => svg(width, height, `<rect x="1" y="1" width="${width - 2}" height="${height - 2}" fill="#fff" stroke="${green}" stroke-width="2"/>`)

function land(width: number, height: number) {
  // Both axes scale by the width, so the mountains keep their shape whatever the height: at 750
  // wide, (280, 420) becomes 262.5 393.75.
  const at = (x: number, y: number) => `${x * width / 800} ${y * width / 800}`
  // The tinted part is three quarters of the width high. At 800 by 600 it fills the picture; at
  // 750 by 1624 it ends at 562.5, where the gradient has reached the white beneath and no edge
  // shows.
  return svg(width, height, `
  <defs><linearGradient id="a" x2="0" y2="1"><stop stop-color="#d5e5de"/><stop offset="1" stop-color="#fff"/></linearGradient></defs>
  <rect width="${width}" height="${height}" fill="#fff"/><rect width="${width}" height="${width * 0.75}" fill="url(#a)"/>
  <path fill="#fff" opacity=".55" d="M${at(280, 420)} L${at(520, 170)} L${at(600, 262)} L${at(668, 200)} L${at(800, 330)} V${width * 0.6} H${width * 0.2}Z"/>
  ${pine(width * 0.86, width * 0.52, width * 0.09, leaf)}${pine(width * 0.92, width * 0.53, width * 0.06, '#7fa899')}`)
}

/**
 * Keys are paths below src/static, and their extension picks the format in drawPictures. The arrow
 * and both boxes stand under two names each, so one change reaches both files.
 */
export const operatorPage: Record<string, string> = {
  'yd_left.png': arrow,
  'checbox.png': box,
  'checbox_checked.png': ticked,
  'bg.png': land(800, 600),
  'other_login_btn_bg.jpg': outlined(590, 88),
  'android/yd_left.png': arrow,
  'android/checbox.png': box,
  'android/checbox_checked.png': ticked,
  'android/login_btn_bg.png': svg(600, 88, `<rect width="600" height="88" fill="${green}"/>`),
  'android/btn_m.png': outlined(260, 72),
  'android/other_login_btn_bg.png': outlined(600, 88),
  'android/empt_login.png': land(750, 1624),
  'android/logo.png': svg(420, 144, `<g fill="none" stroke="${green}" stroke-width="9" stroke-linecap="round" stroke-linejoin="round">
    <path d="M108 106 A46 46 0 1 1 122 87"/><path d="M50 84 L72 55 L84 69 L94 58 L127 110"/>
    <path d="M176 46 V80 Q176 100 196 100 Q216 100 216 80 V46 M246 100 V46 H268 Q286 46 286 61 Q286 76 268 76 H246 M266 76 L288 100"/><circle cx="342" cy="73" r="27"/></g>`),
}
