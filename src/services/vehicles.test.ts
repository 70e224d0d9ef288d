import { expect, it } from 'vitest'
import { stateOf } from './vehicles'

const labels = [{ code: '10681001', value: '未认证' }, { code: '10681003', value: '已认证' }, { code: '10681005', value: '认证失败' }, { code: '10681006', value: '解绑中' }]

it.each([
  [88011001, '10681001', '未认证', 'red'],
  ['88011001', 10681003, '已认证', 'yellow'],
  ['88011001', 10681005, '认证失败', 'red'],
  ['88011001', 10681006, '解绑中', 'grey'],
  ['88011001', 10681002, undefined, 'grey'],
  [88011002, 10681001, '已绑定', 'yellow'],
])('a vehicle %s in state %s reads %s', (isRental, vehicleCertificationStatus, label, color) => {
  expect(stateOf({ isRental, vehicleCertificationStatus }, labels)).toEqual({ label, color })
})
