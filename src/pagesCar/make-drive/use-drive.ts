import type { Drive } from './drive'
import type { DealerRecord } from '@/services/api/dealers'
import { onLoad } from '@dcloudio/uni-app'
import { computed, ref, watch } from 'vue'
import { useForm } from '@/components/form-rows/use-form'
import { latest } from '@/composables/latest'
import { onPick } from '@/composables/picks'
import { useAction } from '@/composables/use-action'
import { usePulled } from '@/composables/use-pulled'
import { findOutlets, outlet } from '@/services/api/dealers'
import { getTestDriveSeriesApi } from '@/services/api/series'
import { inBackground, quietly } from '@/services/clients/failure'
import { queryDictByTypeApi } from '@/services/dictionary'
import { useAuthStore } from '@/services/login/auth'
import { open, useQuery } from '@/services/navigation'
import { scannedPoster } from '@/services/navigation/attribution'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { getCurrentCity } from '@/services/places/location'
import { isLogged, user } from '@/services/session'
import { same } from '@/services/words/constant'
import { phoneDesensitization } from '@/services/words/texts'
import { useInviteCode } from '../buying/invite-code'
import { needsAddress } from './drive'

async function storesWith(seriesCode: string) {
  const place = await getCurrentCity()
  return (await findOutlets(place, { numb: 0, size: 999 }, { city: place.cityName, seriesCode, type: outlet.sales })).rows
}

/** The form of a test drive, with what is known before anything is filled in. */
export function useDrive(chooseSeries: () => void) {
  const query = useQuery<Record<'from' | 'seriesId' | 'seriesName' | 'dealerCode' | 'dealerShortname' | 'inviteCode' | 'scene', string>>()
  const all = usePulled(getTestDriveSeriesApi, [])
  const types = ref<{ code: string, value: string }[]>([])
  const { fixed, find, holds } = useInviteCode(() => form)

  function chooseStore() {
    if (!form.values.seriesId)
      return showToast('请选择车系')
    open('/pagesCar/shop-list/index', { seriesCode: form.values.seriesId, type: outlet.sales, shopType: 'drive' })
  }

  async function findTypes() {
    types.value = await queryDictByTypeApi(1824)
    form.set({ testType: types.value[0]?.code ?? '' })
  }
  const askTypes = useAction(() => withLoading(findTypes()))

  const form = useForm<Drive>({ seriesId: '', seriesName: '', phone: '', dealerCode: '', dealerName: '', testType: '', inviteCode: '', address: '' }, drive => [
    { key: 'seriesId', label: '试驾车系', text: drive.seriesName, placeholder: '请选择车系', open: chooseSeries },
    { key: 'phone', label: '手机号码', text: phoneDesensitization(drive.phone), readonly: true },
    { key: 'dealerCode', label: '预约门店', text: drive.dealerName, placeholder: '请选择门店', open: chooseStore },
    // Without them nobody can book, so a tap asks again for what did not come.
    types.value.length
      ? { key: 'testType', label: '试驾类型', as: 'chips', options: types.value }
      : { key: 'testType', label: '试驾类型', text: '', placeholder: '请选择试驾类型', open: askTypes },
    { key: 'inviteCode', label: '邀请码', placeholder: '请输入邀请码', readonly: fixed.value },
    { key: 'address', label: '试驾地址', as: 'area', placeholder: '请输入试驾地址', hidden: !needsAddress(drive) || !drive.testType },
  ])

  /** Nothing until they are known, so that the form does not move under a finger. */
  const pictures = computed(() => {
    if (!all.value)
      return
    const { seriesId } = form.values
    const shown = seriesId ? all.value.find(series => same(series.seriesId, seriesId)) : all.value[0]
    return shown?.detailDrivePictureList ?? []
  })

  watch(() => user.value.mobile, (phone = '') => form.set({ phone }), { immediate: true })
  watch(() => form.values.testType, () => needsAddress(form.values) || form.set({ address: '' }))

  // The list from which he has chosen it has come: so may its pictures.
  watch(() => form.values.seriesId, () => all.failed.value && inBackground(all.reload))

  // Not every store has every series.
  const newestStores = latest(storesWith)
  watch(() => form.values.seriesId, seriesId => quietly(async () => {
    const { dealerCode } = form.values
    if (!seriesId || !dealerCode)
      return
    const stores = await newestStores(seriesId)
    if (stores.length && dealerCode === form.values.dealerCode && !stores.some(store => store.dealerCode === dealerCode))
      form.set({ dealerCode: '', dealerName: '' })
  }))

  onPick<DealerRecord>('chooseDriveShop', ({ dealerCode, dealerShortname, warehouseName }) => form.set({ dealerCode, dealerName: dealerShortname || warehouseName }))

  async function credit(scene: string) {
    const path = await scannedPoster(scene, '/pagesCar/make-drive/index')
    // A visitor is at the login now, which this would replace.
    if (path && isLogged())
      open(`/${path}`, {}, { replace: true })
  }

  onLoad(() => {
    const { seriesId, seriesName, dealerCode, dealerShortname, inviteCode, scene } = query
    if (dealerCode && dealerShortname)
      form.set({ dealerCode, dealerName: dealerShortname })
    // Older links were made of fields that did not exist.
    if (seriesId && seriesName && ![seriesId, seriesName].includes('undefined'))
      form.set({ seriesId, seriesName })
    if (inviteCode)
      form.set({ inviteCode })
    // Asked by a visitor, this would end his session and with it the login that a poster has opened.
    else if (isLogged())
      inBackground(find)
    if (scene)
      quietly(credit(scene))
    quietly(useAuthStore().refreshUser())
    inBackground(findTypes)
  })

  return { form, pictures, holds, from: () => query.from }
}
