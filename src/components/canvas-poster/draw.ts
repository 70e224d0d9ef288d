import type { Placed } from './layout'
import { encode } from 'uqr'

export interface Picture {
  path: string
  /** Missing where it is drawn as it is */
  width?: number
  height?: number
}

/** By their addresses; those that are missing leave a hole. */
type Pictures = Map<string, Picture | undefined>

function outline(ctx: UniApp.CanvasContext, x: number, y: number, width: number, height: number, radius: number) {
  ctx.beginPath()
  ctx.moveTo(x + radius, y)
  ctx.arcTo(x + width, y, x + width, y + height, radius)
  ctx.arcTo(x + width, y + height, x, y + height, radius)
  ctx.arcTo(x, y + height, x, y, radius)
  ctx.arcTo(x, y, x + width, y, radius)
  ctx.closePath()
}

function drawPicture(ctx: UniApp.CanvasContext, { part, width, height }: Placed, x: number, y: number, { path, width: own = width, height: high = height }: Picture) {
  const scales = [width / own, height / high]
  const scale = part.fit && Math[part.fit === 'cover' ? 'max' : 'min'](...scales)
  const [w, h] = scale ? [own * scale, high * scale] : [width, height]
  ctx.drawImage(path, x + (width - w) / 2, y + (height - h) / 2, w, h)
}

function drawCode(ctx: UniApp.CanvasContext, code: string, x: number, y: number, width: number) {
  const { data, size } = encode(code)
  const dot = width / size
  ctx.setFillStyle('#ffffff')
  ctx.fillRect(x, y, width, width)
  ctx.setFillStyle('#000000')
  // All in one: between dots that are filled one by one, light lines show.
  ctx.beginPath()
  data.forEach((line, row) => line.forEach((dark, column) => dark && ctx.rect(x + column * dot, y + row * dot, dot, dot)))
  ctx.fill()
}

/** The app's letters. Measured and drawn text would differ in the browser's own choice of a font. */
export const fontOf = (size: number, weight = 400) => `${weight} ${size}px DINPro, -apple-system, 'PingFang SC', 'Noto Sans CJK SC', 'Microsoft YaHei', sans-serif`

/** Draws a part and what is in it, later ones over earlier ones. */
export function draw(ctx: UniApp.CanvasContext, placed: Placed, pictures: Pictures, left = 0, top = 0) {
  const { part, width, height, lines, size } = placed
  const [x, y] = [left + placed.x, top + placed.y]
  const shape = () => outline(ctx, x, y, width, height, Math.min(part.radius ?? 0, width / 2, height / 2))

  if (part.background) {
    shape()
    ctx.setFillStyle(part.background)
    ctx.fill()
  }
  const picture = pictures.get(part.picture ?? '')
  if (picture) {
    ctx.save()
    shape()
    ctx.clip()
    drawPicture(ctx, placed, x, y, picture)
    ctx.restore()
  }
  if (part.code)
    drawCode(ctx, part.code, x, y, width)
  if (lines.length) {
    ctx.font = fontOf(size, part.weight)
    ctx.setFillStyle(part.color ?? '#212121')
    ctx.setTextBaseline('middle')
    ctx.setTextAlign(part.across ?? 'left')
    lines.forEach((line, i) => ctx.fillText(line, x + (part.across ? width / 2 : 0), y + (i + 0.5) * height / lines.length))
  }
  if (part.border) {
    shape()
    ctx.setLineWidth(part.border[0])
    ctx.setStrokeStyle(part.border[1])
    ctx.stroke()
  }
  placed.parts.forEach(inner => draw(ctx, inner, pictures, x, y))
}
