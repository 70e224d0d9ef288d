/*
 * Builds the rows of the used-car form and turns its values into the request. Series, model and
 * colour hang together: `useModelChoice` works on the form's values and gives three lists, the
 * rows offer those lists, and OTHER brings in text fields for what they lack. Mobile and mileage
 * are tested when the user leaves them, through `strict` and the shared `emptied`. `apply` passes
 * values and list names to `applyOf` and checks nothing itself.
 */
import type { ModelCalls } from '../market/model-choice'
import type { Offer } from './apply'
import type { FormOption, FormRow } from '@/components/form-rows/use-form'
import { pull } from 'es-toolkit'
import { computed, reactive } from 'vue'
import { useForm } from '@/components/form-rows/use-form'
import { useAction } from '@/composables/use-action'
import { usePulled } from '@/composables/use-pulled'
import { queryDictByTypeApi } from '@/services/dictionary'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { getLabelByCode } from '@/services/words/texts'
import { usedCars } from '../market/kinds'
import { useModelChoice } from '../market/model-choice'
import { applyOf, isMileage, isOther, isOwnersMobile, nothing, OTHER } from './apply'

type Row = FormRow<Offer>
/**
 * `key` names the field for the chosen code, `written` the one for the owner's words, and `again`
 * loads the list once more.
 */
type Choice = Required<Pick<Row, 'key' | 'label'>> & { options: FormOption[], again: () => unknown, written: Row['key'], alone: boolean }

/** What the lists lack can be chosen too, and is then written down; nothing hangs on it. */
const calls: ModelCalls = {
  series: async () => [...await usedCars.models.series(), { id: OTHER, newConfigName: '其它' }],
  // Below OTHER there is nothing to ask the server for, and not even a second OTHER is offered,
  // since the rows then show the text field alone.
  models: async series => isOther(series.seriesId) ? [] : [...await usedCars.models.models(series), { modelId: OTHER, modelName: '其它' }],
  colours: async model => isOther(model.modelId) ? [] : [...await usedCars.models.colours(model), { colorCode: String(OTHER), colorName: '其它' }],
}

/** A choice from a list, with a field for what is not in it; `alone`, that field is all there is. */
function choiceRows(offer: Offer, { key, label, options, again, written, alone }: Choice): Row[] {
  const message = `${label}为空！`
  const field = { key: written, label: alone ? label : `其它${label}`, placeholder: `请输入其它${label}`, message }
  // `open` is set just while the list is empty, so a tap then loads it again instead of offering
  // nothing.
  const choice = { key, label, message, options, open: options.length ? undefined : again }
  // With series 101 and model -99 the model has its list and a text field; with series -99 it has
  // the text field alone; with model 1011 it has the list alone.
  return alone ? [field] : isOther(offer[key] as string) ? [choice, field] : [choice]
}

