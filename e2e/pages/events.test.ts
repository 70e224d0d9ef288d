/*
 * Gives `onRecord` pages under /pagesEvent, some with a query after the path. complete.test.ts
 * looks for these paths in the snapshots, where the query plays no part.
 */
import { onRecord } from './record'

onRecord([
  '/pagesEvent/activity/detail/detail?id=1&activitytype=offline&from=消息',
  '/pagesEvent/activity/my-activity/index',
  '/pagesEvent/address/index',
  '/pagesEvent/calendar/index',
  '/pagesEvent/online-list/index',
  '/pagesEvent/search/search?from=探享',
  '/pagesEvent/surprise-blind-box/detail/index?activityId=1027',
  '/pagesEvent/surprise-blind-box/index?activityId=1027&preview=0',
  '/pagesEvent/surprise-blind-box/nine-palace-grid-lottery?activityId=1002&preview=0&activityName=秋日抽奖',
])
