/*
 * Three made-up products in the shape of the shop's records, each with a single size that shares
 * its product's id.
 */
import type { ShopProductRecord } from '@/services/api/shop'
import chair from '@/pagesProduct_car/static/chair.svg'
import jacket from '@/pagesProduct_car/static/jacket.svg'
import tent from '@/pagesProduct_car/static/tent.svg'

/** Yuan and points */
function sample(id: number, picture: string, productName: string, price: number, before: number, points: number): ShopProductRecord {
  // Prices come in yuan and are kept in fen: 699 becomes a discountPrice of 69900.
  return {
    id,
    productName,
    productCoverPic: picture,
    quroProductSkuList: [{ id, buyType: '1', realPrice: before * 100, discountPrice: price * 100, integral: points }],
  }
}

export const samples = [
  sample(1, jacket, '山野系列防风冲锋衣', 699, 899, 8990),
  sample(2, tent, '星野双人帐篷', 999, 1299, 12990),
  sample(3, chair, '云栖折叠露营椅', 289, 329, 3290),
]
