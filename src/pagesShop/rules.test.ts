/*
 * Checks the shop's rules without a page: how a wanted count is corrected, which cart lines are
 * chosen together, and how colour and size survive a change. The cart and the choice run on small
 * records built here.
 */
import type { CartLineRecord, ShopProductRecord } from '@/services/api/shop'
import { describe, expect, it } from 'vitest'
import { checkCount } from '@/components/quantity-step/quantity'
import { lineOf } from '@/services/shop/cart-lines'
import { allChosen, mixes, pointsOf, toggleAll } from './cart/selection'
import { useChoice } from './components/use-choice'

// Too many falls to the stock and 0 rises to 1; what is no whole number becomes 1 with a word.
it.each([
  ['2', 3, false, 2, undefined],
  ['5', 3, false, 3, '已达最大可售库存量'],
  [0, 3, false, 1, undefined],
  ['1.5', 3, false, 1, '输入的数量不合法'],
  ['x', 3, false, 1, '输入的数量不合法'],
  [2, 9, true, 1, '单次只能兑换一个'],
])('%s wanted of %s (redeemed: %s) makes %s: %s', (wanted, stock, redeemed, count, word) => {
  expect(checkCount(wanted, stock, redeemed)).toEqual({ count, word })
})

describe('what goes to the checkout together', () => {
  // Each line holds two pieces at 500 points; `fields` overrides the rest.
  const line = (id: number, productType: string, fields: Partial<CartLineRecord> = {}, buyType = '1') =>
    ({ ...lineOf({ id, productType }, { id, buyType, integral: 500, productStock: 9, deleteMark: 0 }, 2), ...fields })
  const [mug, mat, cap] = [line(1, '精品'), line(2, '配附件'), line(3, '兑换商品', { checked: true }, '2')]
  const gone = line(4, '精品', { upStatus: 2 })

  // The lines, the ids chosen after one tap, and whether that counts as all.
  it.each<[string, CartLineRecord[], number[], boolean]>([
    ['chooses what can be bought', [mug, cap, gone], [1, 3], true],
    ['leaves parts out of a mixed cart', [mug, mat], [1], false],
    ['chooses parts alone', [mat, gone], [2], true],
    ['chooses none of nothing', [gone], [], false],
  ])('"all" %s', (_, lines, ids, all) => {
    const next = toggleAll(lines)
    expect([next.filter(({ checked }) => checked).map(({ id }) => id), allChosen(next)]).toEqual([ids, all])
    // A mixed cart is left out here: its part stays unchosen, so a second tap chooses the same
    // goods again.
    if (all)
      expect(toggleAll(next).some(({ checked }) => checked)).toBe(false)
  })
  it('is parts, or other goods', () => {
    expect([[mug, mat], [mug, cap], [mat], []].map(mixes)).toEqual([true, false, false, false])
  })
  it('costs points where only points pay', () => {
    // Only the cap counts, 2 times 500: the mug is not paid in points, and the last line is not
    // chosen.
    expect(pointsOf([cap, { ...mug, checked: true }, line(5, '精品', {}, '2')])).toBe(1000)
  })
})

describe('the chosen colour and size', () => {
  // Ids tell colour and place, and the second size is the main one: green has 10, 11 and 12, red
  // 20 and 21.
  const colour = (id: number, sizes: string[]): ShopProductRecord => ({ id, quroProductSkuList: sizes.map((size, at) => ({ id: id * 10 + at, mainSku: at === 1 ? 2 : 1, param: JSON.stringify([{ 尺码: size }]) })) })
  const [green, red] = [colour(1, ['S', 'M', 'L']), colour(2, ['M', 'XL'])]

  it('begin with the link\'s colour and its main size, and keep the size where another colour has it', () => {
    const choice = useChoice()
    choice.take([green, red], 1)
    const way = [choice.sku!.id]
    choice.chooseProduct(red)
    way.push(choice.sku!.id)
    choice.chooseSku(red.quroProductSkuList![1])
    choice.chooseProduct(green)
    way.push(choice.sku!.id)
    // Main size M is 11; red has M as 20, though 21 is its main one; green lacks XL, so its first
    // size, 10, follows.
    expect(way).toEqual([11, 20, 10])
  })
  it('stay the same when neighbours leave the shelf, or they themselves', () => {
    const choice = useChoice()
    choice.take([green, red], 2)
    // Size 21 moves to the first place and is still found by its id.
    choice.take([{ ...red, quroProductSkuList: red.quroProductSkuList!.slice(1) }])
    expect([choice.product!.id, choice.sku!.id]).toEqual([2, 21])
    choice.take([green])
    expect([choice.product!.id, choice.sku!.id]).toEqual([2, 21])
  })
})
