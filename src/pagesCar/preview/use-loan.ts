import type { CalculatorRecord } from '../buying/financing'
import type { OrderInfo } from '../buying/order-info'
import { computed, ref, shallowRef } from 'vue'
import { useEvent } from '@/composables/use-event'
import { getCustomizedDepositAmountApi } from '@/services/api/financing'
import { inBackground, needed } from '@/services/clients/failure'
import { goBack } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { ask } from '@/services/notices/messages'
import { noLoan } from '../buying/buyer'
import { isFor, takePlan } from '../buying/financing'
import { themeOf, themes } from '../buying/themes'
import { depositOf } from './loan'

const withLoan = '10041001'

/** Whether the buyer takes a loan, and the plan that he has brought from the calculator. */
export function useLoan(order: OrderInfo) {
  const made = takePlan(order.configModel)
  // Only who pays a deposit is asked for it.
  const plan = shallowRef(themes[themeOf(order)].deposit ? made : undefined)
  const isLoan = ref(plan.value ? withLoan : noLoan)

  /** Some plans ask for more than the deposit for which this vehicle is kept. Nobody orders before that is known. */
  async function checkDeposit(chosen: CalculatorRecord) {
    const amounts = await withLoading(needed(getCustomizedDepositAmountApi({ configModel: order.configModel })))
    if (plan.value !== chosen || depositOf(chosen, amounts, order.displatArrivalTime) <= (order.largeDepositAmount ?? 0))
      return
    if (await ask({ text: '该车款配置暂无现货库存，无法进行配置修改，可以挑选其他配置', confirm: '我知道了', cancel: '' }))
      goBack()
  }

  function take(chosen: CalculatorRecord) {
    // Left for the next form too, which is not the one that has it now.
    takePlan(order.configModel)
    if (!isFor(order.configModel, chosen))
      return
    plan.value = chosen
    isLoan.value = withLoan
    inBackground(checkDeposit(chosen))
  }
  useEvent('bigOrderCalculatorData', take)

  return {
    plan,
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
