/*
 * Loads a campsite for its page and joins to it the grouped media and whether the phone is on
 * wifi. The network is asked for once on load, while the campsite is fetched again on each show
 * and change of user. A load that succeeds also reports the view.
 */
import { onLoad, onShow } from '@dcloudio/uni-app'
import { computed } from 'vue'
import { useLoad } from '@/composables/use-load'
import { onUserChange } from '@/composables/user-change'
import { phone } from '@/platform'
import { localCampView, queryLocalCampDetail } from '@/services/api/campsites'
import { needed, quietly, within } from '@/services/clients/failure'
import { useQuery } from '@/services/navigation'
import { isLogged, user } from '@/services/session'
import { mediaOf } from './media'

/** The campsite that the page was opened for. Its manager can be followed on other pages, so it is asked for on every show. */
export function useCampsite() {
  const query = useQuery<{ campCode: string, preview: string }>()
  const preview = computed(() => query.preview === '1')
  let network: Promise<string> | undefined
  let viewer: unknown

  function reportView(campCode: string) {
    const { id: userId, oneId } = user.value
    if (preview.value || !isLogged() || viewer === userId)
      return
    // Set before the request goes out, so that later shows report nothing more until another user
    // id comes.
    viewer = userId
    quietly(localCampView({ campCode, userId, oneId }))
  }

  const page = useLoad(async () => {
    const { campCode = '' } = query
    const [camp, type] = await Promise.all([needed(queryLocalCampDetail({ campCode })), network])
    reportView(campCode)
    return { ...camp, groups: mediaOf(camp.fileList), wifi: type === 'wifi' }
  })

  // onLoad comes before the first onShow, so the promise is there when page.load awaits it.
  onLoad(() => void (network = quietly(within(1000, phone.network()), 'unknown')))
  onShow(() => page.load())
  onUserChange(() => page.load())

  return { preview, page }
}
