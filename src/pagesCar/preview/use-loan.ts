import type { CalculatorRecord } from '../buying/financing'
import type { OrderInfo } from '../buying/order-info'
import { computed, ref, shallowRef } from 'vue'
import { useEvent } from '@/composables/use-event'
import { getCustomizedDepositAmountApi } from '@/services/api/financing'
import { inBackground, quietly } from '@/services/clients/failure'
import { goBack } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { say } from '@/services/notices/messages'
import { YES_1004 } from '@/services/words/constant'
import { noLoan } from '../buying/buyer'
import { isFor, takePlan } from '../buying/financing'
import { themeOf, themes } from '../buying/themes'
import { depositOf } from './loan'

const withLoan = String(YES_1004)

/** Whether the buyer takes a loan, and the plan that he has brought from the calculator. */
export function useLoan(order: OrderInfo) {
  const made = takePlan(order.configModel)
  // Only who pays a deposit is asked for it.
  const plan = shallowRef(themes[themeOf(order)].deposit ? made : undefined)
  const isLoan = ref(plan.value ? withLoan : noLoan)

  /** Some plans ask for more than the deposit for which this vehicle is kept. Nobody orders before that is known, but a call that fails holds nobody up. */
  async function fits(): Promise<boolean> {
    const chosen = plan.value
    const amounts = chosen && await withLoading(quietly(getCustomizedDepositAmountApi({ configModel: order.configModel }), undefined))
    if (!amounts || plan.value !== chosen || depositOf(chosen, amounts, order.displatArrivalTime) <= (order.largeDepositAmount ?? 0))
      return true
    await say('该车款配置暂无现货库存，无法进行配置修改，可以挑选其他配置', { confirm: '我知道了' })
    goBack()
    return false
  }
  inBackground(fits)

  function take(chosen: CalculatorRecord) {
    // Left for the next form too, which is not the one that has it now.
    takePlan(order.configModel)
    if (!isFor(order.configModel, chosen))
      return
    plan.value = chosen
    isLoan.value = withLoan
    inBackground(fits)
  }
  useEvent('bigOrderCalculatorData', take)

  return {
    plan,
    fits,
    isLoan,
    wanted: computed(() => isLoan.value === withLoan),
    /** The answers stand in the dictionary's order, with yes first. */
    answer(index: number) {
      isLoan.value = index ? noLoan : withLoan
      if (index)
        plan.value = undefined
    },
  }
}
