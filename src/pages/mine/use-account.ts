import type { Counters } from '@/services/api/mine'
import { computed, reactive, shallowRef, watch } from 'vue'
import { queryAdventureLevelByUser, shownLevel } from '@/services/api/levels'
import { getMyMessageCountApi } from '@/services/api/messages'
import { hasNewLimitMission, myCountApiV2 } from '@/services/api/mine'
import { inBackground, needed } from '@/services/clients/failure'
import { isLogged, user } from '@/services/session'
import { useAuthStore } from '@/services/session/auth'

export interface Account extends Counters {
  unread: number
  levelCode: string
  newMission: boolean
}

const nothing = (): Account => reactive({ myPubCount: 0, myCollect: 0, myFocus: 0, myFans: 0, myCanUsePoint: 0, unread: 0, levelCode: '', newMission: false })

/**
 * What the tab tells its user about himself. With every login and log-out it begins anew:
 * a late answer still reaches the record it was asked for, which nobody sees any more.
 */
export function useAccount() {
  const id = computed(() => isLogged() ? String(user.value.id) : '')
  const account = shallowRef(nothing())

  function refresh() {
    const mine = account.value
    if (!id.value)
      return
    inBackground(async () => Object.assign(mine, await myCountApiV2()))
    inBackground(async () => mine.unread = await getMyMessageCountApi({ userId: id.value, clientType: 'app' }) ?? 0)
    inBackground(async () => mine.levelCode = shownLevel(await needed(queryAdventureLevelByUser())))
    inBackground(async () => mine.newMission = await hasNewLimitMission() ?? false)
    inBackground(useAuthStore().refreshUser)
  }

  watch(id, () => {
    account.value = nothing()
    refresh()
  })

  return { account, refresh }
}
