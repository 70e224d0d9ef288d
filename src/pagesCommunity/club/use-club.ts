import type { ClubDetailRecord } from '@/services/api/clubs'
import { onShow } from '@dcloudio/uni-app'
import { computed, ref } from 'vue'
import { latest } from '@/composables/latest'
import { useLoad } from '@/composables/use-load'
import { onUserChange } from '@/composables/user-change'
import { clubDetailApi, queryPermissionNameApi } from '@/services/api/clubs'
import { needed, orElse } from '@/services/clients/failure'
import { isLogged, user } from '@/services/session'
import { isYes } from '@/services/words/constant'

/** The lists of the app tell which clubs are the user's. */
export const tellClubs = () => uni.$emit('clubChange')

/** A club and what its reader may do there. A right that is not known is none; other pages change both, so they are asked for on every show. */
export function useClub(id: () => string) {
  const club = ref<ClubDetailRecord>()
  const permissions = ref<string[]>([])

  async function allowed() {
    if (!isLogged())
      return []
    const [codes] = await orElse(queryPermissionNameApi({ userId: user.value.id, clubId: id() }), [])
    return codes?.split(',') ?? []
  }

  const ask = latest(() => Promise.all([needed(clubDetailApi({ clubId: id() })), allowed()]))
  const page = useLoad(async () => {
    [club.value, permissions.value] = await ask()
  })

  onShow(() => page.load())
  onUserChange(() => {
    permissions.value = []
    if (club.value)
      club.value = { ...club.value, isJoin: false, is_leader: undefined }
    page.load()
  })

  return {
    club,
    page,
    rights: computed(() => ({
      member: String(club.value?.isJoin) === 'true',
      lead: isYes(club.value?.is_leader),
      vote: permissions.value.includes('97781002'),
      remove: permissions.value.includes('97781003'),
      review: permissions.value.includes('97781004'),
    })),
  }
}
