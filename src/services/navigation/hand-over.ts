/** What a page leaves for the app's own pages, which keep a storage of their own when it runs in the web view. */
import type { Stored } from '@/platform/stored'
import { insideHost } from '@/platform'
import { EVENT_KEY, TREE_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/hosted'
import { remember } from '@/platform/stored'

/** The part with which a tab opens the next time it shows. */
export function leaveSubTab(part: string) {
  insideHost ? tellApp(EVENT_KEY.WEBVIEW_SWITCH_INDEX, { data: part }) : remember('pageChange', part)
}

/** A visitor's report on an article, to be sent again after his login. */
export function leaveArticleReport(params: object) {
  const report = { params, time: Date.now() }
  insideHost ? tellApp(EVENT_KEY.WEBVIEW_CACHE_H5_ARTICLE_REPORT, report) : remember('CACHE_H5_ARTICLE_REPORT', report)
}

/** For the analytics: where the user found what opens next */
export function leaveTrack<K extends 'sourcePage' | 'point_used_car' | 'point_ticket'>(name: K, value: Stored[K]) {
  insideHost ? tellApp(TREE_KEY.TRACK, { name, value }) : remember(name, value)
}
