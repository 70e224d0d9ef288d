/**
 * Pages that anybody's link may open. They show what the back end knows, or a form that waits for its user. Whatever
 * acts, pays or tells of an outcome as it opens is none of them, nor is a page that takes its query's word for what it
 * shows. So a new page is closed until it stands here.
 */
const linked = new Set(`
  /pages/index/index /pages/activity/index /pages/community/index /pages/quro/index /pages/quro/bind-car /pages/quro/my-bind-car
  /pages/quro/public-preview /pages/mall/index /pages/mine/index /pages/index/components/video/detail /pages/login/login /pages/h5/summary
  /pages/h5/agreement
  /pagesCar/afterSales-activities/appointment /pagesCar/afterSales-activities/dealers /pagesCar/afterSales-activities/index /pagesCar/agent/agent
  /pagesCar/album/album-h5 /pagesCar/calculator/index /pagesCar/config/compare /pagesCar/config/config /pagesCar/config/configinfo
  /pagesCar/maintenance/dealers /pagesCar/maintenance/index /pagesCar/make-drive/index /pagesCar/near-shop/shop-h5 /pagesCar/one-rescue/one-rescue
  /pagesCar/specialCar/collect /pagesCar/specialCar/detail /pagesCar/specialCar/mall /pagesCar/store/all-goods /pagesCar/store/cart
  /pagesCar/store/detail /pagesCar/store/index /pagesCar/store/order /pagesCar/store/order-detail /pagesCar/usedCar/collect /pagesCar/usedCar/detail
  /pagesCar/usedCar/index /pagesCar/usedCar/register-page /pagesCar/vehicleManual/index
  /pagesCommunity/activity/index /pagesCommunity/activity/ticket /pagesCommunity/article/create /pagesCommunity/campsite/index
  /pagesCommunity/club/audit-member-info /pagesCommunity/club/detail /pagesCommunity/club/group-voting /pagesCommunity/club/index
  /pagesCommunity/club/initiate-voting /pagesCommunity/club/last-month-detail /pagesCommunity/club/member /pagesCommunity/club/member-apply
  /pagesCommunity/club/vote-detail /pagesCommunity/club/vote-member /pagesCommunity/partner/detail /pagesCommunity/partner/index
  /pagesEvent/activity/detail/detail /pagesEvent/activity/my-activity/index /pagesEvent/calendar/index /pagesEvent/online-list/index
  /pagesEvent/search/search /pagesEvent/surprise-blind-box/detail/index /pagesEvent/surprise-blind-box/index
  /pagesEvent/surprise-blind-box/nine-palace-grid-lottery
  /pagesIndex/adventure/detail /pagesIndex/choiceness-detail/index /pagesIndex/choiceness-list/index /pagesIndex/local-book/index
  /pagesIndex/offroad-route/comment /pagesIndex/offroad-route/conquered-trails /pagesIndex/offroad-route/route-detail
  /pagesIndex/offroad-route/rule-tips /pagesIndex/recommend/detail /pagesIndex/road/detail /pagesIndex/road/new /pagesIndex/topic-detail/index
  /pagesIndex/topic-list/index
  /pagesMine/activity-page/index /pagesMine/black/index /pagesMine/card/index /pagesMine/collect/index /pagesMine/collect/other /pagesMine/contact/index
  /pagesMine/contact/online-service /pagesMine/data/index /pagesMine/equity-center/equity /pagesMine/equity-center/equity-list-detail
  /pagesMine/equity-center/index /pagesMine/equity-center/otherEquDetail /pagesMine/equity-center/serviceQuery /pagesMine/equity-center/userDetail
  /pagesMine/fans/index /pagesMine/focus/index /pagesMine/hobby/index /pagesMine/homepage/index /pagesMine/homepage/maxCard
  /pagesMine/integral/aboutExpire /pagesMine/integral/haveExpired /pagesMine/integral/index /pagesMine/invite/index /pagesMine/invite/qrcode/index
  /pagesMine/invite/sharecode/index /pagesMine/invite/sharelink/index /pagesMine/limit/index /pagesMine/maintenance-fund/index /pagesMine/medal/medal
  /pagesMine/medal/medal-detail /pagesMine/medal/medal-from /pagesMine/medal/medal-like-list /pagesMine/medal/medal-location
  /pagesMine/medal/my-medal-rank /pagesMine/medal/my-medal-wall /pagesMine/message/appraise/detail /pagesMine/message/appraise/index
  /pagesMine/message/detail /pagesMine/message/index /pagesMine/my-level/index /pagesMine/my-level/level-detail /pagesMine/my-level/level-explain
  /pagesMine/order/car /pagesMine/order/car-large-detail /pagesMine/order/car-small-detail /pagesMine/order/chargingPile/explain-book
  /pagesMine/order/chargingPile/retail-detail /pagesMine/order/chargingPile/retail-list /pagesMine/order/index
  /pagesMine/order/otherService/otherService /pagesMine/order/otherService/otherServiceDetail /pagesMine/order/product/index
  /pagesMine/order/recycle/recycle-detail /pagesMine/order/recycle/recycle-list /pagesMine/order/recycle/sales-list
  /pagesMine/order/rescueOrder/rescueDetail /pagesMine/order/rescueOrder/rescueOrder /pagesMine/order/reservation/detail
  /pagesMine/order/reservation/list /pagesMine/order/store-consume/detail /pagesMine/order/store-consume/index /pagesMine/order/test-drive
  /pagesMine/poster/index /pagesMine/protocol-list/index /pagesMine/publish/index /pagesMine/qr-code/index /pagesMine/quest/index
  /pagesMine/roadbook-draft/index /pagesMine/settings/index /pagesMine/wish/index /pagesMine/wish/myCollection /pagesMine/wish/wish-list
  /pagesProduct_car/address/address /pagesProduct_car/classify/classify /pagesProduct_car/protocol/protocol /pagesProduct_car/search/search
  /pagesProduct_car/search/searchResult /pagesProduct_car/wish/wish
  /pagesShopOrder/order/orderDetail /pagesShopOrder/order/orderList /pagesShopOrder/order/returnOrder
  /pagesShop/article/article /pagesShop/cart/cart /pagesShop/discounts/discountCard /pagesShop/myCollection/myCollection /pagesShop/plp/plp
  /pagesShop/productDetail/productComment /pagesShop/productDetail/productDetail /pagesShop/quroDayPage/quroDayPage
`.split(/\s+/))

/**
 * Matches a path exactly, so the caller strips the query first: "/pages/mall/index" is found,
 * while "/pages/mall/index?a=1", the same path without its leading slash or with other letter case
 * is not. The names are split at whitespace once, when the module loads, so line breaks and
 * indentation in the list carry no meaning and a path written twice counts once. An entry stands
 * for one page and not for a folder: "/pagesMine/order/index" says nothing about its neighbours,
 * and a page that is renamed or moved stays closed until its new path is entered.
 */
export const isLinked = (path: string) => linked.has(path)
