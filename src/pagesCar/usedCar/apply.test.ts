/*
 * Checks the two input rules, and how `applyOf` picks between the names in the lists and the
 * owner's own words.
 */
import { expect, it } from 'vitest'
import { applyOf, isMileage, isOwnersMobile, nothing, OTHER } from './apply'

it.each([
  ['13800138000', true],
  ['14200138000', false],
  ['15400138000', false],
  ['16600138000', true],
  ['17900138000', false],
  ['19400138000', false],
  ['1380013800', false],
])('%s is an owner\'s mobile number: %s', (text, good) => expect(isOwnersMobile(text)).toBe(good))

it.each([['3', true], ['3.5', true], ['120.0', true], ['3.25', false], ['12.', false], ['.5', false]])('a mileage of %s passes: %s', (text, good) => expect(isMileage(text)).toBe(good))

/**
 * `chosen` and `written` differ in every field, so a result shows which of them it came from.
 */
const chosen = { series: '岳山 Y9', groupName: '远行版', colorName: '赤岩铜' }
const written = { series: '老款', groupName: '自改', colorName: '军绿' }

// From the second row on, OTHER moves up from colour to model to series. What lies below it comes
// from `written`, even where its own code is empty.
it.each([
  ['what the lists name', { seriesId: 101, modelId: 1011, color: 'copper' }, chosen],
  ['a colour of his own', { seriesId: 101, modelId: 1011, color: OTHER }, { ...chosen, colorName: '军绿' }],
  ['a model and its colour', { seriesId: 101, modelId: OTHER, color: '' }, { ...written, series: '岳山 Y9' }],
  ['a series with all below it', { seriesId: OTHER, modelId: '', color: '' }, written],
])('an owner offers %s', (_, choice, told) => {
  const apply = applyOf({ ...nothing, ...written, ...choice, licenseDate: '2019-07' }, chosen)
  expect(apply).toMatchObject({ ...told, brand: 'QURO', modelYear: '', licenseDate: '2019-07-01', planToNewVehicle: null, msrp: null })
  // The codes serve the form alone and must not reach the request.
  expect(apply).not.toHaveProperty('seriesId')
})
