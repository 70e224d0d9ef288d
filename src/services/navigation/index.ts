/** The one way to another page. */
import { onLoad } from '@dcloudio/uni-app'
import { reactive } from 'vue'
import { insideHost } from '@/platform'
import { back, jump } from '@/platform/jump'
import { isOwn, isTab, needsApp } from '@/platform/routes'
import { config } from '../config'
import { isLogged } from '../session'
import { decode, isOutside, parse, withQuery } from '../words/address'
import { currentAddress, getCurrentPagesId, getCurrentPath } from './current'
import { dispatcher } from './dispatcher'
import { permissionInterceptorHandler } from './guard'
import { pagePath } from './page-path'

export { currentAddress, getCurrentPagesId, getCurrentPath, isTab }

type Way = 'navigateTo' | 'redirectTo'

/**
 * Where an address leads: to a tab, a page of the app, one of the page tree, or a site of others. Some pages work in both
 * places; links open them in the page tree, `open` in the app.
 */
function lead(way: Way, address: string, both: 'app' | 'tree' = 'tree') {
  const url = pagePath(address)
  if (isOutside(url))
    jump(way, withQuery('/pages/webview/webview', { url }))
  else if (isTab(url))
    jump('switchTab', url.split('?')[0])
  else if (both === 'app' ? isOwn(url) : needsApp(url))
    jump(way, url)
  else if (permissionInterceptorHandler(url))
    jump(way, insideHost ? url : withQuery('/pages/webview/index', { url: `${config.nestedH5URL}/quro_new_h5${url}` }))
}

export const toH5 = (address: string) => lead('navigateTo', address)

interface OpenOptions {
  /** Takes the place of the page that asks. */
  replace?: boolean
}

/** Opens any page, or a site of others. Fields of the query are encoded here and decoded by `useQuery`. */
export function open(address: string, query: Record<string, unknown> = {}, { replace = false }: OpenOptions = {}) {
  // A tab stays where it is: nothing would lead back from what took its place.
  lead(replace && !isTab(`/${getCurrentPath()}`) ? 'redirectTo' : 'navigateTo', withQuery(address, query), 'app')
}

interface LinkOptions {
  /** Whether a web address opens at all. */
  web?: 'app' | 'none'
  /** Where a page of the app opens: tabs and page tree by themselves, or always in the app. */
  page?: 'tree' | 'app'
}

/**
 * Opens what a banner, an entry, a message or a code links to. Kinds of links differ in their options;
 * each area keeps them as a table. A link that asks for a login opens after it.
 */
export function openLink(address: string | undefined, { web = 'app', page = 'tree' }: LinkOptions = {}) {
  const link = pagePath(address ?? '')
  if (!link || (isOutside(link) && web === 'none'))
    return
  if (parse(link).fields.isNeedLogin === '1' && !isLogged())
    dispatcher('', link)
  else if (page === 'app' && !isOutside(link) && !isTab(link))
    jump('navigateTo', link, { inApp: true })
  else
    toH5(link)
}

export const goBack = (delta = 1) => back(delta)

let wish = ''

/** What the user wants of the web view to which he goes back */
export function takeWish() {
  const path = wish
  wish = ''
  return path
}

const holdsTree = (page?: Page.PageInstance) => page?.route === 'pages/webview/index' && !pagePath(currentAddress(page)).startsWith('/pages/webview/')

/** To a page that is not needed twice: back to it wherever it lies below, also in the web view from which he came, else on to it. */
export function backTo(path: string, way: OpenOptions = {}) {
  const pages = getCurrentPages().reverse()
  const steps = pages.findIndex(({ route }) => route === path.slice(1).split('?')[0])
  if (steps > 0)
    return goBack(steps)
  if (steps < 0 && !isOwn(path) && holdsTree(pages[1])) {
    wish = path
    return goBack()
  }
  if (steps)
    open(path, {}, way)
}

/** The page's own query, decoded. Phones hand over encoded values, browsers plain ones. */
export function useQuery<T extends Record<string, string | undefined>>(): Partial<T> {
  const query = reactive<Record<string, string>>({})
  onLoad((handed) => {
    for (const [name, value] of Object.entries(handed ?? {}))
      query[name] = ['app', 'mp-weixin'].includes(TARGET) ? decode(value as string) : value as string
  })
  return query as Partial<T>
}

/** Opens what a push message, a deep link or a popup names. What the address itself says of its origin stays. */
export function messageJump(address: string) {
  const route = pagePath(address)
  if (route)
    toH5(isOutside(route) || parse(route).fields.from ? route : withQuery(route, { from: '弹窗' }))
}

/** The page on top and its query in plain text, without what names a person; nothing when it is too long to report. */
export function getCurrentPathUrl(): string {
  const path = decode(currentAddress().replace(/([?&](?:ownerName|licenseNo)=)[^&]*/g, '$1'))
  return path.length > 256 ? '' : path
}
