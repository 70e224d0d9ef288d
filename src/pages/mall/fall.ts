/** How icons fall over a page. Lengths are in px, times in ms, angles in degrees unless told otherwise. */
import type { AnimationConfigRecord } from '@/services/api/mall'

export interface Field { width: number, height: number }
export type FallSettings = typeof defaults & { icon: string, android: boolean, durationMode?: string }

export interface Icon {
  x: number
  y: number
  size: number
  rotation: number
  scale: number
  born: number
  /** x without swing and drift */
  base: number
  /** px a frame, downwards */
  fall: number
  /**
   * Times 30 it is px a second: 0.5 leads 15 px to the right in one second.
   */
  drift: number
  swing: number
  /**
   * On Android the swings in a whole fall, elsewhere radians a second: sideways multiplies it by
   * the progress, moveIcon by the age.
   */
  frequency: number
  /** Radians */
  phase: number
  /** Rocking: which way first, how far, how fast */
  way: number
  range: number
  rate: number
  pulse: number
}

/**
 * The length of a frame at 60 a second, which is what fall counts in.
 */
const FRAME = 16.67
const { PI, abs, min, round, sin } = Math

/**
 * The speed is the seconds that a fall takes, so a larger one is slower. Size and swingAmplitude
 * count in a width of 750.
 */
const defaults = {
  count: 12,
  speed: 6,
  opacity: 80,
  size: 80,
  trajectory: 1,
  durationSeconds: 0,
  rotationRange: 0,
  rotationSpeed: 0,
  trajectoryType: 'sine',
  trajectoryComplexity: 1,
  verticalVariation: 0,
  phaseOffset: 0,
  multiLayer: false,
  layerCount: 2,
  swingAmplitude: 50,
  horizontalFrequency: 2,
  scaleVariation: 0.1,
}

/** What falls now, if anything does. */
export function settingsOf(config: AnimationConfigRecord, android: boolean, now = Date.now()): FallSettings | undefined {
  const { enabled, startTime = 0, endTime, icon } = config
  if (!enabled || !icon || now < startTime || (endTime && now > endTime))
    return
  // Whatever is falsy gives way to its default: a count of 0 becomes 12, an opacity of 0 becomes
  // 80. The last two stand behind the config so that it cannot override them.
  return { ...defaults, ...Object.fromEntries(Object.entries(config).filter(([, value]) => value)), icon, android }
}

/** An icon above the screen: at first anywhere up to a screen's height, later close to the edge. */
export function newIcon(settings: FallSettings, { width, height }: Field, id: number, now: number, first = false): Icon {
  const { android, trajectory, speed, rotationRange, rotationSpeed } = settings
  const px = (rpx: number) => round(rpx * width / 750)
  const size = round(px(settings.size) * (0.9 + Math.random() * 0.2))
  const x = Math.random() * (width - size)
  // The field's height in speed seconds of 60 frames: 800 px in 6 s are about 2.2 px a frame.
  const fall = height / (speed * 60)
  // Shared by several values below, so an Android icon that swings wider also swings and rocks
  // faster.
  const seed = Math.random()
  return {
    x,
    y: -size - Math.random() * (first ? height : 50),
    size,
    rotation: 0,
    scale: 1,
    born: now,
    base: x,
    fall: fall * (1 + (Math.random() - 0.5) * 0.3),
    drift: trajectory === 2 ? (Math.random() - 0.5) * 1.5 : trajectory === 3 ? 0.2 + Math.random() * 0.8 : 0,
    way: Math.random() < 0.5 ? -1 : 1,
    ...android
      ? {
          swing: px(settings.swingAmplitude) * (0.7 + seed * 0.6),
          frequency: settings.horizontalFrequency * (0.8 + seed * 0.4),
          phase: (settings.phaseOffset + id * 30) % 360 * PI / 180,
          range: rotationRange * (0.5 + seed),
          rate: rotationSpeed * (0.7 + seed * 0.6),
          pulse: settings.scaleVariation * (0.5 + seed),
        }
      : {
          swing: trajectory === 1 ? 0 : 30 + Math.random() * 40,
          frequency: 1.5 + Math.random() * 1.5,
          phase: Math.random() * 2 * PI,
          range: rotationRange,
          rate: rotationSpeed,
          pulse: 0,
        },
  }
}

type Shape = (turn: number, icon: Pick<Icon, 'swing' | 'frequency' | 'phase'>, complexity: number, progress: number) => number

