import { constant } from '@/services/words/constant'

/** What the pages for reading differ in. */
interface Kind {
  objectType: number
  /** The page's name, and how its analytics events begin */
  name: string
  event: string
  route: string
  /** px of scrolling after which the bar is opaque */
  turnsAt: number
  /** The editor, for an author whose work was rejected */
  editor?: string
  noun?: string
  /** The time of reading ends when the app is left. */
  endsOnHide?: boolean
  /** Shared by a sheet on its page; others have posters. */
  sheet?: boolean
  /** What the back end refuses leaves the page there; others go back. */
  stays?: boolean
  /** Its record names its topics; of others they are asked for. */
  hasTopics?: boolean
}

export const kinds = {
  article: {
    objectType: constant.article,
    name: '文章详情',
    event: 'article',
    route: '/pagesIndex/recommend/detail',
    turnsAt: 90,
    editor: '/pagesCommunity/article/create',
    noun: '文章',
  },
  roadBook: {
    objectType: constant.roadBook,
    name: '路书详情',
    event: 'roadbook',
    route: '/pagesIndex/road/detail',
    turnsAt: 100,
    editor: '/pagesIndex/road/new',
    noun: '路书',
  },
  adventure: {
    objectType: constant.adventure,
    name: '冒险视频详情',
    event: 'video',
    route: '/pages/index/components/video/detail',
    turnsAt: 90,
    endsOnHide: true,
    sheet: true,
    stays: true,
    hasTopics: true,
  },
} satisfies Record<string, Kind>

export type ContentKind = keyof typeof kinds
export const kindOf = (kind: ContentKind): Kind => kinds[kind]
