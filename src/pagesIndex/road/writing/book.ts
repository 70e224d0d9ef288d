/** A road book while it is written. */
import type { Day, Stop } from '@/pagesIndex/road/trip'
import type { RoadBookPicture, RoadBookRecord, TopicRef } from '@/services/api/reading'
import { daysOf } from '@/pagesIndex/road/trip'
import { isOutside } from '@/services/words/address'
import { constant } from '@/services/words/constant'
import { isEmpty } from '@/services/words/texts'

export type Block = Stop['textAndpicture'][number]

export interface RoadBook {
  title: string
  /** The cover's key in the file store, or the address of one that was there before */
  filePath: string
  /** Where the phone finds it */
  cover: string
  days: Day[]
  topics: string[]
  topicList: TopicRef[]
}

const newBlock = (textPictureSort = 1): Block => ({ text: '', picture: [], textPictureSort })

export const newStop = (sort = 1): Stop => ({ labelId: '', labelName: '', labelCover: '', labelDesc: '', latitude: 0, longitude: 0, positionName: '', sort, textAndpicture: [newBlock()] })

export const newBook = (today: string): RoadBook => ({ title: '', filePath: '', cover: '', days: [{ date: today, stops: [newStop()] }], topics: [], topicList: [] })

/** After the last pictures there is room for more words. */
const open = (blocks: Block[]) => blocks.length && !blocks[blocks.length - 1].picture.length ? blocks : [...blocks, newBlock()]

/** What was stored, ready to be gone on with */
export function bookOf({ title = '', filePath = '', itemList, topic, topicList = [] }: RoadBookRecord, today: string): RoadBook {
  const days = daysOf(itemList).map(day => ({ ...day, stops: day.stops.map(stop => ({ ...stop, textAndpicture: open(stop.textAndpicture) })) }))
  return {
    title,
    filePath,
    cover: filePath,
    days: days.length ? days : newBook(today).days,
    topics: topic ? topic.split(',') : [],
    topicList: topicList.map(({ id, name }) => ({ topicId: id!, topicName: name! })),
  }
}

/** Days in the order of their dates */
export const inOrder = (days: Day[]) => [...days].sort((a, b) => a.date.localeCompare(b.date))

/** Puts pictures below the block that was last written in, or below the last one. */
export function addPictures(blocks: Block[], touched: Block | undefined, pictures: RoadBookPicture[]) {
  const target = blocks.find(block => block === touched) ?? blocks[blocks.length - 1]
  target.picture.push(...pictures)
  if (target === blocks[blocks.length - 1])
    blocks.push(newBlock(blocks.length + 1))
}

/** A block that held nothing else goes with its picture. */
export function removePicture(blocks: Block[], block: Block, picture: RoadBookPicture) {
  if (block.picture.length === 1 && !block.text)
    blocks.splice(blocks.indexOf(block), 1)
  else
    block.picture.splice(block.picture.indexOf(picture), 1)
}

/** Where a picture shows. One that was picked just now has a key and no address yet; of the others the phone's file may be long gone, or another phone's. */
export const shownAt = ({ path = '', previewUrl }: RoadBookPicture) => isOutside(path) ? path : previewUrl ?? path

/** The first thing that is missing before the road book is complete */
export function validateRoadBook({ title, filePath, days }: RoadBook): string {
  if (isEmpty(title))
    return '请输入标题'
  if (!filePath)
    return '请添加封面图'
  if (!days.length)
    return '请至少添加一个行程'
  for (const [day, { stops }] of days.entries()) {
    for (const [place, { labelName, positionName, textAndpicture }] of stops.entries()) {
      const missing = !labelName ? '未添加标签' : !positionName ? '未添加位置' : textAndpicture.every(({ text, picture }) => isEmpty(text) && !picture.length) && '需要添加文字或图片'
      if (missing)
        return `第${day + 1}天行程${place + 1}${missing}`
    }
  }
  return ''
}

/** The record as the editor sends it. Vehicle, companions and summary belong to the next page. */
export function buildRoadBookBody({ title, filePath, days, topics, topicList }: RoadBook): Partial<RoadBookRecord> {
  const keys = days.map(({ date }) => `${date} 00:00:00`)
  return {
    title,
    filePath,
    itemList: days.map(({ stops }, i) => ({ [keys[i]]: stops })),
    publishStatus: constant.roadBookDraft,
    travelDays: days.length,
    travelStartTime: keys[0] ?? '',
    travelEndTime: keys[keys.length - 1] ?? '',
    topic: topics.join(','),
    topicList,
  }
}
