import type { Form } from '@/components/form-rows/use-form'
import type { DealerRecord } from '@/services/api/dealers'
import type { HobbyRecord } from '@/services/api/login'
import type { DealerChangeRecord } from '@/services/api/profile'
import type { UserRecord } from '@/services/session'
import { onLoad, onShow } from '@dcloudio/uni-app'
import { pick, pickBy } from 'es-toolkit'
import { reactive, ref, watch } from 'vue'
import { onPick } from '@/composables/picks'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { queryCustomerInfoApi } from '@/services/api/configurator'
import { updateUserApi } from '@/services/api/login'
import { getOneHobbyListsApi, queryChangeDealerRecordByUser } from '@/services/api/profile'
import { inBackground, needed, orElse, quietly } from '@/services/clients/failure'
import { queryDictByTypeApi } from '@/services/dictionary'
import { useAuthStore } from '@/services/login/auth'
import { withLoading } from '@/services/notices/mask'
import { toastBack } from '@/services/notices/messages'
import { user } from '@/services/session'
import { constant } from '@/services/words/constant'

const fields = ['avatar', 'icon', 'nickName', 'mobile', 'gender', 'birthday', 'idNumber', 'city', 'province', 'dealerName', 'dealerCode', 'consultName', 'hobby', 'userIndustry', 'personalSignature', 'certifyType', 'consult', 'expireTime', 'userName', 'wechatId']

export const blank: UserRecord = { ...Object.fromEntries(fields.map(field => [field, ''])), isVerify: constant.isFalse }

/** The user's own record, which stays in the page's form until it is saved whole. */
export function useProfile(form: Form<UserRecord>) {
  const { refreshUser } = useAuthStore()
  /** A birthday can be given once. */
  const born = ref(false)
  /** A new picture as it lies on the phone */
  const picture = ref('')
  /** Unknown until they have come */
  const hobbies = ref<HobbyRecord[]>()
  const change = ref<DealerChangeRecord>({})

  /** As the server has it, to tell what the user has changed here */
  let known = { ...blank }

  /** What the user has changed here stays; a birthday only until there is one. */
  function take(fresh: UserRecord) {
    const { values } = form
    form.set(pickBy(fresh, (value, field) => values[field] === known[field] || (field === 'birthday' && Boolean(value))))
    known = { ...known, ...fresh }
    born.value = Boolean(known.birthday)
  }

  const page = useLoad(async () => {
    // Without their names what is set would read as if it were not.
    const [genders, industries, fresh] = await Promise.all([queryDictByTypeApi(1006), queryDictByTypeApi(9786), needed(refreshUser())])
    take(fresh)
    return { genders, industries }
  }, { genders: [], industries: [] })
  onLoad(() => page.load())

  // A name proved or an account bound while this page is open would be undone by saving what was there before.
  watch(user, (fresh) => {
    if (page.state === 'ready')
      take(pick(fresh, Object.keys(known)))
  })

  onShow(() => {
    inBackground(async () => change.value = await queryChangeDealerRecordByUser({ userId: user.value.id }) ?? {})
    inBackground(async () => hobbies.value = await getOneHobbyListsApi())
    if (page.state === 'ready')
      quietly(refreshUser)
  })

  onPick<string>('isRemark', personalSignature => form.set({ personalSignature }))

  onPick<DealerRecord>('chooseDriveShop', async ({ dealerCode, dealerShortname, warehouseName }) => {
    // The former dealer's adviser is nobody at the new one.
    form.set({ dealerCode, dealerName: dealerShortname || warehouseName, consult: '', consultName: '' })
    const customer = await withLoading(orElse(queryCustomerInfoApi(), null))
    const found = customer?.customerDealerSoldByList?.find(dealer => dealer.dealerCode === dealerCode)
    if (found)
      form.set({ consult: found.soldBy, consultName: found.soldByName })
  })

  const hobbyNames = () => hobbies.value?.map(({ hobbyName }) => hobbyName).join('、') ?? form.values.hobby as string ?? ''

  function takePicture({ url, blob }: { url: string, blob: string }) {
    picture.value = blob
    form.set({ icon: url })
  }

  const save = useAction(async () => {
    const { icon, avatar, ...rest } = form.values
    await withLoading(updateUserApi({ ...rest, hobby: hobbyNames(), ...picture.value ? { icon, avatar } : {} }))
    born.value = Boolean(form.values.birthday)
    quietly(refreshUser)
    await toastBack('个人信息更新成功')
  }, { otherwise: refreshUser })

  return reactive({ page, born, picture, hobbies, hobbyNames, change, takePicture, save })
}
