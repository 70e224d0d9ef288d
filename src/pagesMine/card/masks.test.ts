/*
 * Checks both masks by examples, including inputs that come back unchanged.
 */
import { expect, it } from 'vitest'
import { maskName, maskNumber } from './masks'

it.each([['周小山', '**山'], ['林', '林'], ['', '']])('the name %s reads %s', (name, masked) => expect(maskName(name)).toBe(masked))

// Fewer than eight characters, or a letter in the middle, leave the number as it is; a middle of
// digits becomes ten stars, whatever its length.
it.each([
  ['51010719900520123X', '510**********123X'],
  ['510107900520123', '510**********0123'],
  ['H01234567', 'H01**********4567'],
  ['E1234', 'E1234'],
  ['510AB719900520123X', '510AB719900520123X'],
])('the number %s reads %s', (number, masked) => expect(maskNumber(number)).toBe(masked))
