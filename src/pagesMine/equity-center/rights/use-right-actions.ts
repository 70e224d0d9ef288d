/*
 * Gives each action that a right can offer its function, keyed by the action's own label. They
 * work on the refs that useRight fills, so detail has to be loaded before an action that reads it
 * is run. Claiming sends requests and hands page.load over as its renewal, while the others open a
 * page or go to a partner.
 */
import type { Action } from './rights'
import type { useRight } from './use-right'
import type { RightsCodeItem } from '@/services/api/rights'
import { useAction } from '@/composables/use-action'
import { getCardCode } from '@/services/api/rights'
import { allDone } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { isYes } from '@/services/words/constant'
import { openPartner } from './partner'
import { codeOf, firstUsable } from './rights'

/** What the user can do with the right that is shown. */
export function useRightActions({ vin, detail, codes, page }: ReturnType<typeof useRight>) {
  // Only units without a verifyCode are asked for: of three units of which one has its code, two
  // requests go out, and allDone joins them under a single loading mask.
  const claim = useAction(() => {
    const units = codes.value.filter(({ verifyCode }) => !verifyCode)
    return withLoading(allDone(units.map(({ productId, userRightsProductDetailId }) => getCardCode({ productId, userRightsProductDetailId }))))
  }, { renew: () => page.load() })

  const toPartner = useAction((item: RightsCodeItem) => detail.value?.externalUrl ? openPartner(detail.value.externalUrl, detail.value, item.verifyCode ?? '') : undefined)
  const toPartnerBooking = useAction(() => openPartner(detail.value!.reserveInfoUrl!, detail.value!))

  // An externalUrl goes before isRepair. With one, the partner opens for the first usable unit,
  // and nothing opens when there is no such unit.
  function book() {
    const { externalUrl, isRepair, productId, productName } = detail.value!
    const unit = firstUsable(codes.value)
    if (externalUrl)
      return unit && toPartner(unit)
    if (isYes(isRepair))
      open('/pagesCar/maintenance/dealers', { vin: vin.value })
    else
      open('/pagesMine/equity-center/noMaintenanceOrder', { vin: vin.value, productId, equName: productName })
  }

  const showCode = (verifyCode: string, productName: string) => open('/pagesMine/equity-center/writeQrcode', { verifyCode, productName })

  // Typed by Action, so that a new action without an entry here fails to compile.
  const run: Record<Action, () => unknown> = {
    领取: claim,
    去使用: () => showCode(codeOf(detail.value!, codes.value), detail.value!.productName),
    去预约: book,
    预约详情: toPartnerBooking,
    使用明细: () => open('/pagesMine/equity-center/userDetail', { vin: vin.value, productId: detail.value!.productId, userRightsDetailId: detail.value!.userRightsDetailId }),
  }

  return { run, claiming: claim.running, toPartner, showCode }
}
