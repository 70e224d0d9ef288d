/**
 * Maps each mode of an empty place to a picture, a text and a button label. All but three modes
 * share the picture `empty` and are built by one helper; the others name a picture of their own.
 */
export type EmptyPicture = 'wifi' | 'loading' | 'order' | 'empty'

/**
 * A button left out stays as an undefined key, so entries keep one shape. The cast keeps `picture`
 * from widening to any string.
 */
const empty = (text: string, button?: string) => ({ picture: 'empty' as EmptyPicture, text, button })

/** What an empty place shows, by mode. */
export const modes = {
  wifi: { picture: 'wifi' as EmptyPicture, text: '网络异常？稍作调整，刷新后继续自由驰骋', button: '刷新一下' },
  loading: { picture: 'loading' as EmptyPicture, text: '', button: undefined },
  order: { picture: 'order' as EmptyPicture, text: '暂无订单', button: undefined },
  equity: empty('暂无权益'),
  black: empty('暂无黑名单'),
  article: empty('你还没有发布过文章，分享你的冒险故事吧！'),
  homeNote: empty('暂无社区文章/路书/视频/活动列表'),
  club: empty('暂无俱乐部'),
  clubMember: empty('暂无投票成员'),
  collect: empty('暂无收藏'),
  fans: empty('暂无粉丝'),
  follow: empty('暂无关注'),
  search: empty('没有找到相关内容，换个关键词试试吧'),
  review: empty('自由表达，从此刻出发！快来分享你的看法', '去评论'),
  wish: empty('暂无心愿单'),
  message: empty('暂无消息'),
  cart: empty('暂无消息', '去逛逛'),
  shop: empty('未找到相关门店，试试探索其他位置', '查看附近门店'),
  reward: empty('奖品空空如也，参与抽奖赢取惊喜'),
  record: empty('暂无记录，去抽奖发掘更多惊喜'),
  activityList: empty('暂未参与活动'),
  activity: empty('暂无活动'),
  localBook: empty('暂无数据，请切换城市试试', '刷新一下'),
  store: empty('暂无数据，请切换城市试试'),
  default: empty('暂无数据'),
  quest: empty('暂无任务'),
  vote: empty('暂无投票'),
  clubArticle: empty('暂无文章'),
}

/**
 * Taken from the keys, so a new entry above becomes a valid mode without a second list to keep in
 * step.
 */
export type EmptyMode = keyof typeof modes
