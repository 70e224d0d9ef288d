/*
 * Checks the market's pure functions with tables of inputs and results: texts for age, amounts and
 * tags, the grouping of pictures and the choice of a cover, the order of blocks, the query made
 * from a filter, and the rows of warranties. Nothing is mocked or shared between cases but
 * constant sample data. Many cases pass the same code once as a number and once as text, because
 * the strict and the loose comparison must differ there.
 */
import type { WarrantyProduct } from '@/services/api/vehicle-market'
import { describe, expect, it } from 'vitest'
import { YES_1004 } from '@/services/words/constant'
import { getLabelByCode } from '@/services/words/texts'
import { offeredWarranties, warrantyLabel, warrantyOptions } from './detail/warranty'
import { specialTag } from './kinds'
import { ageText, byWeight, coverOf, grouped, mallCoverOf, noFilter, pictureGroups, queryOf } from './rules'

describe('words', () => {
  // A part that is zero drops out with its unit, also when it comes as text: '3' and '0' give only
  // the years.
  it.each([[2, 3, '2年3个月'], [0, 8, '8个月'], ['3', '0', '3年'], [0, 0, '']])('%s years and %s months read %s', (carAgeYears, carAgeMonths, text) => {
    expect(ageText({ carAgeYears, carAgeMonths })).toBe(text)
  })
  // Amounts are handled as text, so the last zero of '1234567.890' survives and the fraction gets
  // no commas.
  it.each([[5000.5, '5,000.5'], ['1234567.890', '1,234,567.890'], [800, '800']])('the amount %s reads %s', (amount, text) => {
    expect(grouped(amount)).toBe(text)
  })
  // The tag is what follows the last hyphen, or the whole name without one. A code that is unknown
  // or absent gives an empty tag.
  it.each([[99441002, '房车'], ['99441003', 'C'], [99441001, '改装'], [1, ''], [undefined, '']])('type %s has the tag "%s"', (type, tag) => {
    const types = [{ code: '99441001', value: '改装' }, { code: '99441002', value: '精选车-房车' }, { code: '99441003', value: 'A-B-C' }]
    expect(specialTag({ id: 1, type }, (_, code) => getLabelByCode(code ?? '', types) ?? '')).toBe(tag)
  })
})

describe('pictures', () => {
  // The address of a photograph is its position, which tells below which one was taken.
  const shots = (...kinds: (string | number)[]) => kinds.map((contentType, i) => ({ contentType, downloadAddress: `${i}` }))
  const names = (vehicle: object, strict?: boolean) => pictureGroups({ id: 1, ...vehicle }, strict).map(({ name, images }) => `${name}${images.length}`)

  // Each row holds a vehicle, whether codes are compared strictly, and the groups as name plus
  // number of images. Groups keep the order outside, inside, flaws, whatever the order of the
  // photographs, and empty ones are left out. Drawings replace photographs altogether: the flaw in
  // the fifth row is not shown. Under strict comparison a drawing code given as text does not
  // count, so the last special vehicle falls back to photographs and has none.
  it.each([
    ['photographs of flaws only', { vehicleLiveShotList: shots('60601003') }, false, ['瑕疵1']],
    ['photographs of all sides', { vehicleLiveShotList: shots('60601002', '60601001', '60601002') }, true, ['外观1', '内饰2']],
    ['codes as numbers, of a used car', { vehicleLiveShotList: shots(60601001) }, false, ['外观1']],
    ['codes as numbers, of a special vehicle', { vehicleLiveShotList: shots(60601001) }, true, []],
    ['drawings of the outside', { isModelConfigurationDiagram: YES_1004, colorList: ['a'], vehicleLiveShotList: shots('60601003') }, true, ['外观1']],
    ['drawings by a text, of a used car', { isModelConfigurationDiagram: String(YES_1004), trimList: ['a'] }, false, ['内饰1']],
    ['drawings by a text, of a special vehicle', { isModelConfigurationDiagram: String(YES_1004), trimList: ['a'] }, true, []],
    ['none', {}, false, []],
  ])('%s', (_, vehicle, strict, groups) => {
    expect(names(vehicle, strict)).toEqual(groups)
  })

  it('stand for their vehicle in lists', () => {
    const vehicle = { id: 1, thumbnailFileName: 'drawn', downloadAddress: 'photo', vehicleLiveShotList: shots('60601001', '60601001', '60601002') }
    // Positions 0 and 1 show the outside, so the mall takes '1', the last of them, and not '2',
    // which shows the inside.
    expect([coverOf(vehicle), mallCoverOf(vehicle)]).toEqual(['photo', '1'])
    const drawn = { ...vehicle, isModelConfigurationDiagram: String(YES_1004) }
    expect([coverOf(drawn), coverOf(drawn, true), mallCoverOf({ ...vehicle, isModelConfigurationDiagram: YES_1004 })]).toEqual(['drawn', 'photo', 'drawn'])
    expect(mallCoverOf({ ...vehicle, vehicleLiveShotList: shots('60601002') })).toBeUndefined()
  })
})

