/** The page that the user sees. */
import { topPage } from '@/platform/presence'
import { withQuery } from '../clients/address'

export const getCurrentPath = () => topPage()?.route ?? ''
export const getCurrentPagesId = () => String(topPage()?.$page?.id ?? '')

/** Whether the user stands on his way through the login, or on a page that he reads there */
export const logsIn = () => getCurrentPages().some(({ route }) => route?.startsWith('pages/login/'))

/** With its query, ready to be opened again. In browsers the framework has encoded the address once more. */
export function currentAddress(): string {
  const { route, $page: { fullPath = '', options } = {} } = topPage() ?? {}
  return options && !['app', 'mp-weixin'].includes(TARGET) ? withQuery(`/${route}`, options) : fullPath
}
