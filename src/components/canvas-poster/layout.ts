/**
 * A part of a poster, with lengths in rpx. It shows a text, a picture, a code, or the parts in it:
 * these stand below each other, or in a row, and an empty part keeps them apart.
 */
export interface Part {
  /** Where not given, as large as what it shows; pictures and codes need both. */
  width?: number
  height?: number
  /** Its place in the part around it, out of the others' way */
  at?: [x: number, y: number]
  background?: string
  radius?: number
  border?: [width: number, color: string]

  parts?: Part[]
  row?: boolean
  /** Room around the parts */
  inset?: [top: number, side: number]
  /** Where the parts stand in room that is left along them */
  along?: 'center' | 'apart'
  /** And across; the lines of a text in its width */
  across?: 'center'

  /** In the given width it breaks into `lines` and ends with "…"; without them it is set smaller until it fits. */
  text?: string
  size?: number
  weight?: number
  color?: string
  lines?: number
  lineHeight?: number

  /** An address or a path. It fills its place where nothing else is said. */
  picture?: string
  fit?: 'cover' | 'contain'

  /** Shown as a QR code */
  code?: string
}

/** A part with its size, and its place in the part around it. */
export interface Placed {
  part: Part
  x: number
  y: number
  width: number
  height: number
  parts: Placed[]
  /** As they fit */
  lines: string[]
  size: number
}

/** How wide a text is. */
export type Measure = (text: string, size: number, weight: number) => number

function broken(text: string, width: number, count: number, measure: (text: string) => number): string[] {
  const letters = Array.from(text)
  const lines: string[] = []
  while (letters.length && lines.length < count) {
    const last = lines.length === count - 1
    if (measure(letters.join('')) <= width)
      return [...lines, letters.join('')]
    const end = last ? '…' : ''
    let taken = 1
    while (measure(letters.slice(0, taken + 1).join('') + end) <= width)
      taken++
    lines.push(letters.splice(0, taken).join('') + end)
  }
  return lines
}

function writing(text: string, { width, size = 28, weight = 400, lines: count, lineHeight }: Part, measure: Measure) {
  const measured = (words: string) => measure(words, size, weight)
  const lines = width && count ? broken(text, width, count, measured) : [text]
  const natural = Math.max(0, ...lines.map(measured))
  const fitting = width && natural > width ? size * width / natural : size
  return { lines, size: fitting, width: natural, height: lines.length * (lineHeight ?? size * 1.4) }
}

const total = (lengths: number[]) => lengths.reduce((sum, length) => sum + length, 0)

/** Gives every part its size and place. */
export function placed(part: Part, measure: Measure): Placed {
  const { row, inset: [top, side] = [0, 0], at: [x, y] = [0, 0] } = part
  const parts = part.parts?.map(inner => placed(inner, measure)) ?? []
  const flow = parts.filter(({ part }) => !part.at)
  const [length, breadth, place, beside] = row ? ['width', 'height', 'x', 'y'] as const : ['height', 'width', 'y', 'x'] as const
  const written = 'text' in part ? writing(part.text ?? '', part, measure) : undefined

  const needed = written ?? { width: 0, height: 0, [length]: total(flow.map(inner => inner[length])), [breadth]: Math.max(0, ...flow.map(inner => inner[breadth])) }
  const width = part.width ?? needed.width + 2 * side
  const height = part.height ?? needed.height + 2 * top
  const room = { width: width - 2 * side, height: height - 2 * top, x: side, y: top }

  const left = room[length] - total(flow.map(inner => inner[length]))
  let next = room[place] + (part.along === 'center' ? left / 2 : 0)
  for (const inner of flow) {
    inner[place] = next
    inner[beside] = room[beside] + (part.across === 'center' ? (room[breadth] - inner[breadth]) / 2 : 0)
    next += inner[length] + (part.along === 'apart' ? left / (flow.length - 1) : 0)
  }
  return { part, x, y, width, height, parts, lines: written?.lines ?? [], size: written?.size ?? 0 }
}
