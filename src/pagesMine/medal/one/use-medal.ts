import type { MedalRecord } from '@/services/api/medals'
import { onShow } from '@dcloudio/uni-app'
import { computed, reactive } from 'vue'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { setCollected } from '@/composables/use-reactions'
import { queryMedalDetail, toggleMedal } from '@/services/api/medals'
import { needed, quietly } from '@/services/clients/failure'
import { useAuthStore } from '@/services/login/auth'
import { ask, showToast } from '@/services/notices/messages'
import { knownUserId, user } from '@/services/session'
import { constant, isYes } from '@/services/words/constant'

const ENABLED = '97261001'
const yes = (is: boolean) => is ? constant.isTrue : constant.isFalse

/** One medal as the user has it, read anew whenever its page shows: he can collect it and, once earned, wear it. */
export function useMedal(id: () => string | undefined) {
  const auth = useAuthStore()
  /** What the user has done since it was last asked for: the answer may not know of it. */
  let done: Partial<MedalRecord> = {}
  /** Comes with each answer: whether he wears another one may have changed as well. */
  let wearer: Promise<unknown>
  const page = useLoad(async () => {
    done = {}
    wearer = quietly(auth.refreshUser, undefined)
    return { ...await needed(queryMedalDetail({ medalId: id() ?? '', userId: knownUserId() })), ...done }
  })
  onShow(() => page.load())

  /** Others show it too. */
  const tell = () => uni.$emit('refreshMedalList')

  function change(fields: Partial<MedalRecord>) {
    Object.assign(done, fields)
    Object.assign(page.data!, fields)
    tell()
  }

  function look() {
    tell()
    return page.load()
  }

  const collect = useAction(async () => {
    const collected = !isYes(page.data!.isCollect)
    await setCollected(String(constant.medal), page.data!.id, collected)
    change({ isCollect: yes(collected) })
    showToast(collected ? '已收藏' : '取消收藏')
  }, { otherwise: look })

  const wear = useAction(async () => {
    const { id, isUse, medalPic } = page.data!
    const worn = !isYes(isUse)
    if (worn)
      await wearer
    if (worn && user.value.userMedal && !await ask({ text: '已有佩戴勋章，是否替换为该勋章？', cancel: '保留', confirm: '替换' }))
      return
    await toggleMedal(id, worn)
    change({ isUse: yes(worn) })
    const fresh = await quietly(auth.refreshUser(), undefined)
    // The user's record may be behind what has just been done.
    if (!worn || !fresh)
      auth.setUserInfo({ userMedal: worn ? medalPic : '' })
  }, { otherwise: look })

  return reactive({
    medal: computed(() => page.data),
    page,
    change,
    collect,
    wear,
    wearing: wear.running,
    enabled: computed(() => String(page.data?.publishStatus) === ENABLED),
    earned: computed(() => isYes(page.data?.isEarned)),
  })
}

export type OneMedal = ReturnType<typeof useMedal>
