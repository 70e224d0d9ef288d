/** The services that the back end puts together for the tab. */
import type { FuncEntry } from '@/services/api/mine'
import { sortBy } from 'es-toolkit'
import { queryFuncCenterToCApi } from '@/services/api/mine'
import { getDefaultCarApi } from '@/services/api/vehicles'
import { orElse } from '@/services/clients/failure'
import { askCar } from '@/services/connected-car'
import { openLink } from '@/services/navigation'
import { showToast } from '@/services/notices/messages'
import { isLogged } from '@/services/session'
import { decode } from '@/services/words/address'
import { constant, same } from '@/services/words/constant'

const CAR = 'smartCouplet'
const SERVICE = 'onlineService'

const hasConnectedCar = async () => isLogged() && same((await orElse(getDefaultCarApi(), null))?.isRental, constant.isRental)

/** The entries in their order; the connected car's only for who has one. */
export async function functionCentre(): Promise<FuncEntry[]> {
  const entries = await queryFuncCenterToCApi() ?? []
  const connected = entries.some(({ appUrl }) => appUrl === CAR) && await hasConnectedCar()
  return sortBy(entries.filter(({ appUrl }) => appUrl !== CAR || connected), [({ displayOrder }) => Number(displayOrder)])
}

/** Pages that the app opens as its own. */
const own = ['/pages/quro/my-bind-car', '/pagesMine/equity-center/index', '/pagesShop', '/pagesMine/wish/index']

export function openEntry({ appUrl }: FuncEntry) {
  if (!appUrl)
    showToast('未配置业务链接')
  else if (appUrl === CAR)
    askCar('showPageWithOptions', { pageName: 'Me' })
  else if (appUrl === SERVICE)
    openLink('/pagesMine/contact/online-service', { page: 'app' })
  else
    openLink(appUrl, { page: own.some(route => decode(appUrl).includes(route)) ? 'app' : 'tree' })
}
