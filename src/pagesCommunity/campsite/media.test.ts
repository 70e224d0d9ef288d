/*
 * Runs small made-up file lists through mediaOf and wallOf to check the grouping, the number of
 * tiles and the count of hidden pictures.
 */
import { expect, it } from 'vitest'
import { mediaOf, wallOf } from './media'

const file = (categoryType: number, fullPath?: string, videoFullPath?: string) => ({ categoryType, fullPath, videoFullPath })

it('media stand together by what they show, and what cannot be shown is left out', () => {
  // The last three files drop out: 97521009 is no known kind, the next has no address, and the
  // last has no categoryType.
  const groups = mediaOf([file(97521003, 'a'), file(97521002, 'b', 'film'), file(97521003, 'c'), file(97521001, 'd'), file(97521009, 'e'), file(97521005), { fullPath: 'f' }])
  expect(groups.map(({ name, images }) => [name, ...images.map(({ images, video }) => video ?? images)])).toEqual([['环境', 'a', 'c'], ['封面', 'film', 'd']])
  expect(mediaOf()).toEqual([])
})

// With 6 pictures shownOf gives 4: the banner, 3 tiles, and 6 - 4 = 2 hidden. Only from 7 on is
// there a second row.
it.each([[1, 0, 0], [2, 0, 1], [3, 0, 2], [4, 3, 0], [6, 3, 2], [7, 6, 0], [9, 6, 2]])('of %i pictures the wall shows %i beside the first, and counts %i', (count, tiles, hidden) => {
  const [group] = mediaOf(Array.from({ length: count }, (_, i) => file(97521001, `p${i}`)))
  const wall = wallOf(group)
  expect([wall.banner.images, wall.tiles.length, wall.hidden]).toEqual(['p0', tiles, hidden])
})

it('a film, which a tap plays, hides no picture', () => {
  const [group] = mediaOf([file(97521002, 'poster', 'film'), file(97521001, 'a'), file(97521001, 'b')])
  expect(wallOf(group)).toMatchObject({ banner: { video: 'film' }, tiles: [{ images: 'a' }, { images: 'b' }], hidden: 0 })
})
