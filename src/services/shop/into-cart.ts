import { open } from '../navigation'
import { sendOnce } from '../send-once'

/** Puts goods into the cart of either shop; the same ones again only once their buyer has seen what is in it. */
export function intoCart(cart: string, goods: unknown, put: () => Promise<unknown>) {
  return sendOnce([cart, goods], () => put().then(() => true), {
    show: () => open(cart),
    unheard: { title: '没有收到结果', text: '商品可能已经加入购物车，请先查看，以免重复加入。', confirm: '查看购物车' },
    small: true,
  })
}
