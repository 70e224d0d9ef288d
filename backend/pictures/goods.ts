/** The shop's things, each in 200 × 200 units. `C` is the thing's colour; light and shadow lie over it. */
import { vehicle } from './motifs'

/**
 * Holds the shop's drawings as SVG fragments and paints one of them on request. The fragments are
 * put together once, when the module loads, from plain markup and four small helpers for the
 * mountain mark, shadow, light and seams. thing then looks a kind up among the goods, next among
 * the services, and puts the colour in wherever "C" stands in quotes. It takes the colour value
 * itself, not a name from this table, and the kind has to be a key of one of the two tables.
 */
export const colours: Record<string, string> = {
  pine: '#1e4544',
  sand: '#cbb48c',
  black: '#31383a',
  rust: '#b9622f',
  stone: '#8f9a9d',
  navy: '#33506a',
  olive: '#636a3f',
  snow: '#e6e3da',
  amber: '#d9a441',
}

/**
 * The mark is 40 units wide and reaches from 4 above y to 17 below it; x is its left end. It is
 * moved before it is scaled, so the size does not shift that point. On the mug, x = 74 and size 1
 * cover 74 to 114, which centres it on 94, the middle of the body from 58 to 130. The colour is
 * its own and does not follow that of the thing.
 */
const peak = (x: number, y: number, size: number, color = '#f6f7f9') => `<path transform="translate(${x} ${y}) scale(${size})" fill="${color}" d="M0 17 L14 -4 L22 7 L28 0 L40 17Z"/>`
/**
 * Black laid thinly over the shape darkens whatever colour lies below, so one drawing serves for
 * all colours. At 0.16 the sand colour 203, 180, 140 becomes about 171, 151, 118. It has to come
 * after the shape it shades, because SVG paints in the order of the markup, and its outline should
 * keep within that shape or the shadow falls on the background.
 */
const dark = (d: string, opacity = 0.16) => `<path fill="#000" opacity="${opacity}" d="${d}"/>`
/**
 * The counterpart in white: at 0.14 the black 49, 56, 58 becomes about 78, 84, 86. Some drawings
 * ask for more, such as 0.4 on the pot of the stove, which has a fixed pale grey where a weak
 * light would hardly show.
 */
const light = (d: string, opacity = 0.14) => `<path fill="#fff" opacity="${opacity}" d="${d}"/>`
/**
 * Seams and folds, drawn as strokes. fill="none" is needed, since SVG fills even an open path with
 * black by default and a bent seam would become a dark patch. Width comes after opacity, so
 * whoever wants another width has to give both, as the lamp does with 0.5 and 2. The round ends
 * reach half the width beyond the path.
 */
const line = (d: string, opacity = 0.28, width = 1.6) => `<path fill="none" stroke="#000" stroke-opacity="${opacity}" stroke-width="${width}" stroke-linecap="round" d="${d}"/>`

/**
 * Only "C" alone between quotes is replaced by the colour; curve commands in a path, such as C42
 * in the cap, are left as they are. CAR in the model is replaced by a whole vehicle, and only
 * where it first occurs. The stripes of the mat widen with it towards the viewer: at y = 78 they
 * run from 58 to 142, at y = 138 from about 51 to 149. The wheel repeats one spoke every 60
 * degrees around its centre. Whoever moves the foot of a thing listed in floors has to change its
 * number there too: the mug ends at 156 in both.
 */
