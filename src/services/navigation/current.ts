/** The page that the user sees. */
import { withQuery } from '../clients/address'

type PageInstance = Page.PageInstance & { $page?: { id: number, fullPath: string, options?: Record<string, string> } }

function topPage() {
  const pages = getCurrentPages()
  return pages[pages.length - 1] as PageInstance | undefined
}

export const getCurrentPath = () => topPage()?.route ?? ''
export const getCurrentPagesId = () => String(topPage()?.$page?.id ?? '')

/** Whether the user stands on his way through the login, or on a page that he reads there */
export const logsIn = () => getCurrentPages().some(({ route }) => route?.startsWith('pages/login/'))

/** With its query, ready to be opened again. In browsers the framework has encoded the address once more. */
export function currentAddress(): string {
  const { route, $page: { fullPath = '', options } = {} } = topPage() ?? {} as PageInstance
  return options && !['app', 'mp-weixin'].includes(TARGET) ? withQuery(`/${route}`, options) : fullPath
}
