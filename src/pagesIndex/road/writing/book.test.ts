/*
 * Checks a road book while it is being written: what is found missing, the body that is sent to
 * the server, the way back from a server record, and how pictures are added to and removed from
 * blocks of text. One complete book serves as the base, and each case spoils a part of it. The
 * last test covers the map icons, which depend on the number of stops.
 */
import type { RoadBook } from './book'
import type { RoadBookRecord } from '@/services/api/reading'
import { expect, it } from 'vitest'
import { markersOf } from '@/pagesIndex/road/trip'
import { addPictures, bookOf, buildRoadBookBody, newBook, newStop, removePicture, shownAt, validateRoadBook } from './book'

const told = (text = '雾散了') => [{ text, picture: [], textPictureSort: 1 }]
const stop = { ...newStop(), labelName: '风景', positionName: '垭口', textAndpicture: told() }
const book: RoadBook = { ...newBook('2024-05-01'), title: '看海', filePath: 'a.png', days: [{ date: '2024-05-01', stops: [stop] }, { date: '2024-05-08', stops: [stop, stop, stop] }] }
/**
 * Changes only the third stop of the second day, so the messages must name day 2 and stop 3 and
 * not stop at the sound ones before it.
 */
const with3 = (change: object) => ({ days: [book.days[0], { date: '2024-05-08', stops: [stop, stop, { ...stop, ...change }] }] })

// Where two things are missing, the row also fixes the order: the title is asked for before the
// cover, and the label before the position. Blanks alone count as no text.
it.each<[string, Partial<RoadBook>]>([
  ['', {}],
  ['请输入标题', { title: '  ', filePath: '' }],
  ['请添加封面图', { filePath: '' }],
  ['第2天行程3未添加标签', with3({ labelName: '', positionName: '' })],
  ['第2天行程3未添加位置', with3({ positionName: '' })],
  ['第2天行程3需要添加文字或图片', with3({ textAndpicture: told(' ') })],
])('finds %s missing', (missing, change) => expect(validateRoadBook({ ...book, ...change })).toBe(missing))

it('counts days, not the time between them', () => {
  // The two days lie a week apart, yet the result is 2, one for each day in the list.
  expect(buildRoadBookBody(book)).toMatchObject({ travelDays: 2, travelStartTime: '2024-05-01 00:00:00', travelEndTime: '2024-05-08 00:00:00' })
})

it('goes back as it came, with room for more words below the last pictures', () => {
  const card = { objectType: 13141006, objectParam: '1', path: 'https://x/card.png' }
  const blocks = [{ text: '到了', textPictureSort: 1, picture: [card] }]
  const record = { id: '5', title: '看海', filePath: 'https://x/a.png', topic: '远方', topicList: [{ id: '1', name: '远方' }], itemList: [{ '2024-05-01 00:00:00': [{ ...stop, textAndpicture: blocks }] }] } as unknown as RoadBookRecord
  // Fields that are not named here are ignored, but arrays must have the same length. So the empty
  // block at the end is really required, and the topic's id and name must come back as topicId and
  // topicName.
  expect(buildRoadBookBody(bookOf(record, ''))).toMatchObject({
    filePath: 'https://x/a.png',
    topic: '远方',
    topicList: [{ topicId: '1', topicName: '远方' }],
    itemList: [{ '2024-05-01 00:00:00': [{ textAndpicture: [...blocks, { text: '', picture: [] }] }] }],
  })
})

it('pictures stand below the words that were written last, and take an empty block with them', () => {
  const blocks = [...told('一'), ...told('')]
  const picture = { path: 'k' }
  addPictures(blocks, blocks[0], [picture])
  // A copy is not one of the blocks in the list. The picture lands in the second block, the last
  // one then, and an empty third block with sort 3 follows it.
  addPictures(blocks, { ...blocks[0] }, [picture])
  const counts = () => blocks.map(block => block.picture.length)
  expect([counts(), blocks[2].textPictureSort]).toEqual([[1, 1, 0], 3])
  removePicture(blocks, blocks[0], picture)
  // The first block keeps its words and stays without its picture. This one has no words, so it
  // goes together with its picture, and two of three blocks are left.
  removePicture(blocks, blocks[1], picture)
  expect(counts()).toEqual([0, 0])
})

it('shows what was loaded from its address, not from another phone', () => {
  // The first path is a web address and wins over its old preview. The second is a bare file path,
  // so the preview is shown.
  expect([{ path: 'https://x/a.png', previewUrl: 'blob:old' }, { path: 'files/1.png', previewUrl: 'blob:new' }].map(shownAt)).toEqual(['https://x/a.png', 'blob:new'])
})

it.each([[2, ['dot', 'dot']], [3, ['start', 'dot', 'end']]])('marks %d stops on the map', (count, icons) => {
  // The same stop is repeated, so the icons can differ only by position and number.
  const days = [{ date: '2024-05-01', stops: Array.from({ length: count }, () => stop) }]
  expect(markersOf(days).map(({ iconPath }) => iconPath)).toEqual(icons.map(icon => `/static/route/${icon}.png`))
})
