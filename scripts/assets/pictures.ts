/** The pictures that ship with the app, drawn in one style and in the app's colours. */
import { product } from '../../backend/pictures'
import { pine, place, svg, vehicle } from '../../backend/pictures/motifs'

/**
 * The colours must stand above vectors and pictures, which call ground and pin while the module
 * loads and so read them at once. This is the darkest of the five: it draws the strip under the
 * empty states, the logo and the location pin, and paint takes it for two of its parts.
 * operator-page.ts has a green of its own, and index.ts writes the same value out for selected tab
 * icons, so a new shade here does not reach those.
 */
const green = '#1e4544'
/**
 * Fills the nearer shapes: pines, the sign's upper board, the heart of the wish picture, the start
 * pin and the dot of a route. The same shade is also written out as #487f70 in the pay icon, at
 * the top of page_small_bg and in two entries of channels, which a change here leaves as they are.
 * Where two pines stand together, one of them often takes the lighter #7fa899, which keeps the
 * pair apart.
 */
const leaf = '#487f70'
/**
 * A light grey-green for what lies far off or behind: the mountains of ground and thanks/letter,
 * the backdrops of face and rescuedetail, the written lines on the order sheet. Against the
 * ellipse in pale it is darker by a small step, #dbe7e2 on #edf3f0, and where the mountains cross
 * the ellipse that step alone makes them visible. Bring the two closer and the ridge sinks into
 * its ground.
 */
const mist = '#dbe7e2'
/**
 * The lightest of the five, for large round grounds: the ellipse behind the empty states and the
 * disc behind the gift. In the empty states it has to differ from mist, which is drawn on top of
 * it, and from whatever the app shows around the picture, since nothing drawn in ground fills the
 * corners outside the ellipse.
 */
const pale = '#edf3f0'
/**
 * The warm accent against the greens: the sign's lower board, the ribbon of the gift, the end pin
 * of a route. Start and end pins come from the same function and have the same shape, so this
 * colour against leaf is what tells them apart. The suns use a paler #f4dfb4 and the pay icon
 * writes #d9b06a out, so neither follows a change here.
 */
const sand = '#d9b06a'
/**
 * The four colours handed to vehicle. vehicle.svg and the loading picture take them unchanged;
 * maintenance, update and carstore/check-bg spread them and then set body and dark, so they keep
 * this glass and trim. The order inside those literals matters: a later key wins, and paint spread
 * last would put #5f9583 back as the body. images/tmp2 brings four colours of its own and does not
 * follow changes here.
 */
const paint = { body: '#5f9583', dark: green, glass: '#25403f', trim: green }

/** The quiet ground that every empty state stands on. */
function ground(content: string) {
  // Content comes last and so lies over the landscape. The strip's top edge is y = 344, and what
  // stands on the ground has to end there: the pines are given that y, and the loading picture
  // places its vehicle at 344 - 190 * 0.66 = 218.6, so that 190 units, scaled by 0.66, reach back
  // to 344. The callers write 344 themselves, so a moved strip means new numbers there. The white
  // caps start at the summits (344, 118) and (214, 168) of the mountain path; a moved summit needs
  // its cap moved too.
  return svg(640, 440, `
  <ellipse cx="320" cy="214" rx="252" ry="176" fill="${pale}"/>
  <circle cx="452" cy="112" r="30" fill="#f4dfb4"/>
  <path fill="${mist}" d="M96 330 L214 168 L262 226 L344 118 L452 262 L484 228 L552 330Z"/>
  <path fill="#fff" opacity=".85" d="M344 118 L375 159 L354 170 L340 158 L322 168 L313 160Z M214 168 L234 192 L216 200 L200 188Z"/>
  <path fill="#c6d8d1" d="M64 332 Q180 286 322 318 T578 332 L560 346 H84Z"/>
  <rect x="60" y="344" width="520" height="4" rx="2" fill="${green}" opacity=".22"/>
  ${content}`)
}

