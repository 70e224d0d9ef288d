import { expect, it } from 'vitest'
import { fixed, previewOf } from './preview'

const template = { title: '远方', subTitle: '出发吧', aliyunImg: 'a.jpg', roadImg: 'r.png' }

it.each([
  ['a tall one without a template', '90011001', '34621003', undefined, { picture: fixed('shijia1') }],
  ['a wide one without a template', '90011002', '34621003', undefined, { picture: fixed('shijia2') }],
  ['one with a picture for every use', '90011003', '1', undefined, { picture: fixed('car3') }],
  ['a road without a template', '90011004', '', undefined, { picture: fixed('title_bac_1'), start: '出发地', end: '目的地' }],
  ['a road', '90011004', '', template, { picture: 'a.jpg', title: '远方', road: 'r.png', start: '出发地', end: '目的地' }],
  ['goods, whatever the template', '90011005', '', template, { picture: fixed('pic_bac'), title: '商品名称', price: '--', count: '--' }],
  ['a template that has not come', '90011001', '34621003', {}, {}],
])('%s', (_, layout, range, given, poster) => {
  expect(previewOf(layout, range, given)).toEqual(poster)
})
