/** Where an order leads, from the list and from its own page. */
import type { ShopOrderRecord } from '@/services/api/orders'
import { open } from '@/services/navigation'

export function openReview({ id, orderId, quroOrderShopSkuList: lines }: ShopOrderRecord) {
  open('/pagesShopOrder/order/orderComment', { orderId: id, spuList: [...new Set(lines.map(({ spuId }) => spuId))].join(','), orderLongId: orderId })
}

/** The appointment at the dealer who hands the order over */
export const openPickup = ({ dapOtherInfo, orderId }: ShopOrderRecord) => open('/pagesMine/order/reservation/detail', { dealerCode: dapOtherInfo, orderNo: orderId })
