/*
 * Checks where a product's name breaks and what its poster says and links to.
 */
import { expect, it } from 'vitest'
import { nameLines, posterOf } from './poster'

/**
 * Each character differs from the others, so a cut in the wrong place shows.
 */
const letters = (count: number) => Array.from({ length: count }, (_, at) => String.fromCodePoint(0x4E00 + at)).join('')

it.each([
  [22, 22, 0, ''],
  [30, 22, 8, ''],
  [34, 22, 12, ''],
  [40, 22, 12, '...'],
])('a name of %i characters stands in lines of %i and %i%s', (count, first, second, end) => {
  const name = letters(count)
  expect(nameLines(name)).toEqual([name.slice(0, first), name.slice(first, first + second) + end])
})

it.each([
  ['3', ['￥ 129']],
  ['2', ['1290 积分']],
])('a poster tells the regular price, and leads to the product', (buyType, price) => {
  const { parts = [] } = posterOf({ spuId: 42, productCode: 'P1', productName: 'T', buyType, realPrice: 12900, discountPrice: 9900, integral: 1290 }, 'https://x.cn/jump.html')
  // Only the outer parts are read, which leaves out the word nested beside the logo; the filter
  // drops the name and its empty second line.
  expect(parts.map(({ text }) => text).filter(text => text && text !== 'T')).toEqual(price)
  expect(parts.map(({ code }) => code).filter(Boolean)).toEqual(['https://x.cn/jump.html?P=P1&S=42'])
})
