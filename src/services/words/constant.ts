/**
 * The back ends' codes that pages compare with or send, and the labels that need no request.
 * The first four digits name a code's family. Compare with `same`: records carry codes as numbers or as texts.
 */

/** `first` + 0, 1, 2 … for each label; a missing place in the family is an empty text. */
function family(first: number, labels: string[]): Record<number, string> {
  return Object.fromEntries(labels.map((label, i) => [first + i, label] as const).filter(([, label]) => label))
}

function options(first: number, labels: string[]) {
  return Object.entries(family(first, labels)).map(([code, label]) => ({ code: Number(code), label }))
}

const ten = Array.from({ length: 10 }, (_, i) => i + 1)

/** Yes and no of the family 1004, for vehicles, what is sold for them and campsites; all others send `constant.isTrue` and `isFalse`. */
export const YES_1004 = 10041001
export const NO_1004 = 10041002

export const constant = {
  isTrue: 12781001,
  isFalse: 12781002,

  // What something is
  article: 97011001,
  roadBook: 97011002,
  adventure: 97011004,
  comment: 97011005,
  activity: 97011008,
  offline: 97011008,
  clubType: 97011017,
  routeType: 97011019,
  medal: 97011020,
  online: 97011033,
  onlineActivityType: '97011033',
  albumType: 97011039,

  // What a user does with it
  addLike: 97022001,
  cancelLike: 97022002,
  addCollect: 97052001,
  cancelCollect: 97052002,
  addFocus: 97061001,
  cancelFocus: 97061002,
  focusTypeUser: 97561001,
  focusTypeOfficial: 97561002,
  focusStatus: family(98901001, ['互相关注', '已关注', '关注']),
  operation: { comment: '评论', likeArticle: '点赞', collect: '收藏', focus: '关注' } as Record<string, string>,

  publishStatusList: options(97071001, ['已发布', '草稿', '', '未发布', '被驳回', '等待发布', '待审核']),
  roadBookPublish: 97071001,
  roadBookDraft: 97071002,
  rejected: 97071005,
  roadBookExternal: 97071007,

  // Items of an article
  articleText: 13141002,
  articleImg: 13141003,
  articleVideo: 13141004,

  // Media and links
  activityForH5: 97451001,
  typeImg: 97451003,
  typeVideo: 97451004,
  activityAttchBanner: 97181002,
  activityAttchDetail: 97181003,

  // Activities
  offlineActivity: 98911001,
  onlineActivity: 98911002,
  activityPayTypeCash: 97571001,
  activityPayTypePoint: 97571002,
  activityPayTypeMix: 97571003,
  activityStausForPending: 97161001,
  activityStausForStart: 97161002,
  activityStausForOver: 97161003,
  activityStausForCancel: 97161004,
  activityStausForInvalid: 97161005,
  /** What became of a ticket */
  activityValid: 97401001,
  activitySigned: 97401002,
  activityCancel: 97401003,
  /** `pay_status` of a ticket that nobody has paid yet */
  activityUnpaid: 97531001,

  // Lotteries
  prizeTypeForBoutique: 98951001,
  prizeTypeForPoint: 98951002,
  prizeTypeForOther: 98951003,
  prizeTypeForCard: 98951004,
  lotteryType: family(98991001, ['分享活动增加抽奖次数', '试乘试驾预约增加抽奖次数', '邀请新注册用户绑定增加抽奖次数', '邀请用户绑定邀约关系并完成试驾']),

  // What a user may not do
  permission: {
    disablePush: '97241001',
    disableReview: '97241002',
    disableTranspond: '97241004',
    disableGiveLike: '97241005',
    disableActivity: '97241006',
  },

  // Missions
  MissionForDisplayType: family(98601001, ['互动', '发展', '爱车', '共创']),

  // Routes
  /** `displayType` of a route whose page shows a web page */
  routeWithPage: 97841001,
  routeHard: family(97771001, ten.map(String)),
  difficultLevel: Object.fromEntries(ten.map(level => [97771000 + level, level])) as Record<number, number>,

  // Vehicle sales
  dealerSales: 98051001,
  testDriveOrderStatus: 17251001,
  testDriveStatus: family(17261001, ['已暂存', '待签约', '已签约', '试驾中', '已完成', '已评价', '已取消']),
  certificate: options(20301001, ['身份证', '军官证', '警官证', '护照', '士兵证', '其他']),
  isLoanType: options(YES_1004, ['是', '否']),
  purchaseType: options(99241001, ['个人购买', '企业购买']),
  storeOrderStatus: family(99901001, ['已暂存', '已成交', '已取消']),

  // Shop
  goodsProperty: family(61561001, ['权益产品', '配附件', '精品']),
  returnStatus: family(61611001, ['待处理', '退款成功', '退货成功', '换货成功', '申请驳回']),
  mallOrderStatus: family(61600001, ['待付款', '已取消', '已发货', '待收货', '已完成', '', '已退货', '', '退款/售后']),

  // Service and repair
  reservationType: family(17401001, ['维修预约', '保养预约', '活动预约', '召回预约', '自提订单预约']),
  reservationStatus: family(12491001, ['预约成功', '服务完成', '已取消', '已过期', '预约中']),
  roStatus: family(12551001, ['在修', '', '', '', '已提交结算', '', '', '', '', '已结算']),
  maintenance: 17401002,
  pickUpOrder: 17401005,
  booked: 12491001,
  booking: 12491005,
  billed: 12551005,
  settled: 12551010,

  // Binding a vehicle
  carStatusForUn: 10681001,
  carStatusForFinished: 10681003,
  carStatusForFail: 10681005,
  isRental: 88011001,
  isNotRental: 88011002,

  // People and plates
  /** `userType` of somebody who owns a vehicle */
  carOwner: 97331001,
  notOwner: 97331002,
  provinceAbb: [...'京津沪渝冀晋辽吉黑苏浙皖川闽赣鲁豫鄂湘粤琼贵滇陕甘青台蒙桂藏宁新港澳'],
  letter: [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'],
}

type Code = string | number | null | undefined

/** Whether two codes are the same, be they numbers or texts. */
export const same = (a: Code, b: Code) => a != null && b != null && String(a) === String(b)

/** Whether an account speaks for the company, as its agents and its own accounts do. */
export const isOfficial = (certifyType: Code) => ['97601005', '97601007'].includes(String(certifyType))

/** Whether a record says yes, be it in the family 1278 or 1004 */
export const isYes = (code: Code) => same(code, constant.isTrue) || same(code, YES_1004)
