import type { DealerRecord } from '@/services/api/dealers'
import type { HobbyRecord } from '@/services/api/login'
import type { DealerChangeRecord } from '@/services/api/profile'
import type { UserRecord } from '@/services/session'
import { onLoad, onShow } from '@dcloudio/uni-app'
import { reactive, ref } from 'vue'
import { onPick } from '@/composables/picks'
import { useAction, useLoad, withLoading } from '@/composables/use-action'
import { queryCustomerInfoApi } from '@/services/api/configurator'
import { updateUserApi } from '@/services/api/login'
import { getOneHobbyListsApi, queryChangeDealerRecordByUser } from '@/services/api/profile'
import { inBackground, needed, orElse } from '@/services/clients/failure'
import { toastBack } from '@/services/notices/messages'
import { user } from '@/services/session'
import { useAuthStore } from '@/services/session/auth'
import { constant } from '@/services/words/constant'

const fields = ['avatar', 'icon', 'nickName', 'mobile', 'gender', 'birthday', 'idNumber', 'city', 'province', 'dealerName', 'dealerCode', 'consultName', 'hobby', 'userIndustry', 'personalSignature', 'certifyType', 'consult', 'expireTime', 'userName', 'wechatId']

/** The user's own record, which stays on the page until it is saved whole. */
export function useProfile() {
  const { refreshUser } = useAuthStore()
  const record = ref<UserRecord>({ ...Object.fromEntries(fields.map(field => [field, ''])), isVerify: constant.isFalse })
  /** A birthday can be given once. */
  const born = ref(false)
  /** A new picture as it lies on the phone */
  const picture = ref('')
  const hobbies = ref<HobbyRecord[]>([])
  const change = ref<DealerChangeRecord>({})

  const set = (changed: UserRecord) => void Object.assign(record.value, changed)

  const page = useLoad(async () => {
    set(await needed(refreshUser()))
    born.value = Boolean(record.value.birthday)
  })
  onLoad(() => page.load())

  onShow(() => {
    inBackground(async () => change.value = await queryChangeDealerRecordByUser({ userId: user.value.id }) ?? {})
    inBackground(async () => hobbies.value = await getOneHobbyListsApi())
    if (page.state === 'ready')
      inBackground(refreshUser)
  })

  onPick<string>('isRemark', personalSignature => set({ personalSignature }))

  onPick<DealerRecord>('chooseDriveShop', async ({ dealerCode, dealerShortname, warehouseName }) => {
    // The former dealer's adviser is nobody at the new one.
    set({ dealerCode, dealerName: dealerShortname || warehouseName, consult: '', consultName: '' })
    const customer = await withLoading(orElse(queryCustomerInfoApi(), null))
    const found = customer?.customerDealerSoldByList?.find(dealer => dealer.dealerCode === dealerCode)
    if (found)
      set({ consult: found.soldBy, consultName: found.soldByName })
  })

  const hobbyNames = () => hobbies.value.map(({ hobbyName }) => hobbyName).join('、')

  function takePicture({ url, blob }: { url: string, blob: string }) {
    picture.value = blob
    set({ icon: url })
  }

  const save = useAction(async () => {
    const { icon, avatar, ...rest } = record.value
    const { idNumber, isVerify } = user.value
    // The name may have been proved while this page was open.
    const proved = idNumber ? { idNumber, isVerify } : {}
    await withLoading(updateUserApi({ ...rest, ...proved, hobby: hobbyNames(), ...picture.value ? { icon, avatar } : {} }))
    born.value = Boolean(record.value.birthday)
    inBackground(refreshUser)
    await toastBack('个人信息更新成功')
  })

  return reactive({ record, set, page, born, picture, hobbies, hobbyNames, change, takePicture, save })
}
