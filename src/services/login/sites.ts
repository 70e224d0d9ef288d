/**
 * Pages of the app's own sites keep the session in a storage of theirs, those of the older one also where no page of the
 * app answers them. What stands there has to follow the app: after a log-out it would still be that of whoever has gone.
 */
import { phone } from '@/platform'
import { staysOnPhone } from '@/platform/stored'
import { getPushClientId } from '../clients/main'
import { olderSite, treeSite } from '../navigation/sites'
import { expireTime, token, user } from '../session/index'

/** For whom a site acts; empty as long as it has never been told */
const toldTo = (site: string) => `site_user ${site}`
const present = () => String(user.value.id ?? 0)

/** The session for a page of one of the app's own sites */
export function fieldsFor(site: string) {
  uni.setStorageSync(toldTo(site), present())
  return {
    app_token: String(token.value),
    app_token_expire: String(expireTime.value),
    app_user_id: present(),
    app_push_client_id: getPushClientId(),
  }
}

const isBehind = (site: string) => !['', present()].includes(uni.getStorageSync(toldTo(site)))

/** What the site runs, unless one of its pages has been told meanwhile. A guest who logs in goes on there as he does in the app. */
function change(site: string) {
  if (!isBehind(site))
    return ''
  const goes = site === treeSite && uni.getStorageSync(toldTo(site)) !== '0'
  const forget = `Object.keys(localStorage).forEach(key=>${staysOnPhone}.test(key)||localStorage.removeItem(key));`
  return `${goes ? forget : ''}Object.assign(localStorage,${JSON.stringify(fieldsFor(site))})`
}

/** For whenever somebody may have logged in or out: without a network it has to wait. */
export const tellSites = () => [olderSite, treeSite].filter(isBehind).forEach(site => phone.runAt(site, () => change(site)))
