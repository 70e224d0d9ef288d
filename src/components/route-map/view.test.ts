/*
 * Checks that a map view is as close as expected and still shows its places, by turning both into
 * pixels at the chosen scale.
 */
import type { Place } from './view'
import { expect, it } from 'vitest'
import { pixelsOf, placed, viewOf } from './view'

const place = (latitude: number, longitude: number): Place => ({ latitude, longitude })

// Far north, 1.9 degrees first give scale 6, but there they are about 129 px high where 228 - 128
// = 100 are free, so it falls to 5.
it.each<[string, Place[], height: number, below: number, scale: number]>([
  ['one place, as near as it gets', [place(31, 121)], 228, 0, 18],
  ['two degrees', [place(31, 121), place(31, 123)], 228, 0, 6],
  ['far north, where degrees are higher than wide', [place(47, 88), place(48.9, 88)], 228, 0, 5],
  ['above a panel', [place(31, 121), place(31.02, 121.01), place(30.99, 121.03)], 720, 280, 12],
  ['the whole country', [place(18, 109), place(53, 135), place(39, 74)], 400, 0, 3],
])('%s', (_, places, height, below, scale) => {
  const view = viewOf(places, 375, height, below)
  expect(view.scale).toBe(scale)
  const middle = pixelsOf(view, scale)
  for (const { x, y } of places.map(each => pixelsOf(each, scale))) {
    expect(Math.abs(x - middle.x)).toBeLessThan(375 / 2 - 12)
    expect(y - middle.y).toBeGreaterThan(-height / 2 + 30)
    // y grows downwards, so a panel over the lowest pixels takes its height from this side only.
    expect(y - middle.y).toBeLessThan(height / 2 - below)
  }
})

it('texts are places too; 0, nothing and words are none', () => {
  // '0' becomes the number 0, undefined and 'x' become NaN, and one bad half is enough to drop a
  // marker.
  const markers = [['31.2', '121.4'], [0, 0], ['0', '121.4'], [undefined, 121], ['x', 121], [31, Number.NaN]].map(([latitude, longitude]) => ({ latitude, longitude }))
  expect(placed(markers)).toEqual([{ latitude: 31.2, longitude: 121.4 }])
})
