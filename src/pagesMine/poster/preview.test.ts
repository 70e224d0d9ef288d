/*
 * Checks which picture and texts a poster layout previews with, with and without a template.
 */
import { expect, it } from 'vitest'
import { fixed, previewOf } from './preview'

const template = { title: '远方', subTitle: '出发吧', aliyunImg: 'a.jpg', roadImg: 'r.png' }

it.each([
  ['a tall one without a template', '90011001', '34621003', undefined, { picture: fixed('shijia1') }],
  ['a road', '90011004', '', template, { picture: 'a.jpg', title: '远方', road: 'r.png', start: '出发地', end: '目的地' }],
  ['goods, whatever the template', '90011005', '', template, { picture: fixed('pic_bac'), title: '商品名称', price: '--', count: '--' }],
  ['a template that has not come', '90011001', '34621003', {}, {}],
])('%s', (_, layout, range, given, poster) => {
  // `toEqual` passes over undefined fields, so the empty object matches a poster whose picture and
  // titles are all undefined.
  expect(previewOf(layout, range, given)).toEqual(poster)
})