/**
 * Drawn in the coordinates of ground and passed into it as content by the empty picture. The post
 * comes first so that both boards cover it. It runs from y = 214 to 214 + 132 = 346, two units
 * into the strip that begins at 344, so no gap shows at its foot. The upper board reaches from 222
 * to 258 and points right, the lower from 272 to 306 and points left. The white lines sit at their
 * middles, 240 and 289, so whoever moves a board has to move its line.
 */
const sign = `<rect x="312" y="214" width="9" height="132" rx="3" fill="${green}"/>
  <path fill="${leaf}" d="M262 222 H372 L392 240 L372 258 H262 Q256 258 256 252 V228 Q256 222 262 222Z"/>
  <path fill="${sand}" d="M372 272 H276 L256 289 L276 306 H372 Q378 306 378 300 V278 Q378 272 372 272Z"/>
  <path stroke="#fff" stroke-width="5" stroke-linecap="round" d="M280 240 H346 M292 289 H352"/>`

/** These stay drawings, by their whole names. */
export const vectors: Record<string, string> = {
  'static/shop/wish.svg': ground(`${pine(148, 344, 92, leaf)}${pine(510, 344, 70, '#7fa899')}
    <path fill="${leaf}" d="M320 336 C252 290 222 254 222 214 C222 184 244 162 272 162 C292 162 310 172 320 190 C330 172 348 162 368 162 C396 162 418 184 418 214 C418 254 388 290 320 336Z"/>
    <path fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" d="M246 214 Q246 186 272 186"/>`),
  'pagesMine/static/fire.svg': svg(48, 48, `<path fill="#d98a3d" d="M24 3 C26 13 39 18 39 30 A15 15 0 0 1 9 30 C9 23 13 19 15 13 C17 17 19 19 21 20 C21 14 21 8 24 3Z"/><path fill="#f4dfb4" d="M24 25 C25 30 31 32 31 37 A7 7 0 0 1 17 37 C17 33 22 31 24 25Z"/>`),
  'pagesMine/static/lamp.svg': product('lamp-amber-1', 400),
  'pagesMine/static/vehicle.svg': svg(480, 320, place(vehicle(paint), 60, 70, 0.92)),
  'pagesProduct_car/static/jacket.svg': product('jacket-rust-1', 400),
  'pagesProduct_car/static/tent.svg': product('tent-olive-1', 400),
  'pagesProduct_car/static/chair.svg': product('chair-amber-1', 400),
}

/** The badge of a medal's level: a plate of its metal, and what it is called. */
function badge([light, dark, words]: string[], name: string) {
  // The order of colours in a row of badges is fixed by this signature: light and dark make the
  // gradient, words the lettering. The row's place counts too, as it is added to 97671001: the
  // third row, 白银, has i = 2 and becomes medal_level_97671003.png. The name is centred on x = 54,
  // half the width. Two full-width characters at size 32 take about 64 units, from 22 to 86,
  // inside the flat top edge of 14 to 94; a third would run from 6 to 102 and touch the slanted
  // sides.
  return svg(108, 60, `<defs><linearGradient id="a" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient></defs>
    <path fill="url(#a)" d="M14 1 H94 L107 30 L94 59 H14 L1 30Z"/><path fill="#fff" opacity=".3" d="M14 1 H94 L101 16 H7Z"/>
    <text x="54" y="41" text-anchor="middle" font-family="'Noto Sans CJK SC',sans-serif" font-size="32" font-weight="700" fill="${words}">${name}</text>`)
}

/** PNG files by their whole names, for a canvas to draw */
export const badges: Record<string, string> = Object.fromEntries([
  ['钻石', '#8fd0e2', '#3d7f9c', '#ffffff'],
  ['黄金', '#f0d28a', '#c0913c', '#5a3d0c'],
  ['白银', '#eaeff0', '#a9b6ba', '#3b484c'],
  ['青铜', '#dcae87', '#9a643f', '#ffffff'],
].map(([name, ...colours], i) => [`pagesMine/medal/assets/medal/medal_level_${97671001 + i}.png`, badge(colours, name)]))

/** A way to pay: a sign on its own colour. */
const payIcon = (color: string, sign: string) => svg(72, 72, `<rect width="72" height="72" rx="14" fill="${color}"/>${sign}`)

