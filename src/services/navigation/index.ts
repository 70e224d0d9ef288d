/** The one way to another page. */
import { onLoad } from '@dcloudio/uni-app'
import { reactive } from 'vue'
import { insideHost } from '@/platform'
import { back, jump } from '@/platform/jump'
import { isOwn, isTab, needsApp } from '@/platform/routes'
import { decode, isOutside, parse, withQuery } from '../clients/address'
import { config } from '../config'
import { isLogged } from '../session'
import { dispatcher } from '../session/dispatcher'
import { permissionInterceptorHandler } from '../session/guard'
import { currentAddress, getCurrentPagesId, getCurrentPath } from './current'
import { pagePath } from './page-path'

export { currentAddress, getCurrentPagesId, getCurrentPath, isTab }

/** A page of the page tree: in the app's web view, or beside the page that asks when that stands there itself. */
function show(way: 'navigateTo' | 'redirectTo', path: string) {
  if (isTab(path))
    jump('switchTab', path.split('?')[0])
  else if (needsApp(path))
    jump(way, path)
  else if (permissionInterceptorHandler(path))
    jump(way, insideHost ? path : withQuery('/pages/webview/index', { url: `${config.nestedH5URL}/quro_new_h5${path}` }))
}

export const toH5 = (address: string) => show('navigateTo', pagePath(address))
export const redirectToH5 = (address: string) => show('redirectTo', pagePath(address))

interface OpenOptions {
  /** Takes the place of the page that asks. */
  replace?: boolean
}

/**
 * Opens a tab, a page of the app, a page of the page tree, or an outside address.
 * Fields of the query are encoded here and decoded by `useQuery`.
 */
export function open(address: string, query: Record<string, unknown> = {}, { replace = false }: OpenOptions = {}) {
  const url = pagePath(withQuery(address, query))
  // A tab stays where it is: nothing would lead back from what took its place.
  const way = replace && !isTab(`/${getCurrentPath()}`) ? 'redirectTo' : 'navigateTo'
  if (isOutside(url))
    jump(way, withQuery('/pages/webview/webview', { url }))
  else if (isOwn(url) && !isTab(url))
    jump(way, url)
  else
    show(way, url)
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
  if (!address)
    return
  const link = pagePath(address)
  if (parse(link).fields.isNeedLogin === '1' && !isLogged())
    return dispatcher('', link)
  if (isOutside(link))
    return web === 'app' ? open(link) : undefined
  page === 'app' ? jump('navigateTo', link, { inApp: true }) : toH5(link)
}

export const goBack = (delta = 1) => back(delta)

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
  if (isOutside(route))
    open(route)
  else if (route)
    toH5(parse(route).fields.from ? route : withQuery(route, { from: '弹窗' }))
}

/** Tells later whether the user still looks at the page. One that is just being made is not there yet. */
export function staying(): () => Promise<boolean> {
  const page = Promise.resolve().then(getCurrentPagesId)
  return async () => await page === getCurrentPagesId()
}

/** The page on top and its query in plain text, without what names a person; nothing when it is too long to report. */
export function getCurrentPathUrl(): string {
  const path = decode(currentAddress().replace(/([?&](?:ownerName|licenseNo)=)[^&]*/g, '$1'))
  return path.length > 256 ? '' : path
}
