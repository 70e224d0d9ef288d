/** Which pages a visitor may open, and what the login is told about the others. */
import { isLogged } from '../session/index'
import { dispatcher } from './dispatcher'

const whiteList = [
  '/pages/login/login',
  '/pages/login/logout',
  '/pages/login/input-code',
  '/pages/login/identity-choose',
  '/pages/login/choose-label',
  '/pages/login/bind-mobile',
  '/pagesCommunity/campsite/index',
  '/pagesCommunity/campsite/photo-wall',
  '/pagesCommunity/partner/index',
  '/pagesCommunity/partner/detail',
  '/pagesCommunity/activity/index',
  '/pagesEvent/calendar/index',
  '/pagesCommunity/club/index',
  '/pages/webview/webview',
  '/pages/webview/protocol-confirm',
  '/pagesMine/settings/index',
  '/pagesMine/protocol-list/index',
  '/offroad-route/route-detail',
  '/pages/index/index',
  '/pagesCar/near-shop/shop-h5',
  '/pagesEvent/activity/detail/detail',
  '/pagesIndex/topic-detail/index',
  '/pagesIndex/topic-list/index',
  '/pagesIndex/road/detail',
  '/pagesCar/album/album-h5',
  '/pagesIndex/recommend/detail',
  '/pages/index/components/video/detail',
  '/pagesEvent/search/search',
  '/pagesCommunity/club/detail',
  '/pagesMine/homepage/index',
  '/pagesMine/contact/index',
  '/pagesIndex/local-book/index',
  '/pages/global-popup/global-popup',
  '/pagesIndex/offroad-route/rule-tips',
]

const shopWhiteList = ['/pagesProduct_car/', '/pagesShop/', '/pagesShopOrder/']

/** What a login is for. Of several matches the last one counts. */
const loginSourcePage: [path: string, title: string][] = [
  ['/pages/quro/bind-car', '绑车'],
  ['/pagesCar/make-drive/index', '预约试驾'],
  ['/pagesCar/config/config', '个性定制'],
  ['/pagesMine/message/index', '消息中心'],
  ['/pagesMine/qr-code/index', '二维码'],
  ['/pagesMine/homepage/index', '个人主页'],
  ['/pagesMine/my-level/index', '我的等级'],
  ['/pagesMine/integral/index', '我的积分'],
  ['/pagesMine/publish/index', '发布'],
  ['/pagesMine/collect/index', '我的收藏'],
  ['/pagesMine/focus/index', '关注'],
  ['/pagesMine/fans/index', '粉丝'],
  ['/pagesMine/invite/index', '邀请好友'],
  ['/pagesMine/quest/index', '任务中心'],
  ['/pagesMine/order/index', '我的订单'],
  ['/pagesMine/wish/index', '心愿单'],
  ['/pages/quro/my-bind-car', '我的爱车'],
  ['/pagesEvent/activity/my-activity/index', '我的活动'],
  ['/pagesMine/medal/medal', '我的勋章'],
  ['/pagesMine/equity-center/index', '权益中心'],
  ['/pagesIndex/offroad-route/comment', '评论'],
]

/** The path that decides. The web-view host stands for the page that it is going to show. */
function testedPath(url: string): string {
  try {
    const [path, query = ''] = url.split('?')
    if (decodeURIComponent(path) !== '/pages/webview/index')
      return decodeURIComponent(path)
    const carried = query.split('&').find(pair => pair.startsWith('url='))?.slice(4) ?? ''
    return decodeURIComponent(carried).split('?')[0]
  }
  catch {
    return ''
  }
}

/** Whether the page may open. Where it may not, the login has been started, and leads to it. */
export function permissionInterceptorHandler(url: string): boolean {
  const path = testedPath(url)
  if ([...whiteList, ...shopWhiteList].some(open => path.includes(open)) || isLogged())
    return true
  dispatcher(loginSourcePage.filter(([page]) => url.includes(page)).pop()?.[1], url)
  return false
}