/** A place on a map */
const pin = (color: string) => `<path fill="${color}" stroke="#fff" stroke-width="4" d="M42 93 C20 66 9 54 9 37 A33 33 0 0 1 75 37 C75 54 64 66 42 93Z"/><circle cx="42" cy="37" r="12" fill="#fff"/>`

/**
 * Keys are paths under src/static without an extension; drawPictures adds .png and overwrites that
 * file, so a renamed key writes a new file and leaves the old one behind. The gradient id a
 * returns in many drawings without a clash, because the page is set anew for each. Several
 * vehicles are put on their floor by one sum, floor - 190 * scale: in maintenance 338 - 190 * 0.68
 * = 208.8, which lets the vehicle end at 338, within the beam drawn from 334 to 343. A new scale
 * therefore needs changing in both places.
 */
export const pictures: Record<string, string> = {
  'images/empty/empty': ground(`${pine(148, 344, 92, leaf)}${pine(190, 344, 60, '#7fa899')}${sign}
    <path fill="${sand}" d="M470 272 L520 344 H420Z"/><path fill="#8c6c33" d="M470 272 L482 344 H458Z"/>`),
  'images/empty/loading': ground(`${pine(120, 344, 80, '#7fa899')}${pine(528, 344, 96, leaf)}
    ${place(vehicle(paint), 196, 344 - 190 * 0.66, 0.66)}
    <g fill="none" stroke="${leaf}" stroke-width="5" stroke-linecap="round"><path d="M128 288 H180 M108 308 H172 M142 328 H184"/></g>`),
  'images/empty/order': ground(`${pine(520, 344, 80, '#7fa899')}
    <rect x="232" y="170" width="176" height="174" rx="14" fill="#fff" stroke="${green}" stroke-width="6"/>
    <rect x="278" y="154" width="84" height="32" rx="10" fill="${green}"/>
    <path stroke="${mist}" stroke-width="11" stroke-linecap="round" d="M296 226 H378 M296 262 H378 M296 298 H350"/>
    <g fill="${leaf}"><circle cx="266" cy="226" r="8"/><circle cx="266" cy="262" r="8"/></g><circle cx="266" cy="298" r="8" fill="${sand}"/>`),
  'images/empty/wifi': ground(`${pine(130, 344, 84, leaf)}${pine(516, 344, 66, '#7fa899')}
    <path fill="none" stroke="${green}" stroke-width="7" stroke-linejoin="round" d="M320 214 L278 344 M320 214 L362 344 M296 290 H344 M306 254 H334 M286 318 L344 290 M354 318 L296 290"/>
    <circle cx="320" cy="200" r="13" fill="${sand}"/>
    <g fill="none" stroke="${leaf}" stroke-width="8" stroke-linecap="round"><path d="M282 222 A44 44 0 0 1 282 178 M258 240 A72 72 0 0 1 258 160"/><path opacity=".35" d="M358 222 A44 44 0 0 0 358 178 M382 240 A72 72 0 0 0 382 160"/></g>
    <path stroke="#c95658" stroke-width="8" stroke-linecap="round" d="M384 172 L416 228 M416 172 L384 228"/>`),
  'page_bg': svg(750, 560, `
    <defs><linearGradient id="a" x2="0" y2="1"><stop stop-color="#d5e5de"/><stop offset=".55" stop-color="#eaf2ee"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient></defs>
    <rect width="750" height="560" fill="url(#a)"/>
    <path fill="#fff" opacity=".38" d="M330 330 L500 128 L566 200 L628 150 L750 276 V330 Q540 390 330 330Z"/>
    <path fill="#fff" opacity=".3" d="M470 330 L612 196 L750 330Z"/>`),
  'images/sheet_bg': svg(350, 420, `
    <defs><linearGradient id="a" x1="1" x2=".2" y2="1"><stop stop-color="#dbe8e2"/><stop offset=".7" stop-color="#fff" stop-opacity="0"/></linearGradient></defs>
    <rect width="350" height="420" fill="url(#a)"/>
    <path fill="#fff" opacity=".5" d="M110 190 L222 62 L262 108 L300 74 L350 128 V230 Q220 240 110 190Z"/>`),
  'logo-2': svg(240, 240, `<g fill="none" stroke="#c3cfcb" stroke-width="13" stroke-linecap="round" stroke-linejoin="round"><path d="M164 183 A76 76 0 1 1 188 151"/><path d="M70 146 L106 98 L126 122 L142 104 L196 190"/></g>`),
  'logo': svg(240, 240, `<g fill="none" stroke="${green}" stroke-width="13" stroke-linecap="round" stroke-linejoin="round"><path d="M164 183 A76 76 0 1 1 188 151"/><path d="M70 146 L106 98 L126 122 L142 104 L196 190"/></g>`),
  'novice_tip_big': svg(460, 228, `<rect width="460" height="228" rx="20" fill="${green}"/><path fill="#fff" opacity=".08" d="M250 228 L350 96 L388 140 L420 110 L460 160 V208 Q460 228 440 228Z"/>`),
  'images/tmp2': svg(750, 420, `<ellipse cx="375" cy="352" rx="300" ry="16" fill="${green}" opacity=".12"/>${place(vehicle({ body: '#c3d3cc', dark: '#a9bdb4', glass: '#8ea69c', trim: '#8ea69c' }, { rack: false }), 75, 68, 1.5)}`),
  'images/face': svg(160, 160, `<rect width="160" height="160" fill="${mist}"/><circle cx="80" cy="62" r="28" fill="#a9c3b9"/><path fill="#a9c3b9" d="M24 160 C26 112 54 102 80 102 C106 102 134 112 136 160Z"/>`),
  'images/quro-guangfa': svg(64, 64, `<path fill="${leaf}" d="M32 3 L40 9 L50 9 L53 19 L61 26 L57 35 L59 45 L50 50 L45 59 L35 57 L26 61 L19 53 L9 51 L8 41 L2 32 L8 23 L9 13 L19 11 Z"/><path fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" stroke-linejoin="round" d="M20 33 L28 41 L44 24"/>`),
  'icons/refresh': svg(48, 48, `<path d="M40 24 A16 16 0 1 1 34 11" fill="none" stroke="${leaf}" stroke-width="4.5" stroke-linecap="round"/><path fill="${leaf}" d="M30 4 L41 9 L33 19Z"/>`),
  'icons/close22': svg(44, 44, `<path d="M12 12 L32 32 M32 12 L12 32" stroke="#212121" stroke-width="3" stroke-linecap="round"/>`),
  'images/icon/alipay': payIcon('#1677ff', '<path fill="none" stroke="#fff" stroke-width="5.5" stroke-linecap="round" stroke-linejoin="round" d="M18 22 H54 M36 13 V32 M20 33 H50 Q45 49 17 58 M25 41 Q36 53 56 57"/>'),
  'images/icon/wxpay': payIcon('#2aae67', '<path fill="#fff" d="M29 15 C16 15 8 23 8 32 C8 38 11 42 16 45 L14 52 L23 48 Q26 49 30 49 C29 37 38 29 49 29 C47 20 39 15 29 15Z M49 33 C39 33 33 39 33 46 C33 53 39 59 49 59 Q52 59 55 58 L62 61 L60 56 C63 53 65 50 65 46 C65 39 59 33 49 33Z"/><g fill="#2aae67"><circle cx="22" cy="27" r="3"/><circle cx="36" cy="27" r="3"/><circle cx="44" cy="44" r="2.6"/><circle cx="55" cy="44" r="2.6"/></g>'),
  'images/icon/pay': payIcon(green, '<rect x="13" y="20" width="46" height="32" rx="5" fill="#fff"/><path fill="#487f70" d="M13 27 H59 V34 H13Z"/><rect x="19" y="41" width="13" height="4" rx="2" fill="#d9b06a"/>'),
  'images/event-today-bgc': svg(650, 264, `
    <rect width="650" height="264" fill="#e1ece7"/>
    <path fill="#fff" opacity=".45" d="M300 264 L436 120 L492 176 L548 104 L650 218 V264Z"/><path fill="#fff" opacity=".6" d="M548 104 L572 131 L556 138 L546 129 L534 137 L527 130Z"/>
    <path fill="#bcd3ca" opacity=".6" d="M240 264 Q420 214 650 244 V264Z"/>`),
  'images/location': svg(84, 96, pin(green)),
  'images/icon/current-icon': svg(120, 120, `<path fill="${green}" stroke="#fff" stroke-width="5" stroke-linejoin="round" d="M60 116 L42 94 A46 46 0 1 1 78 94Z"/>
    <path fill="#fff" d="M34 62 V50 L44 32 H76 L86 50 V62 Q86 66 82 66 H38 Q34 66 34 62Z"/><path fill="${green}" d="M44 48 L50 38 H70 L76 48Z"/><path stroke="#fff" stroke-width="8" stroke-linecap="round" d="M42 70 V66 M78 70 V66"/>`),
  'images/icon/jiuyuan-icon': svg(120, 120, `<path fill="#c95658" stroke="#fff" stroke-width="5" stroke-linejoin="round" d="M60 116 L42 94 A46 46 0 1 1 78 94Z"/>
    <path fill="#fff" d="M28 62 V54 H62 V36 H78 L90 50 V62Z"/><path fill="#c95658" d="M68 42 H76 L83 51 H68Z"/><path fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" stroke-linejoin="round" d="M56 52 L36 34 V42"/>
    <g fill="#fff" stroke="#c95658" stroke-width="4"><circle cx="42" cy="65" r="8"/><circle cx="76" cy="65" r="8"/></g>`),
  'images/rescuedetail': svg(168, 168, `<defs><clipPath id="a"><circle cx="84" cy="84" r="84"/></clipPath></defs><g clip-path="url(#a)"><rect width="168" height="168" fill="${mist}"/>
    <path fill="${green}" d="M22 168 C24 128 54 116 84 116 C114 116 144 128 146 168Z"/><path stroke="${sand}" stroke-width="11" d="M56 120 V168 M112 120 V168 M56 148 H112"/>
    <rect x="70" y="94" width="28" height="30" rx="12" fill="#dcb48e"/><circle cx="84" cy="76" r="30" fill="#edc9a5"/>
    <path fill="${sand}" d="M50 68 C50 40 64 30 84 30 C104 30 118 40 118 68Z"/><rect x="42" y="62" width="84" height="9" rx="4.5" fill="#b98f48"/><rect x="78" y="28" width="12" height="34" rx="6" fill="#b98f48"/></g>`),
  'route/start': svg(84, 96, pin(leaf)),
  'route/end': svg(84, 96, pin(sand)),
  'route/dot': svg(36, 36, `<circle cx="18" cy="18" r="14" fill="${leaf}" stroke="#fff" stroke-width="6"/>`),
  'route/tips-1': svg(48, 48, `<circle cx="24" cy="24" r="20" fill="none" stroke="#999" stroke-width="3.5"/><circle cx="24" cy="15" r="2.8" fill="#999"/><path stroke="#999" stroke-width="4" stroke-linecap="round" d="M24 23 V34"/>`),
  'images/maintenance': svg(750, 480, `
    <defs><linearGradient id="a" x2="0" y2="1"><stop stop-color="${green}"/><stop offset="1" stop-color="${leaf}"/></linearGradient></defs>
    <rect width="750" height="480" fill="url(#a)"/>
    <path fill="#fff" opacity=".1" d="M20 360 L130 214 L186 272 L252 190 L400 360Z"/><path fill="#fff" opacity=".5" d="M252 190 L278 220 L260 228 L250 218 L236 226 L229 219Z"/>
    <rect y="356" width="750" height="124" fill="${green}"/><rect y="356" width="750" height="4" fill="#fff" opacity=".16"/>
    <g fill="${sand}"><rect x="340" y="212" width="12" height="166" rx="4"/><rect x="664" y="212" width="12" height="166" rx="4"/><rect x="324" y="374" width="44" height="12" rx="4"/><rect x="648" y="374" width="44" height="12" rx="4"/><rect x="340" y="334" width="336" height="9" rx="4"/></g>
    ${place(vehicle({ ...paint, body: '#e8e3d3', dark: '#b9b29c' }), 367, 338 - 190 * 0.68, 0.68)}
    <rect x="196" y="312" width="96" height="66" rx="6" fill="#c95658"/><path stroke="#fff" stroke-width="4" opacity=".7" d="M206 334 H282 M206 356 H282"/><g fill="${sand}"><rect x="208" y="378" width="14" height="9" rx="4"/><rect x="266" y="378" width="14" height="9" rx="4"/></g>`),
  'images/update': svg(600, 280, `
    <defs><linearGradient id="a" x2="0" y2="1"><stop stop-color="${green}"/><stop offset="1" stop-color="${leaf}"/></linearGradient></defs>
    <rect width="600" height="280" fill="url(#a)"/>
    <circle cx="452" cy="78" r="30" fill="#f4dfb4"/>
    <path fill="#fff" opacity=".16" d="M60 280 L214 92 L272 162 L352 56 L498 232 L536 190 L600 268 V280Z"/>
    <path fill="#fff" opacity=".8" d="M352 56 L382 93 L362 103 L348 91 L332 101 L324 93Z"/>
    <path fill="#fff" opacity=".14" d="M0 280 V246 Q160 206 320 240 T600 230 V280Z"/>
    ${pine(72, 262, 74, '#2f6259')}${pine(110, 268, 52, '#3b7266')}${pine(540, 262, 64, '#2f6259')}
    ${place(vehicle({ ...paint, body: '#e8e3d3', dark: '#b9b29c' }), 196, 270 - 190 * 0.5, 0.5)}`),
  'thanks/thanks': svg(600, 420, `
    <rect width="600" height="420" fill="#f3eee1"/><path fill="#e4dbc6" d="M0 420 L230 196 H370 L600 420Z"/>
    <path fill="#faf7ef" d="M0 0 H600 L318 250 Q300 264 282 250Z"/><path fill="none" stroke="#d8ccb0" stroke-width="3" d="M0 0 L282 250 Q300 264 318 250 L600 0"/>
    <circle cx="300" cy="236" r="46" fill="${green}"/><path fill="none" stroke="#f3eee1" stroke-width="5" stroke-linecap="round" stroke-linejoin="round" d="M274 250 L292 222 L302 234 L310 225 L328 252"/>`),
  'thanks/letter': svg(654, 150, `
    <path fill="${mist}" d="M0 150 L118 62 L168 100 L250 30 L362 122 L412 84 L540 150Z"/><path fill="#fff" d="M250 30 L277 52 L260 60 L249 52 L234 60 L226 52Z"/>
    <path fill="#c6d8d1" d="M0 150 V134 Q170 104 330 128 T654 118 V150Z"/>${pine(586, 134, 62, leaf)}${pine(618, 138, 44, '#7fa899')}`),
  'images/mask-group': svg(750, 560, `
    <defs><linearGradient id="a" x2="0" y2="1"><stop stop-color="#d5e5de"/><stop offset="1" stop-color="#f6f7f9"/></linearGradient></defs>
    <rect width="750" height="560" fill="url(#a)"/>
    <path fill="#fff" opacity=".5" d="M250 420 L436 170 L512 262 L590 132 L750 330 V420 Q480 470 250 420Z"/><path fill="#fff" opacity=".4" d="M0 440 L150 270 L300 440Z"/>`),
  'carstore/tab-bg': svg(750, 88, `<rect width="750" height="88" fill="${green}"/>
    <path fill="#fff" opacity=".06" d="M330 88 L440 18 L482 48 L560 6 L690 88Z"/><path fill="#fff" opacity=".05" d="M520 88 L650 26 L750 70 V88Z"/>`),
  'carstore/check-bg': svg(686, 144, `
    <defs><linearGradient id="a"><stop stop-color="${green}"/><stop offset="1" stop-color="${leaf}"/></linearGradient></defs>
    <rect width="686" height="144" fill="url(#a)"/><path fill="#fff" opacity=".1" d="M270 144 L396 46 L444 86 L528 22 L686 144Z"/>
    ${place(vehicle({ ...paint, body: '#8fb5a8', dark: leaf }, { rack: false }), 330, 136 - 190 * 0.5, 0.5)}`),
  'page_small_bg': svg(750, 640, `
    <defs><linearGradient id="a" x2="0" y2="1"><stop stop-color="#487f70"/><stop offset=".6" stop-color="#86ab9c"/><stop offset="1" stop-color="#c6d8d1"/></linearGradient></defs>
    <rect width="750" height="640" fill="url(#a)"/><circle cx="236" cy="156" r="34" fill="#f4dfb4"/>
    <path fill="#6d9a8b" d="M0 420 L170 230 L246 312 L392 148 L560 336 L640 262 L750 372 V640 H0Z"/>
    <path fill="#3d7063" d="M0 470 Q190 392 390 452 T750 420 V640 H0Z"/><path fill="${green}" d="M0 552 Q230 486 440 534 T750 516 V640 H0Z"/>
    ${pine(96, 548, 110, '#2f6259')}${pine(150, 544, 74, '#2f6259')}${pine(668, 536, 96, '#2f6259')}`),
  'image/icon/punch': svg(80, 80, `<rect x="10" y="16" width="60" height="54" rx="8" fill="#fff"/><path fill="${sand}" d="M10 24 Q10 16 18 16 H62 Q70 16 70 24 V34 H10Z"/><path stroke="#fff" stroke-width="6" stroke-linecap="round" d="M26 10 V22 M54 10 V22"/><path fill="none" stroke="${green}" stroke-width="6" stroke-linecap="round" stroke-linejoin="round" d="M28 51 L37 60 L54 44"/>`),
  'image/icon/punchsuc': svg(72, 72, `<circle cx="36" cy="36" r="34" fill="${leaf}"/><path fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" stroke-linejoin="round" d="M21 37 L32 48 L52 26"/>`),
  'image/bg/close': svg(128, 128, `<circle cx="64" cy="64" r="58" fill="none" stroke="#fff" stroke-width="5"/><path stroke="#fff" stroke-width="6" stroke-linecap="round" d="M46 46 L82 82 M82 46 L46 82"/>`),
  'image/bg/gift': svg(480, 480, `<circle cx="240" cy="240" r="220" fill="${pale}"/><path fill="${leaf}" d="M112 226 H368 V392 Q368 404 356 404 H124 Q112 404 112 392Z"/><rect x="94" y="176" width="292" height="62" rx="10" fill="${green}"/>
    <path fill="${sand}" d="M216 176 H264 V404 H216Z"/><path fill="none" stroke="${sand}" stroke-width="22" stroke-linejoin="round" d="M240 172 C196 172 148 150 160 118 C172 88 224 106 240 172 C256 106 308 88 320 118 C332 150 284 172 240 172Z"/>`),
  'icons/owner': svg(64, 64, `<circle cx="32" cy="32" r="30" fill="${sand}" stroke="#fff" stroke-width="4"/><path fill="#fff" d="M14 36 L24 22 L31 30 L37 24 L50 42 H14Z"/>`),
}

/** Tab icons: file name → drawing of the icon set, plain and filled. */
export const tabs: Record<string, string> = {
  community: 'compass',
  society: 'users-three',
  car: 'jeep',
  mall: 'storefront',
  mine: 'user-circle',
}

/** Accounts of other services, by which users sign in. */
export const signIns: Record<string, { drawing: string, color: string }> = {
  weixin: { drawing: 'wechat-logo-fill', color: '#2aae67' },
  apple: { drawing: 'apple-logo-fill', color: '#212121' },
}

/** Small pictures beside words: ways to pass something on, and to the customer service. File name → drawing and colour. */
export const channels: Record<string, { drawing: string, color: string }> = {
  wx: { drawing: 'wechat-logo-fill', color: '#2aae67' },
  friend: { drawing: 'aperture-fill', color: '#d9a13c' },
  copy: { drawing: 'link-simple-bold', color: '#33506a' },
  photo: { drawing: 'image-fill', color: '#487f70' },
  photoicon: { drawing: 'download-simple-bold', color: '#487f70' },
  weibo: { drawing: 'broadcast-fill', color: '#c95658' },
  kefu: { drawing: 'headset', color: '#212121' },
}
