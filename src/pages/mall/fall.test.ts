import type { FallSettings, Icon } from './fall'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { downwards, moveIcon, newIcon, settingsOf, sideways } from './fall'

const NOW = 1_000_000
const field = { width: 375, height: 800 }
const icon = 'leaf.png'
const settings = (fields = {}, android = false): FallSettings => settingsOf({ enabled: true, icon, ...fields }, android, NOW)!

afterEach(() => vi.restoreAllMocks())

describe('what falls', () => {
  it.each([
    [{ enabled: false }, false],
    [{ icon: '' }, false],
    [{}, true],
    [{ startTime: 0, endTime: 0 }, true],
    [{ startTime: NOW + 1 }, false],
    [{ startTime: NOW, endTime: NOW }, true],
    [{ endTime: NOW - 1 }, false],
  ])('%o: %s', (fields, falls) => expect(Boolean(settings(fields))).toBe(falls))

  it('takes the default for 0', () => {
    expect(settings({ count: 0, opacity: 0, speed: 0, size: 60 })).toMatchObject({ count: 12, opacity: 80, speed: 6, size: 60 })
  })

  it.each([[0, 36, -36], [0.999, 44, -843]])('begins above the screen, in a size of its own', (random, size, y) => {
    vi.spyOn(Math, 'random').mockReturnValue(random)
    const first = newIcon(settings(), field, 0, NOW, true)
    expect([first.size, Math.round(first.y)]).toEqual([size, y])
  })
})

describe('the way', () => {
  const swing = { swing: 100, frequency: 1, phase: 0 }

  it.each<[type: string, complexity: number, progress: number, x: number]>([
    ['sine', 1, 0.25, 100],
    ['unheard of', 1, 0.25, 100],
    ['figure8', 1, 0.25, 50],
    ['spiral', 1, 0.25, 87.5],
    ['heart', 1, 1 / 12, 12.5],
    ['parabola', 1, 0.25, -25],
    ['parabola', 2, 1, 200],
    ['zigzag', 1, 0.25, -50],
    ['zigzag', 6, 0.25, 0],
    ['complex', 1, 0.25, 64.142],
    ['wave', 2, 1 / 12, 46.651],
    ['chaos', 1, 0, 0],
    ['chaos', 1, 0.25, -33.747],
  ])('%s (%d) at %d', (trajectoryType, trajectoryComplexity, progress, x) => {
    expect(sideways(settings({ trajectoryType, trajectoryComplexity }), swing, progress)).toBeCloseTo(x, 1)
  })

  it('may swing in layers', () => {
    expect(sideways(settings({ multiLayer: true, layerCount: 3 }), swing, 0.25)).toBeCloseTo(100 - 100 / 6)
  })

  it.each([[0, 0.5, 0], [1, 0.125, 43.75], [2, 0.5, 7.5], [3, 0.5, 22.5], [4, 0.25, -15], [7, 0.5, 0]])('down, in variation %i', (variation, progress, y) => {
    expect(downwards(variation, progress)).toBeCloseTo(y)
  })
})

describe('a frame', () => {
  const at = (fields: Partial<Icon> = {}): Icon => ({ x: 100, y: 100, size: 40, rotation: 0, scale: 1, born: NOW, base: 100, fall: 2, drift: 0, swing: 0, frequency: 0, phase: 0, way: 1, range: 0, rate: 0, pulse: 0, ...fields })
  const move = (from: Icon, { now = NOW + 1000, elapsed = 16.67, ending = false, ...fields } = {}, android = false) => moveIcon(from, 0, settings(fields, android), field, now, elapsed, ending)

  it.each([[16.67, 102], [33.34, 104], [100, 106]])('after %d ms leads on, by three steps at most', (elapsed, y) => {
    expect(move(at(), { elapsed })!.y).toBeCloseTo(y)
  })

  it('is straight on the first trajectory, but not on Android', () => {
    // By chance it would cross the straight line just then.
    vi.spyOn(Math, 'random').mockReturnValue(0.5)
    const path = (android: boolean) => {
      const begun = newIcon(settings({}, android), field, 1, NOW)
      return [500, 1500].map(age => moveIcon(begun, 1, settings({}, android), field, NOW + age, 16, false)!.x - begun.base)
    }
    expect(path(false)).toEqual([0, 0])
    expect(path(true).every(x => Math.abs(x) > 1)).toBe(true)
  })

  it('drifts, and comes back from the other side', () => {
    expect(move(at({ drift: 0.5 }))!.x).toBe(115)
    expect(move(at({ base: -81 }))!).toMatchObject({ x: 414, base: 414 })
    expect(move(at({ base: 456 }))!).toMatchObject({ x: -39, base: -39 })
  })

  it('rocks when it has a range and a rate', () => {
    expect(move(at({ range: 30, rate: 90, way: -1 }))!.rotation).toBeCloseTo(-30)
    expect(move(at({ range: 30 }))!.rotation).toBe(0)
  })

  it('below the screen begins anew above it, unless the fall is ending', () => {
    expect(move(at({ y: 839 }))!.y).toBeLessThan(0)
    expect(move(at({ y: 839 }), { ending: true })).toBeUndefined()
    expect(move(at({ y: 830 }), { ending: true })).toBeDefined()
  })
})
