/** The page that the user sees. */
import { topPage } from '@/platform/presence'
import { withQuery } from '../words/address'

export const getCurrentPath = () => topPage()?.route ?? ''
/** Tells the page on top from others, also from those of its own route. */
export const getCurrentPagesId = () => String(topPage()?.$page?.id ?? '')

/** What a page has come to show belongs to its address too: whoever logs in on his way is led back to that. */
export const showsNow = (query: Record<string, string>) => Object.assign(topPage()?.$page?.options ?? {}, query)

/** With its query, ready to be opened again. In browsers the framework has encoded the address once more. */
export function currentAddress(page = topPage()): string {
  const { route, $page: { fullPath = '', options } = {} } = page ?? {}
  return options && !['app', 'mp-weixin'].includes(TARGET) ? withQuery(`/${route}`, options) : fullPath
}
