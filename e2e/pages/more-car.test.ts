import { onRecord } from './record'

// The same pages, as they are for something else that they show
onRecord([
  '/pages/common/pay?amount=2000&orderId=870001&orderNum=QC20261015870001&goodsName=小订&tradeId=T870001&from=SMALL',
  '/pagesCar/agent/agent?cityCode=5101',
  '/pagesCar/calculator/index?configSerCode=C7&id=102&type=1&seriesName=川行 C7',
  ['/pagesCar/config/config', { seriesId: '104', serCode: 'M3', modelCode: 'M3-1', colorCode: 'PNE', trimCode: 'IVR', isPresell: '1', isAppoint: '0' }],
  '/pagesCar/maintenance/dealers?vin=LUR8Y9G04PA000101&activityNo=SH260041&type=2&jumpType=appointmentActivity',
  '/pagesCar/specialCar/detail?id=517',
  '/pagesCar/store/detail?commodityId=711',
  '/pagesCar/store/detail?commodityId=721&typeName=养护权益',
  '/pagesCar/store/detail?commodityId=741',
  ['/pagesCar/store/order-confirm', { specsDTOS: [{ id: '7110', num: 1, shopId: 902, productNo: 'P7110' }] }],
  '/pagesCar/store/order-detail?orderNo=VM17920290000000',
  '/pagesCar/store/order-detail?orderNo=VM17918568000002',
  '/pagesCar/store/order-detail?orderNo=VM17915976000003',
  '/pagesCar/store/order-detail?orderNo=VM17903016000004',
  '/pagesCar/store/order-detail?orderNo=VM17872776000007',
  '/pagesCar/store/order-detail?orderNo=VM17851176000009',
  '/pagesCar/usedCar/detail?id=3',
])

// What another page hands over
onRecord([
  { page: '/pagesCar/preview/preview', from: '/pagesCar/config/config?serCode=Y9&seriesId=101&modelCode=Y9-1&colorCode=PNE&trimCode=BRN', taps: ['配置预览', '我知道了'] },
  { page: '/pagesCar/recommand/recommand', from: '/pagesCar/config/config?serCode=Y9&seriesId=101&modelCode=Y9-1&colorCode=STN&trimCode=BRN', taps: ['配置预览'] },
  { page: '/pagesCar/store/select-dealer', from: '/pagesCar/store/order-confirm?specsDTOS=[{"id":"7210","num":1,"productNo":"P7210"}]', taps: ['推荐代理商'] },
  { page: '/pagesCar/usedCar/check', from: '/pagesCar/usedCar/detail?id=1', taps: ['查看'] },
  { page: '/pagesCar/usedCar/pictures', from: '/pagesCar/usedCar/detail?id=1', taps: ['图库'] },
])
