import { always } from '@/platform/presence'
import { Failure } from '../clients/failure'
import { backTo, getCurrentPath } from '../navigation'
import { sendOnce } from '../send-once'

/** Puts goods into the cart of either shop; the same ones again only once their buyer has seen what is in it. */
export function intoCart(cart: string, goods: unknown, put: () => Promise<unknown>) {
  /** Whoever has gone on to that very cart has seen them there, and sees them go. */
  function refused(reason: unknown): never {
    if (reason instanceof Failure && `/${getCurrentPath()}` === cart)
      always(() => reason.tell())
    throw reason
  }
  return sendOnce([cart, goods], () => put().then(() => true, refused), {
    look: () => backTo(cart),
    unheard: { title: '没有收到结果', text: '商品可能已经加入购物车，请先查看，以免重复加入。', confirm: '查看购物车' },
    small: true,
  })
}
