import type { Configuration } from '../buying/order-info'
import type { ConfigColorRecord, ConfigModelRecord, ConfigOptionRecord, ConfigTrimRecord } from '@/services/api/configurator'
import { computed, ref, shallowRef, watch } from 'vue'
import { useLoad } from '@/composables/use-load'
import { getColorByModelApi, getConfigOptionalApi, getTrimByModelApi } from '@/services/api/configurator'
import { Failure, neededRows, noAnswer } from '@/services/clients/failure'
import { same } from '@/services/words/constant'
import { INCLUDED } from '../buying/order-info'
import { themeOf, themes } from '../buying/themes'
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

  // Every model has a colour and a trim; options it need not have.
  const colors = useLoad((configModelCode: string) => neededRows(getColorByModelApi({ configModelCode })), [])
  const trims = useLoad((configModelCode: string) => neededRows(getTrimByModelApi({ configModelCode })), [])
  const options = useLoad(async (configModelCode: string): Promise<OptionChoice[]> =>
    (await getConfigOptionalApi({ configModelCode })).map(option => ({ ...option, checked: option.confugType === INCLUDED })), [])
  const offers = [colors, trims, options]

  // With the model they go at once, and those of the next one bring their own.
  watch(() => colors.data, rows => color.value = rows.find(row => row.configColorCode === preset.colorCode) ?? rows[0], { flush: 'sync' })
  watch(() => trims.data, rows => trim.value = rows.find(row => row.configTrimCode === preset.trimCode) ?? rows[0], { flush: 'sync' })

  let asking: Promise<unknown> | undefined
  /** Waits for what the model may be had with. What has failed is asked for again. */
  const mend = () => asking = Promise.all([asking, ...offers.filter(({ state }) => state === 'failed').map(offer => offer.again())])

  const theme = computed(() => themeOf(model.value ?? {}))
  const selling = computed(() => themes[theme.value])
  const optional = computed(() => options.data.filter(({ checked }) => checked))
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
      toggled.value = ''
      asking = Promise.all(offers.map(offer => offer.begin(chosen.configModelCode)))
    }
    await mend()
  }

  function toggle(option: OptionChoice) {
    option.checked = !option.checked
    toggled.value = option.optionCode
    toggles.value++
  }

  /** Waits until nothing can change the vehicle any more but its buyer. */
  async function settled() {
    await mend()
    if (options.state === 'failed')
      throw new Failure(noAnswer)
    await stock.settled()
  }

  /** Once all is chosen */
  const configuration = (): Configuration => ({ model: model.value!, color: color.value!, trim: trim.value!, optional: optional.value, match: stock.match.value })

  return { model, color, trim, colors, trims, options, theme, selling, wish, match: stock.match, chooseModel, toggle, findPlace: find, mend, settled, configuration }
}