/** The form in which an owner describes his vehicle. */
export function useApply(chooseMonth: () => void, chooseCity: () => void) {
  // While these options are missing, a tap on their row loads them again.
  const plans = usePulled<FormOption[]>(() => queryDictByTypeApi(1004), [])
  /** These were emptied since they broke their rule, which is told first until they are left anew. */
  const emptied = reactive<('mobile' | 'mileage')[]>([])

  // The rows read `series`, `models`, `colours` and `again`, which are declared further down
  // because they need `form.values`. Running this function before they are set would throw, so
  // nothing above them may ask for the rows.
  const form = useForm(nothing, (offer) => {
    const bySeries = isOther(offer.seriesId)
    // The same rule stands in `applyOf` and both have to agree, or the owner would fill in a field
    // whose text is then not sent.
    const byModel = bySeries || isOther(offer.modelId)
    return [
      { key: 'name', label: '姓名', message: '姓名为空！' },
      { key: 'mobile', keyboard: 'tel', maxlength: 11, ...strict('mobile', '联系方式', isOwnersMobile, '请输入正确的手机号') },
      { key: 'brand', label: '品牌', readonly: true },
      ...choiceRows(offer, { key: 'seriesId', label: '车系', options: series.value, again: again.series, written: 'series', alone: false }),
      ...choiceRows(offer, { key: 'modelId', label: '车款', options: models.value, again: again.models, written: 'groupName', alone: bySeries }),
      ...choiceRows(offer, { key: 'color', label: '颜色', options: colours.value, again: again.colours, written: 'colorName', alone: byModel }),
      { key: 'licenseDate', label: '首次上牌日期', message: '首次上牌日期为空！', open: chooseMonth },
      { key: 'licenseNo', label: '车牌号', as: 'plate', message: '车牌号为空！' },
      { key: 'vin', label: '车架号' },
      { key: 'mileage', keyboard: 'digit', ...strict('mileage', '行驶里程（万公里）', isMileage, '小数点后只能有一位小数') },
      { key: 'city', label: '车辆所在地', message: '车辆所在地为空！', text: [offer.province, offer.city].filter(Boolean).join(' - '), open: chooseCity },
      { key: 'planToNewVehicle', label: '是否计划换置新车', options: plans.value ?? [], open: plans.value?.length ? undefined : plans.reload },
      { key: 'vehicleConditionDescription', label: '车况描述', as: 'area', maxlength: 150, placeholder: '请描述您的车况，如是否水泡，是否事故，是否维修，是否改装', message: '车况描述为空！' },
      { key: 'msrp', label: '购买时指导价格' },
      { key: 'invoicePrice', label: '购买时发票价格' },
    ]
  }, { order: emptied })

  /** What breaks its rule is emptied as soon as the user leaves the field. */
  function strict(key: 'mobile' | 'mileage', label: string, isGood: (text: string) => boolean, word: string) {
    return {
      label,
      message: emptied.includes(key) ? word : `${label}为空！`,
      // Gives `false` for good text and the message to show for bad text.
      check: (text: string) => !isGood(text) && word,
      left() {
        // The old mark goes first, whatever comes next: a field that is now good or left blank
        // gets its ordinary message back. `pull` changes the reactive array in place.
        pull(emptied, [key])
        if (!form.values[key] || isGood(form.values[key]))
          return
        // Once emptied, the field would merely be called empty. The mark keeps the real reason:
        // after 14200138000 the message is still 请输入正确的手机号.
        form.set({ [key]: '' })
        emptied.push(key)
        showToast(word)
      },
    }
  }

  // Has to come after `useForm`, as the lists work on the form's own values.
  const lists = useModelChoice(form.values, calls)
  const series = computed(() => lists.series.value.map(({ id: code, newConfigName: value }) => ({ code, value })))
  const models = computed(() => lists.models.value.map(({ modelId: code, modelName: value }) => ({ code, value })))
  const colours = computed(() => lists.colours.value.map(({ colorCode: code, colorName: value }) => ({ code, value })))

  const load = (call: () => Promise<unknown>) => useAction(() => withLoading(call()))
  const [loadModels, loadColours] = [load(lists.again.models), load(lists.again.colours)]
  const again = {
    series: load(lists.again.series),
    // An empty code means that no series is chosen yet, so the user is told to pick one and no
    // request is made. The colours ask for a model in the same way.
    models: () => form.values.seriesId === '' ? showToast('请先选择车系') : loadModels(),
    colours: () => form.values.modelId === '' ? showToast('请先选择车款') : loadColours(),
  }

  return {
    form,
    // The names are looked up in the lists now on show. Where OTHER is chosen, `applyOf` passes
    // over the name and takes what was written.
    apply: () => applyOf(form.values, {
      series: getLabelByCode(form.values.seriesId, series.value),
      groupName: getLabelByCode(form.values.modelId, models.value),
      colorName: getLabelByCode(form.values.color, colours.value),
    }),
  }
}
