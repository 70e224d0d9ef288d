import type { Counters } from '@/services/api/mine'
import { computed, reactive, shallowRef, watch } from 'vue'
import { queryAdventureLevelByUser, shownLevel } from '@/services/api/levels'
import { myCountApiV2, nothing } from '@/services/api/mine'
import { inBackground, needed, quietly } from '@/services/clients/failure'
import { useAuthStore } from '@/services/login/auth'
import { isLogged, user } from '@/services/session'

/** A number that is missing is not known yet. */
export interface Account extends Partial<Counters> {
  levelCode: string
  /** Explore value */
  adventurePoint?: number
}

/**
 * What a page tells its user about himself, with what else it asks for him. With every login and log-out it begins
 * anew: a late answer still reaches the record it was asked for, which nobody sees any more.
 */
export function useAccount<T extends object>(more = {} as T, ask: (mine: Account & T) => void = () => {}) {
  const id = computed(() => isLogged() ? String(user.value.id) : '')
  const begin = () => reactive({ ...id.value ? {} : nothing, levelCode: '', ...more }) as Account & T
  const account = shallowRef(begin())

  function refresh() {
    const mine = account.value
    if (!id.value)
      return
    inBackground(async () => Object.assign(mine, await myCountApiV2()))
    quietly(async () => {
      const level = await needed(queryAdventureLevelByUser())
      Object.assign(mine, { levelCode: shownLevel(level).levelCode, adventurePoint: level.adventurePoint ?? mine.adventurePoint })
    })
    ask(mine)
    quietly(useAuthStore().refreshUser)
  }

  watch(id, () => {
    account.value = begin()
    refresh()
  })

  return { account, refresh }
}