export const goods: Record<string, string> = {
  mug: `<path d="M58 58 H130 V142 Q130 156 116 156 H72 Q58 156 58 142Z" fill="C"/><path d="M130 76 h10 q16 0 16 20 t-16 20 h-10" fill="none" stroke="C" stroke-width="9"/>
    ${dark('M110 58 H130 V142 Q130 156 116 156 H104 Q112 150 112 138Z')}${light('M64 66 H72 V148 Q64 146 64 136Z')}<ellipse cx="94" cy="58" rx="36" ry="6" fill="#f3efe6"/><ellipse cx="94" cy="59" rx="31" ry="4.4" fill="#4a3325"/>${peak(74, 104, 1)}`,
  cup: `<path d="M72 60 H128 L123 150 Q122 158 114 158 H86 Q78 158 77 150Z" fill="C"/><path d="M70 48 Q70 38 80 38 H120 Q130 38 130 48 V62 H70Z" fill="#2b3132"/><rect x="92" y="30" width="16" height="9" rx="3" fill="#2b3132"/>
    ${dark('M112 62 H128 L123 150 Q122 158 114 158 H108Z')}${light('M78 62 H85 L89 156 Q81 156 80 148Z', 0.22)}${line('M74 84 H126')}${peak(81, 112, 0.95)}`,
  jacket: `<path d="M70 46 L90 36 H110 L130 46 Q150 52 157 84 L167 142 L147 147 L137 100 V162 H63 V100 L53 147 L33 142 L43 84 Q50 52 70 46Z" fill="C"/>
    ${dark('M100 56 L110 36 L130 46 Q150 52 157 84 L167 142 L147 147 L137 100 V162 H100Z', 0.1)}${dark('M90 36 Q100 52 110 36 L114 42 Q100 64 86 42Z', 0.35)}${dark('M63 78 V100 L53 147 L48 146 L60 78Z M137 78 V100 L147 147 L152 146 L140 78Z', 0.2)}
    <path d="M100 56 V162" stroke="#e9dcc2" stroke-width="2.4"/>${line('M66 72 H94 M106 72 H134 M70 122 L90 114 M130 122 L110 114 M35 132 L52 136 M165 132 L148 136')}<rect x="112" y="80" width="16" height="3" fill="#e9dcc2"/>${peak(72, 88, 0.4, '#e9dcc2')}`,
  tee: `<path d="M74 46 L88 40 Q100 52 112 40 L126 46 L160 70 L146 96 L132 86 V160 H68 V86 L54 96 L40 70Z" fill="C"/>${dark('M88 40 Q100 52 112 40 L116 42 Q100 60 84 42Z', 0.28)}
    ${dark('M118 58 L132 86 V160 H112 Q122 120 118 58Z', 0.08)}${line('M68 86 V70 M132 86 V70 M70 154 H130')}${peak(78, 104, 1.1)}<text x="100" y="134" font-size="9" letter-spacing="3" text-anchor="middle" fill="#f6f7f9" font-family="sans-serif">QURO</text>`,
  cap: `<path d="M44 120 C42 60 146 54 152 112 L184 124 Q190 136 174 136 H58 Q44 136 44 120Z" fill="C"/>${dark('M118 122 Q140 112 152 112 L184 124 Q190 136 174 136 H58 Q80 122 118 122Z', 0.22)}
    ${line('M100 68 Q90 90 92 122 M100 68 Q128 78 138 114 M100 68 Q60 76 56 120')}<circle cx="100" cy="68" r="4" fill="C"/>${light('M58 108 Q62 78 88 72 Q70 86 66 112Z')}${peak(96, 102, 0.75)}`,
  bag: `<path d="M78 52 Q78 32 100 32 T122 52" fill="none" stroke="#2b3132" stroke-width="7"/><rect x="50" y="48" width="100" height="112" rx="20" fill="C"/><rect x="40" y="96" width="14" height="46" rx="6" fill="C"/><rect x="146" y="96" width="14" height="46" rx="6" fill="C"/>
    ${dark('M118 48 H130 Q150 48 150 68 V140 Q150 160 130 160 H118Z', 0.12)}${dark('M40 96 h14 v46 h-14Z M146 96 h14 v46 h-14Z', 0.18)}<rect x="62" y="104" width="76" height="44" rx="9" fill="#fff" opacity=".1"/>${line('M62 114 H138 M50 76 Q100 88 150 76')}
    <rect x="76" y="70" width="6" height="26" rx="2" fill="#cbb48c"/><rect x="118" y="70" width="6" height="26" rx="2" fill="#cbb48c"/>${peak(84, 128, 0.8)}`,
  lamp: `<path d="M78 62 Q78 34 100 34 T122 62" fill="none" stroke="#2b3132" stroke-width="5"/><circle cx="100" cy="106" r="62" fill="#ffdf8c" opacity=".28"/><rect x="72" y="72" width="56" height="68" rx="10" fill="#fff0c4"/><circle cx="100" cy="106" r="15" fill="#ffcf57"/>
    <path d="M66 74 Q66 60 80 60 H120 Q134 60 134 74Z" fill="C"/><rect x="64" y="138" width="72" height="20" rx="7" fill="C"/>${line('M82 74 V138 M118 74 V138', 0.5, 2)}${dark('M112 138 h17 q7 0 7 7 v6 q0 7 -7 7 h-17Z')}`,
  tent: `<path d="M100 44 L180 152 H20Z" fill="C"/>${light('M100 44 L20 152 H52Z', 0.24)}${dark('M100 44 L180 152 H142Z', 0.14)}<path d="M100 60 L122 152 H78Z" fill="#22282a"/><path d="M100 60 L78 152 H66 Q86 120 100 60Z" fill="#f1e6cf"/>
    <path d="M100 70 L112 152 H100Z" fill="#ffcf57" opacity=".55"/>${line('M8 158 L34 134 M192 158 L166 134', 0.5)}<path d="M14 153 H186" stroke="#000" stroke-opacity=".25" stroke-width="3" stroke-linecap="round"/>`,
  chair: `<path d="M58 158 L138 104 M142 158 L62 104 M66 158 L74 60 M134 158 L126 60" stroke="#8d9695" stroke-width="5" stroke-linecap="round"/><path d="M70 44 H130 L134 112 H66Z" fill="C"/><path d="M52 106 H148 L142 126 Q100 134 58 126Z" fill="C"/>
    ${dark('M52 106 H148 L142 126 Q100 134 58 126Z')}${light('M70 44 H80 L76 106 H66Z')}<rect x="44" y="92" width="28" height="6" rx="3" fill="#b98a55"/><rect x="128" y="92" width="28" height="6" rx="3" fill="#b98a55"/>${peak(80, 78, 1)}`,
  stove: `<rect x="54" y="114" width="92" height="34" rx="6" fill="C"/>${dark('M54 134 h92 v8 q0 6 -6 6 h-80 q-6 0 -6 -6Z')}<rect x="62" y="104" width="76" height="10" rx="3" fill="#2b3132"/><path d="M74 72 H126 V98 Q126 104 118 104 H82 Q74 104 74 98Z" fill="#b8c0c0"/><path d="M126 80 h22" stroke="#2b3132" stroke-width="6" stroke-linecap="round"/>
    ${light('M80 76 h8 v24 h-8Z', 0.4)}<rect x="70" y="66" width="60" height="7" rx="3" fill="#9aa4a4"/><circle cx="126" cy="131" r="7" fill="#e9dcc2"/><path d="M64 148 v10 M136 148 v10" stroke="#2b3132" stroke-width="6"/>`,
  model: `<g transform="translate(24 54) scale(.38)">CAR</g><rect x="18" y="126" width="164" height="14" rx="3" fill="#2b3132"/><rect x="18" y="126" width="164" height="4" rx="2" fill="#fff" opacity=".16"/><rect x="84" y="132" width="32" height="5" fill="#cbb48c"/><path d="M26 50 H174 V126 H26Z" fill="#fff" opacity=".1" stroke="#9fb0ae" stroke-opacity=".6"/>`,
  mat: `<path d="M44 60 H156 L170 150 Q170 156 164 156 H36 Q30 156 30 150Z" fill="C"/>${dark('M52 68 H148 L160 148 H40Z', 0.2)}${[78, 90, 102, 114, 126, 138].map(y => `<path d="M${58 - (y - 78) / 9} ${y} H${142 + (y - 78) / 9}" stroke="#fff" stroke-opacity=".18" stroke-width="3"/>`).join('')}
    <rect x="78" y="98" width="44" height="18" rx="2" fill="#2b3132"/><text x="100" y="111" font-size="10" letter-spacing="2" text-anchor="middle" fill="#e9dcc2" font-family="sans-serif">QURO</text>`,
  box: `<path d="M24 112 Q26 78 64 74 H150 Q178 78 180 112 V124 H24Z" fill="C"/>${dark('M24 112 H180 V124 H24Z', 0.3)}${light('M40 96 Q48 82 70 81 H140 Q110 84 40 96Z', 0.3)}<rect x="96" y="108" width="14" height="8" rx="2" fill="#e9dcc2"/>
    <path d="M50 124 v18 M154 124 v18" stroke="#2b3132" stroke-width="9"/><rect x="16" y="140" width="168" height="7" rx="3" fill="#8d9695"/>${peak(140, 100, 0.5)}`,
  wheel: `<circle cx="100" cy="100" r="62" fill="#22282a"/><circle cx="100" cy="100" r="59" fill="none" stroke="#3a4244" stroke-width="6" stroke-dasharray="9 6"/><circle cx="100" cy="100" r="42" fill="C"/><circle cx="100" cy="100" r="35" fill="#000" opacity=".35"/>
    ${[0, 60, 120, 180, 240, 300].map(turn => `<path d="M94 98 L90 62 H110 L106 98Z" fill="C" transform="rotate(${turn} 100 100)"/>`).join('')}<circle cx="100" cy="100" r="11" fill="#2b3132"/>${peak(93, 102, 0.35)}`,
}

