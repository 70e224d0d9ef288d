/*
 * Moves both thumbs over a grid of places in several orders, then checks exact prices.
 */
import { expect, it } from 'vitest'
import { moveMax, moveMin, thumbsOf, wholeRange } from './price-range'

// One px is two units here, so the line of 650 units measures 325 px.
Object.assign(uni, { upx2px: (units: number) => units / 2 })
const whole = wholeRange(8900, 328000)

it('a range stays between its bounds, and its ends in their order, wherever the thumbs go', () => {
  const places = [-50, 0, 25, 26, 90, 187, 300, 337, 350, 375, 900]
  for (const left of places) {
    for (const right of places) {
      for (const range of [moveMax(moveMin(whole, left), right), moveMin(moveMax(whole, right), left), moveMin(moveMax(moveMin(whole, left), right), right)]) {
        // Sorting changes nothing only if the four prices already stand in order.
        expect([8900, range.min, range.max, 328000]).toEqual([8900, range.min, range.max, 328000].sort((a, b) => a - b))
        const [from, to] = thumbsOf(range)
        expect(to - from).toBeGreaterThanOrEqual(24)
      }
    }
  }
})

// Left at 187.5 is (187.5 - 25) / 325, half of 328000.
it.each([
  ['left', moveMin(whole, 187.5), [164000, 328000]],
  ['left, to the end', moveMin(whole, 900), [Math.trunc(624 / 650 * 328000), 328000]],
  ['right', moveMax(whole, 165.5), [8900, 164000]],
  ['right, to the end', moveMax(whole, -900), [8900, 8900]],
])('the %s thumb chooses a price', (_, { min, max }, prices) => {
  expect([min, max]).toEqual(prices)
})
