/** The page that the user sees. */
import { topPage } from '@/platform/presence'
import { withQuery } from '../words/address'

export const getCurrentPath = () => topPage()?.route ?? ''
export const getCurrentPagesId = () => String(topPage()?.$page?.id ?? '')

/** With its query, ready to be opened again. In browsers the framework has encoded the address once more. */
export function currentAddress(): string {
  const { route, $page: { fullPath = '', options } = {} } = topPage() ?? {}
  return options && !['app', 'mp-weixin'].includes(TARGET) ? withQuery(`/${route}`, options) : fullPath
}
