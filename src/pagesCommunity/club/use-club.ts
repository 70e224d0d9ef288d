import type { ClubApplicationRecord } from '@/services/api/clubs'
import { onShow } from '@dcloudio/uni-app'
import { computed } from 'vue'
import { useEvent } from '@/composables/use-event'
import { useLoad } from '@/composables/use-load'
import { onUserChange } from '@/composables/user-change'
import { clubDetailApi, queryPermissionNameApi } from '@/services/api/clubs'
import { needed, orElse } from '@/services/clients/failure'
import { isLogged, user } from '@/services/session'
import { isYes, same } from '@/services/words/constant'

/** The lists of the app tell which clubs are the user's. */
export const tellClubs = () => uni.$emit('clubChange')

const inside = 'clubInside'
/** The user has changed something in a club, and may have gone back before the answer came. */
export const tellClub = () => uni.$emit(inside)
/** What shows of a club is asked for with each show, and once such an answer has come. */
export function onClub(ask: () => unknown) {
  onShow(ask)
  useEvent(inside, ask)
}

/** Whether nobody has decided about an application */
export const waits = ({ menber_status: status = '' }: ClubApplicationRecord) => same(status, 97131003)

/** A club and what its reader may do there. A right that is not known is none; other pages change both, so they are asked for on every show. */
export function useClub(id: () => string) {
  async function allowed() {
    if (!isLogged())
      return []
    const [codes] = await orElse(queryPermissionNameApi({ userId: user.value.id, clubId: id() }), [])
    return codes?.split(',') ?? []
  }

  const page = useLoad(async () => {
    const [club, permissions] = await Promise.all([needed(clubDetailApi({ clubId: id() })), allowed()])
    return { ...club, permissions }
  })
  const may = (code: string) => Boolean(page.data?.permissions.includes(code))

  onShow(() => page.load())
  onUserChange(() => {
    if (page.data)
      page.data = { ...page.data, isJoin: false, is_leader: undefined, permissions: [] }
    page.load()
  })

  return {
    page,
    rights: computed(() => ({
      member: String(page.data?.isJoin) === 'true',
      lead: isYes(page.data?.is_leader),
      vote: may('97781002'),
      remove: may('97781003'),
      review: may('97781004'),
    })),
  }
}
