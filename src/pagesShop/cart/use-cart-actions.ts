import type { CartLineRecord } from '@/services/api/shop'
import { useAction } from '@/composables/use-action'
import { checkUserAuthName } from '@/services/login/identity'
import { withLoading } from '@/services/notices/mask'
import { ask, askShop, showLongToast, showToast } from '@/services/notices/messages'
import { useCartStore } from '@/services/shop/cart'
import { skuOf, withoutLines } from '@/services/shop/cart-lines'
import { needShopUser } from '@/services/shop/user'
import { same } from '@/services/words/constant'
import { chosen, mixes, toggleAll } from './selection'

const idsOf = (lines: CartLineRecord[]) => lines.map(({ id }) => id).join()
const refuseMix = () => ask({ text: '精品和配附件无法一同结算, 请修改', confirm: '确认', cancel: '' })

/** What the taps on the cart page do. */
export function useCartActions() {
  const cart = useCartStore()

  /** Every tap counts: another line may be chosen while the last one is being saved. */
  const choose = (line: CartLineRecord) => useAction(async () => {
    const checked = !line.checked
    if (checked && skuOf(line).checkNum > Number(skuOf(line).productStock))
      return showLongToast('请修改商品数量')
    if (checked && mixes([...chosen(cart.lines), line]))
      return refuseMix()
    await cart.updateCar(lines => lines.map(other => same(other.id, line.id) ? { ...other, checked } : other))
  })()

  const remove = useAction(async (question: string, lines: CartLineRecord[]) => {
    if (!lines.length)
      return showLongToast('请选择商品再试')
    if (!await askShop(question))
      return
    await withLoading(cart.updateCar(all => withoutLines(all, lines.map(({ id }) => id))))
    showToast('操作成功')
  })

  const toPay = useAction(async () => {
    const lines = chosen(cart.lines)
    if (!lines.length)
      return showLongToast('请选择商品再结算')
    // A guest's choice and his account's may have met at the login.
    if (mixes(lines))
      return refuseMix()
    if (!await needShopUser())
      return
    // The checkout takes what is saved. What the shop refuses is taken back here, and its buyer looks at that first.
    await withLoading(cart.saved())
    if (idsOf(chosen(cart.lines)) !== idsOf(lines))
      return
    await cart.checkSKUBuy(lines.map(line => ({ id: line.id, num: skuOf(line).checkNum })))
    if (await checkUserAuthName())
      cart.checkOut()
  })

  return { choose, chooseAll: useAction(() => cart.updateCar(toggleAll)), remove, toPay }
}
