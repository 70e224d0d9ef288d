/** Where a prize is sent: to an address of the shop. */
import type { AddressFields, ShopAddressRecord } from '@/services/api/addresses'
import type { BoutiqueOrderRequest, PrizeAddressRecord, UserPrizeRecord } from '@/services/api/lotteries'
import type { Code } from '@/services/records'
import { insideHost } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { askApp } from '@/platform/hosted'
import { getAddressList } from '@/services/api/addresses'
import { within } from '@/services/clients/failure'
import { user } from '@/services/session'
import { currentShopUser } from '@/services/shop/user'
import { recordIn } from '@/services/words/address'
import { same } from '@/services/words/constant'

type Address = Partial<AddressFields & PrizeAddressRecord>

/** Both kinds of address as one; nothing where there is none. */
export function addressOf(told: string | Address | undefined): PrizeAddressRecord | undefined {
  const address = typeof told === 'string' ? recordIn<Address>(told) : told
  return address && Object.keys(address).length
    ? {
        id: address.id,
        receiverName: address.receiverName ?? address.userRealName ?? '',
        receiverMobile: address.receiverMobile ?? address.userPhone ?? '',
        province: address.province ?? address.userAddressProvince ?? '',
        city: address.city ?? address.userAddressCity ?? '',
        region: address.region ?? address.userAddressRegion ?? '',
        address: address.address ?? address.userAddressDetail ?? '',
      }
    : undefined
}

type Envelope = Partial<Awaited<ReturnType<typeof getAddressList>>>

async function ask(): Promise<Envelope> {
  if (!insideHost)
    return getAddressList({ userId: (await currentShopUser())?.id })
  // Only the app is known to the shop. When the shop gives no answer, neither does the app.
  const text = await within(10_000, askApp(EVENT_KEY.WEBVIEW_OPEN_API_ADDRESS_LIST))
  return recordIn<Envelope>(text.replace(/[\r\n]+/g, ' '))
}

export const addressList = async (): Promise<ShopAddressRecord[]> => (await ask()).queryResult?.list ?? []

/** The address that was picked, as it is now; otherwise the user's default one, or his first */
export function offeredOf(list: Partial<ShopAddressRecord>[], picked?: Code): PrizeAddressRecord | undefined {
  return addressOf(list.find(({ id }) => same(id!, picked!)) ?? list.find(({ defaultAddress }) => same(defaultAddress!, 1)) ?? list[0])
}

export const isComplete = ({ province, city, region, address }: PrizeAddressRecord) => Boolean(province && city && region && address)

export function orderOf({ boutiqueId, detailId, prizeQuantity }: UserPrizeRecord, to: PrizeAddressRecord): BoutiqueOrderRequest {
  return {
    boutiqueId,
    detailId,
    prizeQuantity,
    userAddressName: to.receiverName,
    userPhone: to.receiverMobile,
    userAddressProvince: to.province,
    userAddressCity: to.city,
    userAddressRegion: to.region,
    userAddressDetail: to.address,
    userId: user.value.id,
    userOwnerPhone: user.value.mobile,
    orderSource: 'app',
  }
}