/** What is sold without being a thing. */
export const services: Record<string, string> = {
  shield: `<path d="M100 38 L156 56 V98 Q156 138 100 160 Q44 138 44 98 V56Z" fill="C"/>${dark('M100 38 L156 56 V98 Q156 138 100 160Z', 0.12)}<path d="M100 50 L145 64 V98 Q145 130 100 148 Q55 130 55 98 V64Z" fill="none" stroke="#e9dcc2" stroke-width="2.4"/>
    <path d="M76 98 L94 116 L126 80" fill="none" stroke="#f6f7f9" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"/>`,
  booklet: `<rect x="52" y="42" width="96" height="116" rx="6" fill="C"/>${dark('M52 48 Q52 42 58 42 H66 V158 H58 Q52 158 52 152Z', 0.25)}<rect x="80" y="60" width="54" height="4" fill="#e9dcc2"/><rect x="80" y="70" width="36" height="4" fill="#e9dcc2"/>${peak(87, 108, 1, '#e9dcc2')}
    ${light('M70 42 h6 v116 h-6Z')}`,
}

/** How far down a thing reaches, where it is not 160. */
export const floors: Record<string, number> = { mug: 156, cap: 137, lamp: 158, tent: 154, model: 140, mat: 156, box: 147 }

/** One thing in its colour. */
export function thing(kind: string, colour: string): string {
  const paint = { body: colour, dark: '#22282a', glass: '#1d2b30', trim: '#22282a' }
  return (goods[kind] ?? services[kind]).replace(/"C"/g, `"${colour}"`).replace('CAR', vehicle(paint))
}
