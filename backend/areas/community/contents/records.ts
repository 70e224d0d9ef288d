import type { Article } from './articles'
import type { Book } from './books'
import type { Video } from './videos'
import { constant } from '@/services/words/constant'
import { day, hoursAgo, picture, world } from '../../../world'

/** A short drive. Every seed plays the same film. */
export const film = (seed: string) => `${world.origin}/picture/film/${seed}.mp4`
/** A picture of a content, in the size in which it is shown. */
export const photo = (seed: string, width = 750, height = 750) => picture('photo', seed, width, height)

/** One stop of a day, as a road book's record writes it. */
export interface StopRecord {
  labelName: string
  positionName: string
  latitude: number
  longitude: number
  sort: number
  textAndpicture: { text: string, textPictureSort: number, picture: { objectType: number, path: string }[] }[]
}

export interface Content {
  objectId: string
  objectType: number
  title: string
  desc: string
  publisher: string
  publishTime: string
  /** Four digits */
  city: string
  readCount: number
  commentCount: number
  likeCount: number
  collectCount: number
  topicIds: string[]
  /** Chosen by the editors */
  refined: boolean
  /** Seeds for `photo`; the first is the cover. */
  photos: string[]
  /** The text of a video, the summary of a road book */
  content: string
  /** Fields of road books alone */
  road?: {
    itemList: Record<string, StopRecord[]>[]
    travelDays: number
    travelStartTime: string
    travelEndTime: string
    travelFigure: string
    driverCar: string
    endPositionName: string
    endLatitude: string
    endLongitude: string
  }
  /** The blocks of an article */
  content1?: { content_type: number, content?: string, file_name?: string, originalUrl?: string }[]
  /** Fields of videos alone */
  video?: { typeId: string, playCount: number, isRecommend: boolean, film: string }
}

/** Ids are longer than a number can hold, like the real ones. */
export const idOf = (kind: number, place: number) => `1750000000000000${kind}${String(place + 1).padStart(2, '0')}`

/** A stop with several pictures is told in two parts, each with its own. */
function partsOf(text: string, pictures: string[]): [text: string, pictures: string[]][] {
  const first = text.indexOf('。') + 1
  return pictures.length > 1 && first && first < text.length ? [[text.slice(0, first), pictures.slice(0, 1)], [text.slice(first), pictures.slice(1)]] : [[text, pictures]]
}

function common(kind: number, place: number, { title, by, topics, scene }: Pick<Book, 'title' | 'by' | 'topics' | 'scene'>, pictures: number) {
  const fame = (place * 7 + kind * 5) % 11 + 1
  return {
    objectId: idOf(kind, place),
    title,
    publisher: world.users[by].id,
    publishTime: hoursAgo(1 + place * 31 + kind * 7),
    readCount: fame * 437,
    commentCount: fame === 1 ? 0 : fame * 3 - 1,
    likeCount: fame * 29,
    collectCount: fame * 11,
    topicIds: topics.map(String),
    refined: place % 3 === 0,
    photos: Array.from({ length: pictures }, (_, i) => `${scene}-${kind}${place}${i}`),
  }
}

export function bookRecord(book: Book, place: number): Content {
  const stops = book.days.flat()
  const base = common(2, place, book, 1 + stops.reduce((sum, [, , , , , pictures = 0]) => sum + pictures, 0))
  const rest = base.photos.slice(1)
  const dates = book.days.map((_, i) => day(-place * 3 - 20 + i, '00:00:00'))
  const itemList = book.days.map((stops, i) => ({
    [dates[i]]: stops.map(([labelName, positionName, latitude, longitude, text, pictures = 0], sort): StopRecord => ({
      labelName,
      positionName,
      latitude,
      longitude,
      sort: sort + 1,
      textAndpicture: partsOf(text, rest.splice(0, pictures)).map(([text, seeds], i) => ({ text, textPictureSort: i + 1, picture: seeds.map(seed => ({ objectType: constant.articleImg, path: photo(seed, 750, 500) })) })),
    })),
  }))
  const [, endPositionName, latitude, longitude] = stops[stops.length - 1]
  return {
    ...base,
    objectType: constant.roadBook,
    desc: book.desc ?? '',
    city: book.city,
    content: book.summary,
    road: {
      itemList,
      travelDays: dates.length,
      travelStartTime: dates[0],
      travelEndTime: dates[dates.length - 1],
      travelFigure: book.companions,
      driverCar: book.car,
      endPositionName,
      endLatitude: String(latitude),
      endLongitude: String(longitude),
    },
  }
}

export function articleRecord(article: Article, place: number): Content {
  const base = common(1, place, article, article.blocks.filter(block => typeof block === 'number').length)
  return {
    ...base,
    objectType: constant.article,
    desc: article.desc ?? '',
    city: article.city,
    content: '',
    content1: article.blocks.map(block => typeof block === 'string'
      ? { content_type: constant.articleText, content: block }
      : { content_type: constant.articleImg, file_name: photo(base.photos[block - 1], 750, 500), originalUrl: photo(base.photos[block - 1], 1500, 1000) }),
  }
}

export function videoRecord(video: Video, place: number): Content {
  const base = common(4, place, video, 1)
  return {
    ...base,
    objectType: constant.adventure,
    desc: '',
    city: '3101',
    content: video.text,
    video: { typeId: String(video.label), playCount: video.plays, isRecommend: Boolean(video.recommended), film: film(base.photos[0]) },
  }
}
