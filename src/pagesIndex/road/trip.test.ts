/*
 * Checks which destination a road book shows, with or without a place on the map, and how its
 * dates read. The cases vary one record whose first day is empty and whose last day has one stop.
 */
import { expect, it } from 'vitest'
import { destinationOf, timeOf } from './trip'

/**
 * One coordinate is text and the other a number, and both must come out as numbers.
 */
const stop = { sort: 1, positionName: '塔公镇', latitude: '30.3', longitude: 101.5, textAndpicture: [] }
const trip = { itemList: [{ '2026-05-01 00:00:00': [] }, { '2026-05-03 00:00:00': [stop] }], travelStartTime: '2026-05-01 00:00:00', travelEndTime: '2026-05-03 00:00:00' }

// Without stops even the author's own coordinates are dropped and only the name stays, as the
// third case shows.
it.each([
  ['the last stop', trip, '塔公镇', 30.3],
  ['the author\'s own choice', { ...trip, endPositionName: '丹巴', endLatitude: '30.9', endLongitude: '101.9' }, '丹巴', 30.9],
  ['a name without a place', { ...trip, itemList: [], endPositionName: '丹巴', endLatitude: '30.9', endLongitude: '101.9' }, '丹巴', undefined],
  ['nothing', { ...trip, itemList: [] }, '', undefined],
])('leads to %s', (_, record, name, latitude) => {
  const destination = destinationOf(record)
  expect([destination.name, destination.place?.latitude]).toEqual([name, latitude])
})

it('says when', () => {
  expect([timeOf(trip), timeOf({ ...trip, travelStartTime: '', travelEndTime: '' })]).toEqual(['2026.05.01-2026.05.03', '-'])
})
