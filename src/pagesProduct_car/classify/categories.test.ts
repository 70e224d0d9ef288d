/*
 * Checks which main category a link leads to and which page a tap on a category opens. Both work
 * on one flat list in which the entries name their parents.
 */
import type { ShopCategoryRecord } from '@/services/api/catalogue'
import { expect, it } from 'vitest'
import { went } from '@/test/uni'
import { mainCategory, openCategory } from './categories'

/**
 * The name holds a percent sign, so a page address is right only if it is encoded.
 */
const category = (id: number, level: number, parentId?: number, linkType?: string, linkUrl = ''): ShopCategoryRecord => ({ id, level, parentId, linkType, linkUrl, navigationName: '满100减5%' })
const name = '%E6%BB%A1100%E5%87%8F5%25'
const all = [
  category(1, 1),
  category(2, 1, 0),
  category(21, 2, 2),
  category(211, 3, 21, '3', '7'),
  category(212, 3, 21, '2', 'QP1'),
  category(213, 3, 21, '3', '8'),
  category(22, 2, 2, '4'),
  category(221, 3, 22, '1', '5'),
  category(23, 2, 2, ''),
  category(231, 3, 23, '3', '9'),
]

// 213 leads by way of 21 to 2; a missing or unknown id falls back to the first.
it.each([
  [undefined, 1],
  ['2', 2],
  ['21', 2],
  [213, 2],
  [99, 1],
])('a link to the category %s opens the category %s', (wanted, opened) => {
  expect(mainCategory(all, wanted)).toBe(opened)
})

// Of the three entries in 21 only 211 and 213 have link type 3, so the list is "7,8", its comma
// encoded as %2C.
it.each([
  ['the products of all that are in it', 21, [`/pagesShop/plp/plp?classId=21&type=1&idList=7%2C8&name=${name}`]],
  ['nothing where none are in it', 22, []],
  ['nothing with an empty link', 23, []],
  ['its selection', 211, [`/pagesShop/plp/plp?id=7&name=${name}`]],
  ['its product', 212, [`/pagesShop/productDetail/productDetail?productModelCode=QP1&name=${name}`]],
  ['its article', 221, [`/pagesShop/article/article?id=5&name=${name}`]],
])('a category opens %s', (_, id, pages) => {
  openCategory(all, all.find(category => category.id === id)!)
  expect(went()).toEqual(pages)
})
