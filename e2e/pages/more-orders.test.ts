import { onRecord } from './record'

// The same pages, as they are for something else that they show
onRecord([
  '/pagesMine/equity-center/otherEquDetail?type=1&vin=LUR8Y9G04PA000101&userRightsDetailId=1015&productId=12&rightsType=97901003&otherIndex=0&carvin=LUR8Y9G04PA000101',
  '/pagesMine/equity-center/equity-list-detail?id=13',
  '/pagesMine/homepage/index?userId=90071992547409931',
  '/pagesMine/medal/medal-detail?id=504',
  '/pagesMine/medal/medal-detail?id=601',
  '/pagesMine/medal/my-medal-wall?userId=90071992547409931',
  '/pagesMine/order/car-large-detail?orderId=870003',
  '/pagesMine/order/car-large-detail?orderId=870004',
  '/pagesMine/order/car-large-detail?orderId=870005',
  '/pagesMine/order/recycle/recycle-detail?id=7702',
  '/pagesMine/order/reservation/detail?dealerCode=CD002&roNo=RO20261015108&reservationId=YY2026101332',
  '/pagesMine/order/reservation/detail?dealerCode=CD002&roNo=&reservationId=YY2026092535',
  '/pagesShop/plp/plp?discountId=31&name=精品满 999 减 100',
  '/pagesShop/productDetail/productDetail?productCode=QP1001&spuId=5000',
  '/pagesShop/productDetail/productDetail?productCode=QP1004&spuId=5030',
  '/pagesShopOrder/order/orderDetail?id=QS20260000088001',
  '/pagesShopOrder/order/orderDetail?id=QS20260000088002',
  '/pagesShopOrder/order/orderDetail?id=QS20260000088003',
  '/pagesShopOrder/order/orderDetail?id=QS20260000088007',
  '/pagesShopOrder/order/orderDetail?id=QS20260000088008',
  '/pagesShopOrder/order/returnOrder?orderId=QS20260000088008&afterOrderId=TH202600000501',
  '/pagesShopOrder/order/returnOrder?orderId=QS20260000088010&afterOrderId=TH202600000502',
])

// Of others: an order that is paid, reserved, given back
onRecord([
  '/pagesMine/order/car',
  '/pagesMine/order/car-small-detail?orderId=870006',
  '/pagesMine/order/car-large-detail?orderId=870007',
  '/pagesMine/order/car-large-detail?orderId=870008',
], 3)
