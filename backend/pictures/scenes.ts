/** Full-screen pictures of the seasons: goods in use, by people outdoors. Each scene is 750 × 1072, from y = 64 on, and is cropped around its middle; a tall one has more sky. */
import { thing } from './goods'
import { chance, pine, place, ridge, svg, vehicle } from './motifs'

/**
 * Only the coat must be given; the drawing functions fill in the rest. The default skin stands in
 * head as well as in walker and sitter, so a change has to reach all three, or face and hand
 * differ.
 */
interface Look { coat: string, pack?: string, trousers?: string, hat?: string, skin?: string }

const limb = (d: string, color: string, width: number) => `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

/** A head seen from the side, in 40 × 60 units. */
function head({ hat = '#cbb48c', skin = '#dba877' }: Look) {
  return `<path fill="${skin}" d="M8 20 H32 Q34 26 36 32 Q37 35 33 35 Q34 46 24 47 L20 46 L19 60 H5 V30Z"/><path fill="#33261f" d="M3 18 H17 V33 Q15 37 12 35 Q11 44 5 42 Q1 30 3 18Z"/>
    <path fill="${hat}" d="M1 20 Q0 -3 19 -2 Q35 0 34 19Z"/><path fill="#000" opacity=".16" d="M0 16 Q17 11 35 15 V21 Q17 18 0 22Z"/><circle cx="17" cy="-4" r="4.5" fill="${hat}"/>`
}

/** Somebody on the way, 130 × 250, with the feet on y = 250. */
function walker(look: Look) {
  const { coat, pack = '#3d4a3a', trousers = '#2c3538', skin = '#dba877' } = look
  // Later shapes cover earlier ones, so the order runs from legs and pack to coat, arm and head.
  // The arm is drawn again in thin black, or it would vanish against a coat of the same colour.
  // The neck ends at 60 + 12 = 72, below the coat's upper edge at 62, which leaves no gap.
  return `${limb('M50 148 L42 196 L20 234', trousers, 19)}<path fill="#1c2021" d="M8 228 L24 240 L17 250 L2 236Z"/>
    ${limb('M54 148 L70 194 L68 236', trousers, 20)}<path fill="#1c2021" d="M57 232 H78 Q92 238 93 249 H57Z"/>
    <rect x="2" y="70" width="42" height="72" rx="13" fill="${pack}"/><rect x="-2" y="60" width="44" height="15" rx="7.5" fill="#cbb48c"/><path d="M2 104 H44" stroke="#000" stroke-opacity=".2" stroke-width="3"/>
    <path fill="${coat}" d="M40 78 Q44 62 60 62 Q78 64 78 84 L80 150 Q58 158 36 150Z"/><path fill="#000" opacity=".13" d="M40 78 Q44 62 52 62 L50 154 Q42 153 36 150Z"/><path fill="none" stroke="#000" stroke-opacity=".3" stroke-width="4" d="M50 64 Q60 92 48 126"/>
    ${limb('M62 84 L70 116 L94 122', coat, 16)}${limb('M62 84 L70 116 L94 122', 'rgba(0,0,0,.1)', 16)}<circle cx="99" cy="122" r="7.5" fill="${skin}"/><path d="M100 114 L116 249" stroke="#2b3132" stroke-width="3.4"/>
    ${place(head(look), 49, 12, 1)}`
}

/** Somebody who has arrived: in a folding chair with something hot, 170 × 170, on y = 170. */
function sitter(look: Look, mug = '#e6e3da') {
  const { coat, trousers = '#2c3538', skin = '#dba877' } = look
  // The chair comes first and the mug after the hand, which it partly covers. The hat's top is at
  // -8.5 in head's units, so it lies at -15.5 here and juts out above the 170 × 170 box.
  return `<path d="M26 168 L92 112 M84 168 L22 104" stroke="#8d9695" stroke-width="5" stroke-linecap="round"/><path fill="#4c5638" d="M10 52 L22 50 L34 112 L96 108 V118 L28 124Z"/>
    ${limb('M44 106 L98 100 L104 152', trousers, 22)}<path fill="#1c2021" d="M93 150 H114 Q128 156 129 169 H93Z"/>
    <path fill="${coat}" d="M22 58 Q26 42 42 42 Q58 44 60 62 L64 112 Q46 120 28 114Z"/><path fill="#000" opacity=".12" d="M22 58 Q26 42 34 42 L42 117 Q34 117 28 114Z"/>
    ${limb('M46 64 L58 92 L86 82', coat, 16)}${limb('M46 64 L58 92 L86 82', 'rgba(0,0,0,.12)', 16)}<circle cx="90" cy="80" r="7" fill="${skin}"/><path fill="${mug}" d="M88 64 H106 V82 Q106 86 102 86 H92 Q88 86 88 82Z"/>
    <path fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="3" stroke-linecap="round" d="M94 56 q-5 -7 0 -13 M102 54 q-5 -7 0 -13"/>
    ${place(head(look), 31, -7, 1)}`
}

/**
 * The sky runs from the top down to the horizon and needs two colours or more, since depth divides
 * by their number less one. The two ridges at the back take `far`, the two in front `near`, and
 * all four fade into `mist`.
 */
interface Air { sky: string[], far: string, near: string, mist: string }

/** Sky, sun and ridges that pale into the distance. */
function depth(seed: string, { sky, far, near, mist }: Air, horizon: number, sun?: { x: number, y: number, r: number, color: string }) {
  const random = chance(seed)
  const steps = 4
  const layers = Array.from({ length: steps }, (_, at) => {
    const top = horizon - 250 + at * 72
    // Ridges 0 and 2 begin at half opacity, 1 and 3 at full, which gives four tones out of two
    // colours. The foremost ends in much thinner mist than the others.
    return `<linearGradient id="r${at}" x2="0" y2="1"><stop stop-color="${at < 2 ? far : near}" stop-opacity="${0.5 + 0.5 * (at % 2)}"/><stop offset=".75" stop-color="${mist}" stop-opacity="${at === steps - 1 ? 0.35 : 0.9}"/></linearGradient>
      <path fill="url(#r${at})" d="${ridge(random, 750, top, 150 - at * 22, horizon + 60, 0.42)}"/>`
  }).join('')
  // The last sky colour is reached at the horizon: three colours and a horizon of 640 give stops
  // at 0, 0.278 and 0.557 of 1150. Above y = 0 the first colour goes on, up to -480 for tall
  // pictures. The sun comes before the ridges, so they can hide it. The ids s, l and r0 to r3 are
  // taken; a scene's own gradients need others.
  return `<defs><linearGradient id="s" gradientUnits="userSpaceOnUse" x2="0" y2="1150">${sky.map((color, at) => `<stop offset="${at / (sky.length - 1) * horizon / 1150}" stop-color="${color}"/>`).join('')}</linearGradient>
    ${sun ? `<radialGradient id="l"><stop stop-color="${sun.color}" stop-opacity=".8"/><stop offset="1" stop-color="${sun.color}" stop-opacity="0"/></radialGradient>` : ''}</defs>
    <rect y="-480" width="750" height="1630" fill="url(#s)"/>${sun ? `<circle cx="${sun.x}" cy="${sun.y}" r="${sun.r * 5}" fill="url(#l)"/><circle cx="${sun.x}" cy="${sun.y}" r="${sun.r}" fill="${sun.color}"/>` : ''}${layers}`
}

/**
 * The gradient is measured on the shape itself: a ground from 640 to 1150 has its bottom colour
 * from 640 + 0.7 × 510 = 997 on. Two grounds in one scene need two ids, or both would refer to the
 * same gradient.
 */
const ground = (d: string, top: string, bottom: string, id: string) => `<linearGradient id="${id}" x2="0" y2="1"><stop stop-color="${top}"/><stop offset=".7" stop-color="${bottom}"/></linearGradient><path fill="url(#${id})" d="${d}"/>`

/** Trees in a row along a slope. */
function wood(seed: string, count: number, line: (x: number) => number, size: number, colours: string[], from = 0, to = 750) {
  const random = chance(seed)
  return Array.from({ length: count }, (_, at) => {
    // Each tree stands in the first 80% of a slot of its own. 14 trees over 750 have slots of
    // 53.6, so they look scattered but neither swap places nor leave wide gaps.
    const x = from + (to - from) * (at + random() * 0.8) / count
    // Four numbers are drawn per tree, for place, foot, size and colour, however many colours
    // there are. The reflection in the lake counts on that.
    return pine(x, line(x) + random() * size * 0.2, size * (0.6 + random() * 0.7), colours[Math.floor(random() * colours.length)])
  }).join('')
}

function stars(seed: string) {
  const random = chance(seed)
  return Array.from({ length: 70 }, () => `<circle cx="${(random() * 750).toFixed(0)}" cy="${(random() * 460).toFixed(0)}" r="${(0.8 + random() * 1.6).toFixed(1)}" fill="#fff" opacity="${(0.25 + random() * 0.7).toFixed(2)}"/>`).join('')
}

function clearing() {
  return `${depth('night', { sky: ['#060d14', '#12283a', '#2f4a58'], far: '#1c3442', near: '#11242e', mist: '#27414d' }, 330)}${stars('night')}
  ${wood('night', 14, () => 352, 170, ['#0b181e', '#0e1f27'])}${ground('M0 346 Q200 330 400 342 T750 336 V1150 H0Z', '#1b2d31', '#05090c', 'g')}`
}

/**
 * These are functions, so a scene is drawn only when it is asked for. The order of the parts is
 * the order of painting, and the foremost shapes reach down to 1150, past the lowest visible edge
 * at 1136.
 */
const scenes: Record<string, () => string> = {
  ridge: () => `${depth('ridge', { sky: ['#2f5566', '#c98a63', '#f7d9a0'], far: '#b98574', near: '#6d5f62', mist: '#f2cf9f' }, 640, { x: 520, y: 400, r: 46, color: '#fff1cf' })}
    ${wood('ridge', 16, x => 690 - x * 0.02, 90, ['#6b4a35', '#a5592c', '#7c3f26'])}
    ${ground('M0 742 Q180 700 372 716 T750 640 V1150 H0Z', '#8a5a30', '#241f1c', 'g')}
    ${place(walker({ coat: '#b9622f', pack: '#4c5638', hat: '#e6e3da' }), 392, 452, 1.02)}${place(walker({ coat: '#1e4544', pack: '#8f5a2c', hat: '#d9a441', skin: '#e8b98f' }), 236, 478, 0.96)}`,

  // The firelight is painted before tent and sitters and lies behind them, while the flames come
  // after and stay in front.
  camp: () => `${depth('camp', { sky: ['#0e1f2e', '#274d5e', '#e0a26b'], far: '#33566a', near: '#1c3742', mist: '#6f7f7d' }, 640)}${stars('camp')}
    ${wood('camp', 13, () => 700, 210, ['#10242b', '#16303a', '#0d1d24'])}
    ${ground('M0 690 Q380 668 750 700 V1150 H0Z', '#2d4038', '#0c1619', 'g')}
    <radialGradient id="w"><stop stop-color="#ffcf6f" stop-opacity=".75"/><stop offset="1" stop-color="#ffb04a" stop-opacity="0"/></radialGradient><ellipse cx="330" cy="700" rx="380" ry="170" fill="url(#w)"/>
    ${place(thing('tent', '#e5b062'), 20, 440, 1.78)}<path fill="#ffe2a0" opacity=".55" d="M198 545 L236 708 H160Z"/>
    ${place(sitter({ coat: '#b9622f', hat: '#cbb48c' }), 380, 566, 0.98)}${place(sitter({ coat: '#3d6a72', hat: '#8a2f24', skin: '#e8b98f' }), 700, 574, 0.93, true)}
    <path fill="#ff9a3c" d="M545 732 q-22 -30 2 -62 q2 20 16 24 q0 -24 10 -36 q22 38 4 74Z"/><path fill="#ffd56b" d="M551 732 q-8 -18 6 -32 q12 16 6 32Z"/><path d="M526 738 L594 728 M528 728 L592 738" stroke="#3a2618" stroke-width="9" stroke-linecap="round"/>
    ${place(thing('lamp', '#31383a'), 318, 656, 0.5)}`,

  // The reflection repeats seed, count, line, size and range to get the same trees, which relies
  // on chance giving equal numbers for equal seeds. The matrix turns y into 1076 - 0.8y: a foot at
  // 596 lands on 599, and about 598 stays where it is, as the waterline. Whoever moves the trees
  // up or down has to change 1076 too.
  lake: () => `${depth('lake', { sky: ['#5d8794', '#b8cfca', '#f3e6cb'], far: '#8fa9a6', near: '#4f7268', mist: '#eef0e4' }, 560, { x: 210, y: 300, r: 38, color: '#fffbe8' })}
    <linearGradient id="w" x2="0" y2="1"><stop stop-color="#e3e8dc"/><stop offset=".22" stop-color="#7fa39d"/><stop offset=".5" stop-color="#2b5152"/></linearGradient><rect y="590" width="750" height="560" fill="url(#w)"/>
    ${wood('lake', 12, () => 596, 110, ['#35584e', '#c98a3c', '#2a4a44', '#a5592c'], 380, 780)}<g opacity=".22" transform="matrix(1 0 0 -.8 0 1076)">${wood('lake', 12, () => 596, 110, ['#27443d'], 380, 780)}</g>
    <path stroke="#fff" stroke-opacity=".5" stroke-width="3" stroke-linecap="round" d="M60 660 H210 M120 684 H190 M420 700 H520 M540 760 H700 M40 770 H110"/>
    <path fill="#6a4a30" d="M-10 742 L470 742 L520 770 L-10 770Z"/><path fill="#3f2b1d" d="M-10 770 H520 V784 H-10Z M70 784 h14 v34 h-14Z M430 784 h14 v30 h-14Z"/><path d="M60 742 L72 770 M160 742 L178 770 M260 742 L284 770 M360 742 L390 770" stroke="#3f2b1d" stroke-width="3"/>
    ${place(sitter({ coat: '#d9a441', trousers: '#33506a', hat: '#1e4544' }, '#1e4544'), 170, 540, 1.24)}${place(thing('bag', '#636a3f'), 40, 612, 0.84)}
    ${ground('M0 850 Q220 800 440 838 T750 800 V1150 H0Z', '#2c4a44', '#142625', 'g')}`,

  // The shaded face and the snow share the points 286 268, 306 430 and 330 362, so a change to one
  // belongs in the other too, or the edge between them opens. The trees come last and stand in
  // front of the walkers.
  summit: () => `${depth('summit', { sky: ['#33576f', '#8fb2c4', '#e9eef0'], far: '#9db4c4', near: '#6d8ba0', mist: '#f4f7f8' }, 560)}
    <path fill="#dfe9ef" d="M-60 780 L286 268 L700 800Z"/><path fill="#7f9db2" opacity=".8" d="M286 268 L700 800 H380 L430 690 L352 600 L392 510 L306 430 L330 362Z"/><path fill="#fff" d="M286 268 L206 386 L246 372 L262 410 L292 380 L306 430 L330 362Z"/>
    ${ground('M0 800 Q240 660 480 690 T750 628 V1150 H0Z', '#f5f8f9', '#3f5f74', 'g')}<path fill="none" stroke="#9fb6c5" stroke-width="7" stroke-dasharray="2 17" stroke-linecap="round" d="M0 818 Q180 724 380 704"/>
    ${place(walker({ coat: '#c0452f', pack: '#22343d', trousers: '#22343d', hat: '#d9a441' }), 430, 446, 0.98)}${place(walker({ coat: '#d9a441', pack: '#1e4544', trousers: '#31383a', hat: '#b9622f', skin: '#e8b98f' }), 306, 470, 0.93)}
    ${wood('summit', 5, x => 880 + x * 0.1, 170, ['#2d4a5a', '#3b5b6c'], -30, 210)}`,

  dune: () => `${depth('dune', { sky: ['#3b5f78', '#e3a980', '#fbe3bd'], far: '#d69a72', near: '#b8713f', mist: '#f7d5a4' }, 600, { x: 560, y: 330, r: 54, color: '#fff3d8' })}
    ${ground('M0 640 Q200 560 420 640 T750 610 V1150 H0Z', '#dfa05f', '#a85f2e', 'a')}${ground('M0 760 Q260 690 470 712 T750 730 V1150 H0Z', '#c9803f', '#4a2a1a', 'g')}
    <ellipse cx="300" cy="724" rx="240" ry="14" fill="#3a2114" opacity=".4"/>${place(vehicle({ body: '#1e4544', dark: '#123130', glass: '#1d2b30', trim: '#22282a' }), 70, 468, 1.34)}
    ${place(walker({ coat: '#e6e3da', pack: '#b9622f', hat: '#1e4544' }), 604, 508, 0.88)}`,

  // Where the stand-in's film begins
  road: () => `${depth('road', { sky: ['#2c4a5c', '#8a6a58', '#e09a62'], far: '#c4a197', near: '#8d7783', mist: '#a88a90' }, 824, { x: 514, y: 392, r: 72, color: '#ffe9c0' })}
    ${ground('M0 884 H750 V1150 H0Z', '#4a5a60', '#27363d', 'a')}${wood('road', 7, () => 1010, 300, ['#1c3a3a', '#2a4a48', '#234241'])}<path fill="#22303a" d="M0 1010 H750 V1150 H0Z"/><path stroke="#c7cdd0" stroke-width="8" stroke-dasharray="98 110" d="M0 1090 H750"/>
    ${place(vehicle({ body: '#b9622f', dark: '#85431d', glass: '#202a2f', trim: '#22282a' }), 178, 883, 1)}`,

  // There is no ground here: below the ridges the sky's last colour goes on to the lower edge.
  hills: () => depth('hills', { sky: ['#3d5a66', '#b98568', '#f3cf9b'], far: '#b98574', near: '#4f4a4b', mist: '#dba878' }, 760, { x: 560, y: 470, r: 40, color: '#fff1cf' }),

  clearing,

  // The road widens from 90 at y = 341 to 1050 at y = 1150, and its middle stays at x = 375, the
  // middle of the picture.
  night: () => `${clearing()}<path fill="#0b1317" d="M330 341 H420 L900 1150 H-150Z"/>`,

  // The shadow at 906 and the entry of 912 in floors go with the height of the vehicle; moving it
  // up or down means changing both.
  dawn: () => `${depth('dawn', { sky: ['#2f5468', '#c08a72', '#f8dfb4'], far: '#b58c80', near: '#6c7672', mist: '#f3d6ae' }, 700, { x: 250, y: 470, r: 48, color: '#fff3d2' })}
    ${ground('M0 760 Q200 720 420 752 T750 724 V1150 H0Z', '#6d7a52', '#1c2b27', 'g')}${wood('dawn', 6, () => 800, 170, ['#36524a', '#27423c'], 430, 760)}
    <ellipse cx="300" cy="906" rx="220" ry="14" fill="#0c1614" opacity=".4"/>${place(vehicle({ body: '#1e4544', dark: '#123130', glass: '#1d2b30', trim: '#22282a' }), 90, 668, 1.26)}`,

  gear: () => `${depth('gear', { sky: ['#2c5560', '#8fb0a4', '#f2e3c0'], far: '#86a398', near: '#4d6f62', mist: '#e6e6cf' }, 640, { x: 540, y: 380, r: 40, color: '#fffbe8' })}
    ${wood('gear', 12, () => 740, 170, ['#35584e', '#2a4a44', '#8b6a35'])}${ground('M0 730 Q300 700 750 736 V1150 H0Z', '#7d8556', '#22302a', 'g')}
    ${place(thing('tent', '#d98a3c'), 30, 560, 1.8)}${place(thing('chair', '#1e4544'), 440, 650, 1.3)}${place(thing('lamp', '#31383a'), 350, 760, 0.7)}
    ${place(thing('bag', '#636a3f'), 60, 790, 1)}${place(thing('stove', '#b9622f'), 255, 850, 0.8)}${place(thing('box', '#2b3132'), 430, 830, 1.3)}`,

  rest: () => `${depth('rest', { sky: ['#34505c', '#d09a62', '#fbe0a8'], far: '#b58a62', near: '#7a6a52', mist: '#f2cf96' }, 690, { x: 560, y: 450, r: 56, color: '#fff3d2' })}
    ${wood('rest', 9, () => 740, 150, ['#6b4a35', '#a5592c', '#7c3f26'], 0, 420)}${ground('M0 770 Q240 736 460 756 T750 738 V1150 H0Z', '#a07a42', '#241d18', 'g')}
    <ellipse cx="470" cy="908" rx="210" ry="13" fill="#1c1410" opacity=".45"/>${place(vehicle({ body: '#b9622f', dark: '#85431d', glass: '#202a2f', trim: '#22282a' }), 270, 682, 1.2)}${place(sitter({ coat: '#1e4544', hat: '#e6e3da' }), 70, 760, 1)}`,

  dusk: () => `${depth('dusk', { sky: ['#16233c', '#6b4a68', '#ee9f68'], far: '#6f5674', near: '#3a3552', mist: '#c77f72' }, 700, { x: 400, y: 560, r: 62, color: '#ffd9a0' })}${stars('dusk')}
    ${ground('M0 790 Q260 730 480 764 T750 742 V1150 H0Z', '#3a3446', '#0c1016', 'g')}
    ${place(vehicle({ body: '#b9622f', dark: '#85431d', glass: '#202a2f', trim: '#22282a' }), 330, 648, 0.9)}${place(walker({ coat: '#d9a441', pack: '#1e4544', hat: '#e6e3da' }), 196, 566, 0.92)}${place(walker({ coat: '#3d6a72', pack: '#8f5a2c', hat: '#b9622f' }), 92, 574, 0.9)}`,

  // The three rows come nearer: their feet go from 700 over 830 to 1040, their size from 240 to
  // 520, their number from 14 to 7. Each has its own seed, so that they don't repeat one another.
  forest: () => `${depth('forest', { sky: ['#15302f', '#2f5a52', '#8fae94'], far: '#48746a', near: '#27504a', mist: '#7fa08c' }, 620)}
    ${ground('M0 690 H750 V1150 H0Z', '#27504a', '#0c1f20', 'g')}${wood('forest1', 14, () => 700, 240, ['#2c5850', '#35665a'])}${wood('forest2', 10, () => 830, 360, ['#1d413d', '#234a44', '#7c4a26'])}${wood('forest3', 7, () => 1040, 520, ['#10292a', '#143231'])}`,
}

/** Where the subject stands, in scenes that have it below their middle */
const floors: Record<string, number> = { dawn: 912, dusk: 825, gear: 960, rest: 912 }

export function scene(name: string, width: number, height: number) {
  // A wide picture is taken from lower down, so that it cuts nobody and no wheels off.
  const down = Math.max(0, (floors[name] ?? 0) - 560 - 375 * height / width)
  // The tall view goes from -474 to 1136, inside the sky that depth paints from -480 to 1150. With
  // `slice` the picture is filled to its edges and the excess cut off, where bars would be left
  // otherwise. An unknown name gives the ridge.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${height > 2 * width ? '0 -474 750 1610' : `0 ${64 + down} 750 1072`}" preserveAspectRatio="xMidYMid slice">${(scenes[name] ?? scenes.ridge)()}</svg>`
}

/** A scene that says where it leads: "camp|商城|用积分抵现金" */
export function banner(seed: string, width: number, height: number) {
  const [name, title, text] = seed.split('|')
  // The baseline is a share of the height, but the size is fixed: at a height of 300 the lines
  // stand at 150 and 216, which is 66 apart for letters of 44 and 26.
  const words = (y: number, size: number, what: string) => `<text x="${width * 0.06}" y="${height * y}" fill="#fff" font-family="PingFang SC, Noto Sans CJK SC, sans-serif" font-size="${size}">${what}</text>`
  // The shade goes over the scene and under the words. It is darkest at the left, where they
  // begin, and gone at 70% of the width.
  return svg(width, height, `${scene(name, width, height)}<defs><linearGradient id="shade"><stop stop-color="#0c1f20" stop-opacity=".8"/><stop offset=".7" stop-color="#0c1f20" stop-opacity="0"/></linearGradient></defs>
    <path fill="url(#shade)" d="M0 0 H${width} V${height} H0Z"/>${words(0.5, 44, title)}${words(0.72, 26, text)}`)
}
