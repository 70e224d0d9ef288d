/** Which pages the app draws itself, and which come from the page tree that it shows in its web view. */

export const tabs = ['/pages/index/index', '/pages/community/index', '/pages/quro/index', '/pages/mall/index', '/pages/mine/index']

export const isTab = (route: string) => tabs.some(tab => route.includes(tab))

// Comments are written in a field that only a browser has, so videos show in the web view.
const own = /^\/(?:pages(?!\/index\/components)|pagesShop|pagesShopOrder|pagesProduct_car|TUIKit)\/|^\/pagesCar\/(?:bind|near-shop|shop-list|vehicleManual)\/|^\/pagesCar\/(?:config\/config|store\/index)\b|^\/pagesMine\/(?:contact\/online-service|maintenance-fund\/)/

export const isOwn = (route: string) => own.test(route)

/** These work in both places and open where they are asked for. */
const anywhere = /^\/(?:pages\/(?:activity|h5|placard)|pagesCar\/shop-list)\//

/** Pages that need what only the app has: its tabs, the login, the shop's session, payments. */
export const needsApp = (route: string) => isOwn(route) && !anywhere.test(route)
