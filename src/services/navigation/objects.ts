/** The page of a thing, by the code of its type. Rows, cards, links and payments all find it here. */
import type { Person } from '../api/social'
import { withQuery } from '../words/address'
import { constant } from '../words/constant'
import { open, openLink } from './index'

interface ObjectQuery {
  id: string | number | undefined
  /** Where the reader comes from */
  from?: string
  [field: string]: unknown
}

type Page = [path: string, query: Record<string, unknown>]

const page = (path: string) => (query: ObjectQuery): Page => [path, query]
/** There `from` stands for something else. */
const activity = (activitytype: 'offline' | 'online') => ({ id, from, ...rest }: ObjectQuery): Page => ['/pagesEvent/activity/detail/detail', { id, activitytype, ...rest }]

const pages: Record<string, (query: ObjectQuery) => Page> = {
  [constant.article]: page('/pagesIndex/recommend/detail'),
  [constant.roadBook]: page('/pagesIndex/road/detail'),
  [constant.adventure]: page('/pages/index/components/video/detail'),
  [constant.offline]: activity('offline'),
  [constant.online]: activity('online'),
  [constant.clubType]: page('/pagesCommunity/club/detail'),
  [constant.routeType]: page('/pagesIndex/offroad-route/route-detail'),
}

export const objectAddress = (type: number, query: ObjectQuery) => withQuery(...pages[type](query))

/** Opens a thing; a type that has no page opens nothing. */
export function openObject(type: number | string | undefined, query: ObjectQuery, options?: Parameters<typeof open>[2]) {
  if (Number(type) === constant.medal)
    openLink(withQuery('/pagesMine/medal/medal-detail', { id: query.id }), { page: 'app' })
  else if (pages[type ?? ''])
    open(...pages[type!](query), options)
}

export function openHomepage({ id: userId, name: publisher, icon: cover, official, focusType }: Person, from?: string) {
  open('/pagesMine/homepage/index', { userId, ...(official ? { publisher, cover } : {}), focusType, from })
}
