import type { Configuration } from '../buying/order-info'
import type { ConfigColorRecord, ConfigModelRecord, ConfigOptionRecord, ConfigTrimRecord } from '@/services/api/configurator'
import { computed, ref, shallowRef } from 'vue'
import { getColorByMoldeApi, getConfigOptionalApi, getTrimByMoldeApi } from '@/services/api/configurator'
import { Failure, noAnswer } from '@/services/clients/failure'
import { same } from '@/services/words/constant'
import { INCLUDED } from '../buying/order-info'
import { themeOf, themes } from '../buying/themes'
import { useOffer } from '../buying/use-offer'
import { useBuyerPlace } from './use-buyer-place'
import { useStock } from './use-stock'

export type OptionChoice = ConfigOptionRecord & { checked: boolean }

/** The vehicle as far as it is configured, and what it may still be had with. */
export function useConfiguration(preset: { colorCode?: string, trimCode?: string }) {
  const model = shallowRef<ConfigModelRecord>()
  const color = shallowRef<ConfigColorRecord>()
  const trim = shallowRef<ConfigTrimRecord>()
  /** The option that was tapped last, be it in or out: the searches ask for it. */
  const toggled = ref('')
  const toggles = ref(0)

  const colors = useOffer(
    configModelCode => getColorByMoldeApi({ configModelCode }),
    rows => color.value = rows.find(row => row.configColorCode === preset.colorCode) ?? rows[0],
  )
  const trims = useOffer(
    configModelCode => getTrimByMoldeApi({ configModelCode }),
    rows => trim.value = rows.find(row => row.configTrimCode === preset.trimCode) ?? rows[0],
  )
  const options = useOffer<OptionChoice>(async configModelCode =>
    (await getConfigOptionalApi({ configModelCode })).map(option => ({ ...option, checked: option.confugType === INCLUDED })))
  const offers = [colors, trims, options]

  const theme = computed(() => themeOf(model.value ?? {}))
  const selling = computed(() => themes[theme.value])
  const optional = computed(() => options.rows.filter(({ checked }) => checked))
  const { place, find } = useBuyerPlace()

  /** What the back end looks for, in the stock and beside it */
  const wish = computed(() => model.value && color.value && trim.value && {
    groupId: model.value.configModelCode,
    cloCode: color.value.configColorCode,
    tmoCode: trim.value.configTrimCode,
    opoCode: toggled.value,
    newConfigId: model.value.id,
    province: place.value?.provinceCode ?? '',
    city: place.value?.cityCode ?? '',
  })
  const stock = useStock(() => selling.value.deposit ? wish.value : undefined, () => toggles.value)

  async function chooseModel(chosen: ConfigModelRecord) {
    const other = !same(chosen.id, model.value?.id as string)
    model.value = chosen
    if (other) {
      color.value = trim.value = undefined
      toggled.value = ''
      offers.forEach(offer => offer.load(chosen.configModelCode))
    }
    await options.mend()
  }

  function toggle(option: OptionChoice) {
    option.checked = !option.checked
    toggled.value = option.optionCode
    toggles.value++
  }

  /** Waits until nothing can change the vehicle any more but its buyer. */
  async function settled() {
    await Promise.all(offers.map(offer => offer.mend()))
    if (options.state === 'failed')
      throw new Failure(noAnswer)
    await stock.settled()
  }

  /** Once all is chosen */
  const configuration = (): Configuration => ({ model: model.value!, color: color.value!, trim: trim.value!, optional: optional.value, match: stock.match.value })

  return { model, color, trim, colors, trims, options, theme, selling, wish, match: stock.match, chooseModel, toggle, findPlace: find, mend: () => offers.forEach(offer => offer.mend()), settled, configuration }
}
