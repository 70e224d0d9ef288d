import { clamp } from 'es-toolkit'

export interface Spot { x: number, y: number }
export interface Size { width: number, height: number }
/** Where the picture's corner lies from the frame's, and how much it has grown */
export interface Placed extends Spot { scale: number }

/** The smallest size at which the picture fills the frame. */
export function cover(picture: Size, frame: Size): Size {
  const grown = Math.max(frame.width / picture.width, frame.height / picture.height)
  return { width: picture.width * grown, height: picture.height * grown }
}

const MOST = 6

/** Keeps the frame full. */
function within({ x, y, scale }: Placed, picture: Size, frame: Size): Placed {
  return { x: clamp(x, frame.width - picture.width * scale, 0), y: clamp(y, frame.height - picture.height * scale, 0), scale }
}

export const centred = (picture: Size, frame: Size): Placed => ({ x: (frame.width - picture.width) / 2, y: (frame.height - picture.height) / 2, scale: 1 })

const middle = ([a, b = a]: Spot[]): Spot => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })
const spread = ([a, b]: Spot[]) => b ? Math.hypot(a.x - b.x, a.y - b.y) : 1

/** One finger draws the picture along, two also stretch it; what lies between them stays there. */
export function moved({ x, y, scale }: Placed, from: Spot[], to: Spot[], picture: Size, frame: Size): Placed {
  const next = clamp(scale * spread(to) / (spread(from) || 1), 1, MOST)
  const [before, now] = [middle(from), middle(to)]
  return within({ x: now.x - (before.x - x) * next / scale, y: now.y - (before.y - y) * next / scale, scale: next }, picture, frame)
}
