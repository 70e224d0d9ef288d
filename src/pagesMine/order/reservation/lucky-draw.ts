/*
 * Opens the page of the lucky draw for a maintained vehicle's order. It first asks the dictionary
 * whether the draw type is listed, then has the identifying fields encrypted, and finally puts
 * both the fields and the result into the address.
 */
import type { DrawRecord, ReservationRecord } from '@/services/api/reservations'
import { config } from '@/services/config'
import { queryDictByTypeApi } from '@/services/dictionary'
import { encryptData } from '@/services/encryption'
import { open } from '@/services/navigation'
import { user } from '@/services/session'
import { withQuery } from '@/services/words/address'
import { same } from '@/services/words/constant'

/** Draws for whoever has had his vehicle maintained */
export const drawType = 97871001
const rangeTypes = { group: '97891001', other: '97891002' }
const GROUP = 90081001

/** The draw's page stands on the older site, and believes what `sign` confirms. */
export async function openDraw({ dcsCode: dealerCode, roNo: businessNo, groupType, drawId }: ReservationRecord, draw: DrawRecord) {
  const kinds = await queryDictByTypeApi(9787)
  // When the type is not listed, nothing opens and nobody is told.
  if (!kinds.some(({ code }) => same(code, drawType)))
    return
  const { oneId } = user.value
  const rangeType = same(groupType, GROUP) ? rangeTypes.group : rangeTypes.other
  // The address below repeats these five values in plain form, so both must be built from the same
  // variables.
  const sign = await encryptData({ businessNo, dealerCode, drawType, oneId, rangeType })
  const url = withQuery(`${config.wapPath}/pages/prize-draw/prize-draw`, { dealerCode, drawId: drawId || draw.drawId, oneId, sign, businessNo, drawType, rangeType, ruleImage: draw.drawPic })
  open('/pages/webview/webview-person', { title: '幸运大抽奖', url })
}
