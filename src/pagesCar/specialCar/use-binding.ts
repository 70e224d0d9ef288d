import type { Store } from '../buying/stores'
import type { SpecialBuyer } from './buyer'
import type { SpecialOrderInfo } from './order-info'
import type { Form } from '@/components/form-rows/use-form'
import { onLoad } from '@dcloudio/uni-app'
import { reactive } from 'vue'
import { queryCustomerInfoApi } from '@/services/api/configurator'
import { orElse, quietly } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'
import { takeStore } from '../buying/stores'
import { ownStore, stockStore } from './buyer'

/** What an order is bound to: the buyer's own store, or else the one that has the vehicle, and his own consultant. */
export function useBinding(vehicle: () => Partial<SpecialOrderInfo>, form: Form<SpecialBuyer>) {
  const binding = reactive({ store: false, consultant: false, own: undefined as Store | undefined, stock: undefined as Store | undefined })
  let looking: Promise<unknown> | undefined

  async function look() {
    const known = await queryCustomerInfoApi()
    binding.own = ownStore(known)
    binding.stock = stockStore(vehicle())
    const store = binding.own ?? binding.stock
    if (store)
      form.set(takeStore(form.values, store))
    binding.store = Boolean(store)
    if (known?.soldBy)
      form.set({ soldBy: known.soldBy, soldByName: known.soldByName || known.soldBy })
    binding.consultant = Boolean(known?.soldBy)
  }
  onLoad(() => {
    looking = quietly(orElse(look(), undefined).finally(() => looking = undefined))
  })

  return Object.assign(binding, {
    /** Nobody orders before it is known. */
    looked: () => looking && withLoading(looking),
    /** The question of a buyer whose own store is not the one that has the vehicle */
    question: () => binding.own && binding.stock && binding.own.dealerCode !== binding.stock.dealerCode
      ? `车辆所在门店${binding.stock.dealerName}，与您专属门店${binding.own.dealerName}不同，是否确认下定？`
      : '',
  })
}
