/**
 * Pages of the older own site read the session from a storage of theirs, also where no page of the app answers them.
 * What stands there has to follow the app: after a log-out it would go on acting for whoever has gone.
 */
import { phone } from '@/platform'
import { getPushClientId } from '../clients/main'
import { olderSite } from '../navigation/sites'
import { expireTime, token, user } from '../session/index'

/** For whom that site acts; empty as long as it has never been told */
const TOLD = 'older_site_user'
const present = () => String(user.value.id ?? 0)

/** The session for a page of one of the app's own sites */
export function fieldsFor(origin: string) {
  if (origin === olderSite)
    uni.setStorageSync(TOLD, present())
  return {
    app_token: String(token.value),
    app_token_expire: String(expireTime.value),
    app_user_id: present(),
    app_push_client_id: getPushClientId(),
  }
}

/** For whenever somebody may have logged in or out: without a network it has to wait. */
export function tellOlderSite() {
  if (!['', present()].includes(uni.getStorageSync(TOLD)))
    phone.storeAt(olderSite, () => fieldsFor(olderSite))
}