/** Android's ways to the side; `turn` is 2π over the whole fall. */
const shapes: Record<string, Shape> = {
  sine: (turn, { swing, frequency, phase }) => sin(turn * frequency + phase) * swing,
  figure8: (turn, icon, c) => shapes.sine(turn, icon, c, 0) * c * 0.5,
  spiral: (turn, { swing, frequency, phase }, c, progress) => sin(turn * frequency * c + phase) * swing * (1 - 0.5 * progress),
  heart: (turn, { swing, frequency, phase }, c) => sin(turn * frequency + phase) ** 3 * swing * c,
  parabola(_, { swing }, c, progress) {
    // This runs from -1 to 1. Times its own abs it is squared but keeps its sign, so the icon
    // crosses from left to right just once, whatever its frequency.
    const q = 2 * (progress - 0.5)
    return q * abs(q) * swing * c
  },
  zigzag(_, { swing, frequency, phase }, c, progress) {
    // One zigzag takes 2: below 1 it leads from -swing to swing, then back again. At 0.25 the icon
    // is at -0.5 of its swing.
    const v = (progress * frequency * c + phase / PI) % 2
    return (v < 1 ? 2 * v - 1 : 3 - 2 * v) * swing
  },
  complex(turn, { swing, frequency, phase }, c) {
    const angle = turn * frequency + phase
    return (sin(angle) * 0.5 + sin(2 * angle) * 0.3 * c + sin(0.5 * angle) * 0.2) * swing
  },
  wave(turn, { swing, frequency, phase }, c) {
    let sum = 0
    // Dividing by c as well keeps the sum within the swing. A complexity below 1 adds no wave at
    // all.
    for (let i = 1; i <= c; i++)
      sum += sin((turn * frequency + phase) * i) * swing / (i * c)
    return sum
  },
  chaos(turn, { swing, frequency, phase }, c) {
    const angle = turn * frequency
    return (sin(1.618 * angle + phase) * 0.4 + sin(2.718 * angle + 1.5 * phase) * 0.3 + sin(3.14159 * angle + 2 * phase) * 0.3) * swing * c
  },
}

export function sideways({ trajectoryType, trajectoryComplexity, multiLayer, layerCount }: FallSettings, icon: Pick<Icon, 'swing' | 'frequency' | 'phase'>, progress: number): number {
  const turn = 2 * PI * progress
  let x = (shapes[trajectoryType] ?? shapes.sine)(turn, icon, trajectoryComplexity, progress)
  const layers = multiLayer ? layerCount : 1
  // The shape is the first layer. The second adds up to a quarter of the swing, the third up to a
  // sixth, both without the phase.
  for (let layer = 2; layer <= layers; layer++)
    x += sin(turn * layer * icon.frequency) * icon.swing / layer * 0.5
  return x
}

/** Android's extra way down, in px a frame. */
export function downwards(variation: number, progress: number): number {
  // A variation that is not listed adds nothing. The one at index 4 can be negative, -15 at a
  // progress of 0.25, and then works against the fall.
  return [
    0,
    abs(sin(4 * PI * progress)) * 50 * (1 - progress),
    progress ** 2 * 30,
    (1 - (1 - progress) ** 2) * 30,
    sin(6 * PI * progress) * 20 * (1 - progress),
  ][variation] ?? 0
}

/** Moves an icon on. One that has fallen out begins anew, or is gone once the fall is ending. */
export function moveIcon(icon: Icon, id: number, settings: FallSettings, field: Field, now: number, elapsed: number, ending: boolean): Icon | undefined {
  const { android, speed, trajectoryType, verticalVariation } = settings
  // After a pause an icon moves down by three frames at most instead of leaping: 100 ms count like
  // 50.
  const frames = min(elapsed / FRAME, 3)
  const age = (now - icon.born) / 1000
  // Measured by time, not by height, and held at 1 for an icon that takes longer than speed
  // seconds.
  const progress = min(age / speed, 1)
  const y = icon.y + (icon.fall + (android ? downwards(verticalVariation, progress) : 0)) * frames
  if (y > field.height + icon.size)
    return ending ? undefined : newIcon(settings, field, id, now)

  // Worked out from base and age, not from the last x, so the cap on frames does not slow the way
  // to the side.
  const x = icon.base + (android ? sideways(settings, icon, progress) : sin(age * icon.frequency + icon.phase) * icon.swing) + icon.drift * age * 30
  const around = field.width + 3 * icon.size
  // More than two sizes outside, an icon jumps to the other side: with a width of 375 and a size
  // of 40, -81 becomes 414. That is short of the right limit of 455, so it does not jump straight
  // back.
  const wrapped = x < -2 * icon.size ? around : x > field.width + 2 * icon.size ? -around : 0
  const curls = android && ['spiral', 'figure8'].includes(trajectoryType)
  const rocking = icon.rate && icon.range
    ? sin(2 * PI * age * icon.rate / 360) * icon.range * icon.way + (curls ? sin(4 * PI * progress) * icon.range * 0.5 : 0)
    : 0
  // The base moves along with x, so that the jump still holds when the swing turns back.
  return { ...icon, x: x + wrapped, y, base: icon.base + wrapped, rotation: rocking, scale: 1 + sin(2 * PI * progress) * icon.pulse }
}