it('blocks of the same weight keep their order', () => {
  // The two blocks of weight 1 must stay a before b, which relies on the sort being stable.
  const blocks = [[2, 'c'], [1, 'a'], [1, 'b']].map(([weight, content]) => ({ weight, content: String(content), contentType: '60601004' }))
  expect(byWeight(blocks).map(({ content }) => content)).toEqual(['a', 'b', 'c'])
})

it('a filter asks for its series in a list', () => {
  // The single series becomes a list and `seriesId` itself is left out; an empty one must give an
  // empty list, not a list holding an empty text.
  expect(queryOf({ ...noFilter, seriesId: 101, city: '3101' })).toMatchObject({ series: [101], modelId: '', city: '3101' })
  expect(queryOf(noFilter)).toMatchObject({ series: [] })
  expect(queryOf(noFilter)).not.toHaveProperty('seriesId')
})

describe('warranties', () => {
  const product = (price: number, base?: boolean, updated_at = '2026-01-01 10:00:00'): WarrantyProduct => ({ id: price, name: `${price}`, price, is_base_ext: base ? '12781001' : '12781002', updated_at })
  // Unsorted on purpose: offered by price they are 800, 1000 and 3000, so the places chosen below
  // refer to that order, with the base at place 1.
  const withBase = [product(1000, true), product(3000), product(800)]
  const without = [product(0), product(2500)]
  const cheapBase = [product(500, true), product(900)]
  const freeBase = [product(0, true), product(900)]

  // A star marks the checked row. With the base of 1000 preselected, 800 reads 200 less and 3000
  // reads 2000 more. Choosing place 0 explicitly is special: if it is free, no row is checked and
  // prices are compared with 0, whereas before any choice the same free row is checked. A base at
  // place 0 shows its name when it is free, but ¥ 0 when it costs something.
  it.each<[string, WarrantyProduct[], number | undefined, string[]]>([
    ['at first, beside the base', withBase, undefined, ['- ¥ 200', '*(基础延保)', '+ ¥ 2,000']],
    ['the dearest is chosen', withBase, 2, ['- ¥ 2,200', '- ¥ 2,000', '*¥ 0']],
    ['the base is chosen again', withBase, 1, ['- ¥ 200', '*(基础延保)', '+ ¥ 2,000']],
    ['at first, without a base', without, undefined, ['*¥ 0', '+ ¥ 2,500']],
    ['another is chosen', without, 1, ['- ¥ 2,500', '*¥ 0']],
    ['the free one is chosen again', without, 0, ['¥ 0', '+ ¥ 2,500']],
    ['the base is the cheapest, and chosen', cheapBase, 0, ['*¥ 0', '+ ¥ 400']],
    ['the base is free, and chosen', freeBase, 0, ['(基础延保)', '+ ¥ 900']],
    ['there are none', [], undefined, []],
  ])('%s', (_, products, chosen, labels) => {
    expect(warrantyOptions(offeredWarranties(products), chosen).map(({ value, checked }) => (checked ? '*' : '') + warrantyLabel(value))).toEqual(labels)
  })

  it('the newest base alone is offered, and before others of its price', () => {
    // The base from March wins over the cheaper one from February. It is put ahead of the others
    // before sorting, so it stays first at the equal price of 700. The product with an empty code
    // is neither kind and drops out.
    const products = [product(700), product(700, true, '2026-03-01 10:00:00'), product(600, true, '2026-02-01 10:00:00'), { ...product(1), is_base_ext: '' }]
    expect(offeredWarranties(products).map(({ price, is_base_ext }) => [price, is_base_ext])).toEqual([[700, '12781001'], [700, '12781002']])
  })
})
