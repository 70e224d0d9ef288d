/** Which pages the app draws itself, and which come from the page tree that it shows in its web view. */

export const tabs = ['/pages/index/index', '/pages/community/index', '/pages/quro/index', '/pages/mall/index', '/pages/mine/index']

export const isTab = (route: string) => tabs.includes(route.split('?')[0])

/** Tells whether a route is among pages and folders; the names of folders end in "/". */
export function among(...places: string[]) {
  return (route: string) => {
    const page = route.split('?')[0]
    return places.some(place => place.endsWith('/') ? page.startsWith(place) : page === place)
  }
}

/**
 * Where somebody calls for help, books or orders. They run on in the app, which tells him what has become of it wherever
 * he is by then: a web view that he closes ends with the answer still on its way.
 */
const binding = among(
  '/pagesCar/maintenance/',
  '/pagesCar/make-drive/',
  '/pagesCar/one-rescue/',
  '/pagesCar/specialCar/order',
  '/pagesCar/store/invoice-page',
  '/pagesCar/usedCar/order',
  '/pagesCar/usedCar/register-page',
  '/pagesCommunity/activity/ticket',
  '/pagesCommunity/campsite/online-consult',
  '/pagesCommunity/club/initiate-voting',
  '/pagesEvent/surprise-blind-box/',
  '/pagesMine/equity-center/noMaintenanceOrder',
  '/pagesMine/order/chargingPile/retail-apply',
  '/pagesMine/settings/logoff-account',
)

const drawn = among(
  '/pages/',
  '/pagesShop/',
  '/pagesShopOrder/',
  '/pagesProduct_car/',
  '/TUIKit/',
  '/pagesCar/bind/',
  '/pagesCar/calculator/',
  '/pagesCar/config/config',
  '/pagesCar/near-shop/',
  '/pagesCar/preview/',
  '/pagesCar/recommand/',
  '/pagesCar/shop-list/',
  '/pagesCar/store/',
  '/pagesCar/vehicleManual/',
  '/pagesCommunity/message/chat',
  '/pagesIndex/plcard-h5/',
  '/pagesMine/contact/online-service',
  '/pagesMine/equity-center/index',
  '/pagesMine/equity-center/otherEquDetail',
  '/pagesMine/invite/qrcode/',
  '/pagesMine/maintenance-fund/',
  '/pagesMine/medal/',
  '/pagesMine/qr-code/',
  '/pagesMine/wish/',
)

/** Of those, what only a browser can show: comments are written in a field of its own, posters are made of the page, and words lie over films. */
const browsed = among(
  '/pages/h5/',
  '/pages/index/components/',
  '/pages/placard/',
  '/pagesCar/store/order',
  '/pagesCar/store/order-detail',
)

export const isOwn = (route: string) => binding(route) || (drawn(route) && !browsed(route))

/** These work in both places and open where they are asked for. */
const anywhere = among('/pages/activity/', '/pagesCar/shop-list/', '/pagesMine/medal/')

/** Pages that need what only the app has: its tabs, the login, the shop's session, payments. */
export const needsApp = (route: string) => isOwn(route) && !anywhere(route)
