/** How a poster is laid out, by the code of its layout. */
interface Layout {
  /** rpx of the picture */
  height: number
  /** Where the words stand: on the picture, or below it */
  words: 'left' | 'centre' | 'road' | 'below'
}

export const layouts: Record<string, Layout> = {
  90011001: { height: 1000, words: 'left' },
  90011002: { height: 562, words: 'centre' },
  90011003: { height: 1000, words: 'left' },
  90011004: { height: 1000, words: 'road' },
  90011005: { height: 750, words: 'below' },
}

export interface Poster {
  picture?: string
  title?: string
  subTitle?: string
  /** A picture of the way, and the names of its ends */
  road?: string
  start?: string
  end?: string
  /** Of goods: money, and points */
  price?: number | string
  count?: number | string
}

/** What stands below every poster: who sends it, and the codes that lead back */
export interface PosterFoot {
  icon?: string
  name?: string
  word?: string
  codes: string[]
}
