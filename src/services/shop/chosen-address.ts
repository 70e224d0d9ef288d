/** The address that the user has chosen for his order. The checkout reads it, and so do web pages that ask the app for it. */
import type { AddressFields } from '../api/addresses'
import { deleteAddressApi, updateAddressApi } from '../api/addresses'
import { same } from '../words/constant'

const key = 'address'
const isChosen = (id?: number) => id !== undefined && same((uni.getStorageSync(key) || {}).id, id)

const keep = (address: AddressFields) => uni.setStorageSync(key, address)

/** Pages that wait for a choice hear of it as well. */
export function chooseAddress(address: AddressFields) {
  keep(address)
  uni.$emit('address', JSON.stringify(address))
}

/** Changes an address; a parcel must not go to what it was before. */
export async function changeAddress(address: AddressFields) {
  await updateAddressApi(address)
  if (isChosen(address.id))
    keep(address)
}

export async function deleteAddress(id: number) {
  await deleteAddressApi({ id })
  if (isChosen(id))
    uni.removeStorageSync(key)
}
