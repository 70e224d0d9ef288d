import type { SecondHandApply } from '@/services/api/vehicle-deals'
import type { Code } from '@/services/records'
import { same } from '@/services/words/constant'

/** A vehicle that its owner offers, as his form holds it. What the lists lack stands beside the choice, in his own words. */
export interface Offer extends Omit<SecondHandApply, 'modelYear'> {
  seriesId: Code
  modelId: Code
  color: Code
}

export const nothing: Offer = {
  name: '',
  mobile: '',
  brand: 'QURO',
  seriesId: '',
  series: '',
  modelId: '',
  groupName: '',
  color: '',
  colorName: '',
  licenseDate: '',
  licenseNo: '',
  vin: '',
  mileage: '',
  province: '',
  city: '',
  planToNewVehicle: null,
  vehicleConditionDescription: '',
  msrp: null,
  invoicePrice: null,
}

/** The last entry of each list, for what it lacks */
export const OTHER = -99
export const isOther = (code: Code) => same(code, OTHER)

/** Numbers that are given to people; those of machines and data cards are not. */
export const isOwnersMobile = (text: string) => /^1(?:3\d|4[014-9]|5[0-35-9]|6[25-7]|7[0-8]|8\d|9[0-35-9])\d{8}$/.test(text)
export const isMileage = (text: string) => /^\d+(?:\.\d)?$/.test(text)

/** How the vehicle is described: what has been chosen from a list, by its name there, or what has been written. */
export interface Named { series?: string, groupName?: string, colorName?: string }

export function applyOf({ seriesId, modelId, color, ...offer }: Offer, chosen: Named): SecondHandApply {
  const bySeries = isOther(seriesId)
  const byModel = bySeries || isOther(modelId)
  const name = (field: keyof Named, written: boolean) => written ? offer[field] : chosen[field] ?? ''
  return {
    ...offer,
    series: name('series', bySeries),
    groupName: name('groupName', byModel),
    colorName: name('colorName', byModel || isOther(color)),
    modelYear: '',
    licenseDate: `${offer.licenseDate}-01`,
    msrp: offer.msrp || null,
    invoicePrice: offer.invoicePrice || null,
  }
}
