/*
 * Works out whose homepage is shown and supplies that person's record. The reader's own comes from
 * the session, another's is loaded by id. Both reach the page as person, and refresh picks the
 * matching source.
 */
import type { UserRecord } from '@/services/session'
import { onLoad, onShow } from '@dcloudio/uni-app'
import { computed, reactive } from 'vue'
import { useLoad } from '@/composables/use-load'
import { onUserChange } from '@/composables/user-change'
import { quietly } from '@/services/clients/failure'
import { useAuthStore } from '@/services/login/auth'
import { appUserDetailApi } from '@/services/login/user-record'
import { useQuery } from '@/services/navigation'
import { dispatcher } from '@/services/navigation/dispatcher'
import { isLogged, user } from '@/services/session'
import { same } from '@/services/words/constant'
import { useClicks } from './clicks'

export type Homepage = ReturnType<typeof useHomepage>

/** Whose homepage this is. Without a name it is the reader's own. */
export function useHomepage() {
  const query = useQuery<{ userId: string, from: string, focusType: string }>()
  const { refreshUser } = useAuthStore()

  const logged = computed(isLogged)
  const userId = computed(() => query.userId || (logged.value ? String(user.value.id) : ''))
  // Also true when the query names the reader's own id, not just when it names nobody.
  const own = computed(() => logged.value && same(userId.value, user.value.id))

  // Starts as an empty record, so person can be read before the answer has come.
  const page = useLoad(() => appUserDetailApi(userId.value), {})
  /** The own record is known already, and follows whatever changes it. */
  const person = computed((): UserRecord => own.value ? user.value : page.data)
  const refresh = () => own.value ? refreshUser() : page.load()

  // Without a name and a login there is nobody to show, so the dispatcher takes over.
  onLoad(() => {
    if (!userId.value)
      dispatcher('个人主页', '/pagesMine/homepage/index')
    else if (!own.value)
      page.load()
  })
  // Another's page is not asked for again on showing; only the own record is.
  onShow(() => own.value && quietly(refresh))
  onUserChange(() => userId.value && quietly(refresh))

  // reactive unwraps the refs, so they are read without .value; destructuring the result would cut
  // them off from later changes.
  return reactive({ query, logged, userId, own, person, page, refresh, clicks: useClicks(() => query.from, () => person.value) })
}
