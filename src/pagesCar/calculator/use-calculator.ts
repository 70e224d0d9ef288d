/*
 * Loads the models of a series and the offers for one of them, and derives the plan from the
 * places wanted in those offers. Choosing a model starts a new load of offers; once they are
 * ready, the watcher sets the starting places. From there `found`, `plan` and `names` are
 * computed, so a choice only has to replace `wanted`. Each new start or choice of a place is
 * tracked after `wanted` is set, because the event reads the plan.
 */
import type { Choice } from '../buying/financing'
import type { ConfigModelRecord } from '@/services/api/configurator'
import type { DictEntry } from '@/services/dictionary'
import type { Code } from '@/services/records'
import { onLoad } from '@dcloudio/uni-app'
import { computed, ref, shallowRef, watch } from 'vue'
import { useLoad } from '@/composables/use-load'
import { useTrack } from '@/composables/use-track'
import { getModelListApi } from '@/services/api/configurator'
import { getFinancialSchemeDictNew } from '@/services/api/financing'
import { queryDictByTypeApi } from '@/services/dictionary'
import { getCurrentCity } from '@/services/places/location'
import { same } from '@/services/words/constant'
import { getLabelByCode } from '@/services/words/texts'
import { choose, first, lastPlan, planOf, walk } from '../buying/financing'

interface Query { id?: string, configModelCode?: string, companyCode?: string }

/** The offers for a model, and the plan that is chosen among them. */
export function useCalculator(query: Query) {
  const models = shallowRef<ConfigModelRecord[]>([])
  const modelIndex = ref(0)
  const model = computed<ConfigModelRecord | undefined>(() => models.value[modelIndex.value])
  const terms = shallowRef<DictEntry[]>([])
  // What was asked for, which the offers may lack; `found` holds the places that exist. It is
  // replaced and never changed in place, since its first value is the shared `first`.
  const wanted = ref(first)
  const { trackViewBeginEvent } = useTrack('金融计算器浏览')

  const offer = useLoad(async (configId: Code) => {
    const { cityCode = '' } = await getCurrentCity()
    return getFinancialSchemeDictNew({ cityCode, configId })
  }, [])
  watch(() => offer.data, (tree) => {
    if (offer.state !== 'ready')
      return
    // Without a company in the query nothing matches, not even an offer that has no code itself.
    // The -1 then becomes 0 below, the first institution.
    const company = tree.findIndex(({ companyCode }) => query.companyCode && companyCode === query.companyCode)
    // The last plan for this model goes first, provided it is from the institution that the query
    // names, if it names one. It holds positions and not codes, so `walk` resets those that the
    // new tree lacks.
    wanted.value = lastPlan(model.value?.configModelCode, query.companyCode) ?? { ...first, companyIndex: Math.max(company, 0) }
    track()
  })

  const termName = (code: string) => getLabelByCode(code, terms.value)
  const found = computed(() => walk(offer.data, wanted.value))
  const plan = computed(() => planOf(found.value, termName))

  function track() {
    const { productName, downPaymentRatio, deadlineName } = plan.value
    trackViewBeginEvent('financial_calculators_view_begin', {
      column_level_1: 'Quro',
      column_level_2: '宣传板块',
      financialProduct_var: productName,
      carSeries_var: model.value?.newConfigName,
      downPaymentRatio_var: `${downPaymentRatio}%`,
      periodsNumber_var: deadlineName,
      isCar: true,
    })
  }

  function chooseModel(index: number) {
    modelIndex.value = index
    // The wanted places stay as they are until the new offers are ready. With an empty list there
    // is no model, and no offers are requested.
    return model.value && offer.begin(model.value.id)
  }

  const page = useLoad(async () => {
    // Both lists are in place before the offers are requested, so the terms can be named when the
    // first plan is tracked.
    [models.value, terms.value] = await Promise.all([getModelListApi({ seriesId: query.id ?? '' }), queryDictByTypeApi(1745)])
    chooseModel(Math.max(models.value.findIndex(({ configModelCode }) => same(configModelCode, query.configModelCode)), 0))
  })
  onLoad(page.load)

  /** The names of what there is to choose from, in each place */
  const names = computed<Record<Choice | 'modelIndex', string[]>>(() => {
    const { companyIndex, schemeIndex, goodIndex, downPaymentIndex, deadlineIndex } = found.value.offers
    return {
      modelIndex: models.value.map(({ newConfigName }) => newConfigName),
      companyIndex: companyIndex.map(({ companyName = '' }) => companyName),
      schemeIndex: schemeIndex.map(({ schemeName = '' }) => schemeName),
      goodIndex: goodIndex.map(({ productName = '' }) => productName),
      downPaymentIndex: downPaymentIndex.map(({ downPayments }) => `${downPayments}%`),
      deadlineIndex: deadlineIndex.map(({ installmentsNumber = '' }) => termName(String(installmentsNumber)) ?? ''),
    }
  })

  return {
    page,
    offer,
    model,
    found,
    plan,
    names,
    places: computed(() => ({ ...found.value.places, modelIndex: modelIndex.value })),
    choose(choice: Choice | 'modelIndex', index: number) {
      if (choice === 'modelIndex')
        return chooseModel(index)
      // Starts from the places found, so an index that the offers lacked is not carried on. The
      // call reaches the imported `choose`, not this method.
      wanted.value = choose(found.value.places, choice, index)
      track()
    },
  }
}
