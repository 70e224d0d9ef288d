import { onRecord } from './record'

// The same pages, as they are for something else that they show
onRecord([
  '/TUIKit/components/TUIChat/index?conversationID=GROUPclub1&userName=沪上野路研究所',
  '/pagesCommunity/article/create?id=1750000000000000175&isEdit=12781001',
  '/pagesCommunity/club/detail?id=1',
  '/pagesCommunity/club/initiate-voting?clubId=6&id=602',
  '/pagesCommunity/club/vote-detail?clubId=6&voteId=601&type=start',
  '/pagesCommunity/club/vote-detail?clubId=6&voteId=602&type=start',
  '/pagesEvent/activity/detail/detail?id=5&activitytype=offline',
  '/pagesEvent/activity/detail/detail?id=7&activitytype=offline',
  '/pagesEvent/activity/detail/detail?id=1001&activitytype=online',
  '/pagesEvent/activity/detail/detail?id=1003&activitytype=online',
  '/pagesEvent/surprise-blind-box/nine-palace-grid-lottery?activityId=1026&preview=0&activityName=冬日转盘',
  '/pagesIndex/offroad-route/route-detail?id=1750000000000000604',
  '/pagesIndex/recommend/detail?id=1750000000000000101&clubId=6&clubTitle=川西雪山小分队',
  '/pagesIndex/road/complete',
  '/pagesIndex/road/detail?id=1750000000000000203',
  '/pagesIndex/road/new',
])
