/*
 * Checks that withSeries adds the series to links within the app and leaves a full web address
 * alone.
 */
import { expect, it } from 'vitest'
import { withSeries } from './links'

const series = { id: 101, configSer: '岳山Y9', configSerCode: 'Y9', newConfigName: '岳山 Y9' }
const name = encodeURIComponent(series.newConfigName)

// An id that the link has already stays, so 7 is not joined by 101, while vid does not count as
// one.
it.each([
  ['/pagesCar/config/configinfo', `/pagesCar/config/configinfo?configSerCode=Y9&id=101&type=1&seriesName=${name}`],
  ['/pagesIndex/road/detail?id=7', `/pagesIndex/road/detail?id=7&configSerCode=Y9&type=1&seriesName=${name}`],
  ['/a?vid=3', `/a?vid=3&configSerCode=Y9&id=101&type=1&seriesName=${name}`],
  ['https://example.com/a', 'https://example.com/a'],
])('the link %s learns of the series and keeps what it had', (link, address) => {
  expect(withSeries(link, series)).toBe(address)
})
