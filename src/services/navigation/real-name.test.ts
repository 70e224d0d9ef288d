/*
 * Covers the way to the proof of a real name and back: the address of the waiting page is written,
 * read again from a query, and opened. The final test checks how the user's record tells that the
 * name is proved.
 */
import { expect, it, vi } from 'vitest'
import { getCurrentPageReturnUrl, isRealNameVerified, navigateByReturnUrl, parseReturnUrl } from './real-name'

const from = encodeURIComponent('探享')

// Empty fields such as "isPreview=" are left out and a missing slash is added, while an empty
// address stays empty.
it.each([
  [`/pagesIndex/road/new?id=12&from=${from}&isPreview=`, `/pagesIndex/road/new?id=12&from=${from}`],
  ['pagesIndex/road/new', '/pagesIndex/road/new'],
  ['', ''],
])('leads back to %s', (fullPath, url) => {
  vi.stubGlobal('getCurrentPages', () => [{ $page: { fullPath } }])
  expect(getCurrentPageReturnUrl()).toBe(url)
})

// A text that begins with a slash is not decoded again, or "%20" would turn into a space. A broken
// sequence comes back as it was.
it.each([
  ['/a?b=%20', '/a?b=%20'],
  ['%2Fa%3Fb%3D1', '/a?b=1'],
  ['%E4%A', '%E4%A'],
  [undefined, ''],
])('reads %s as an address', (text, url) => expect(parseReturnUrl(text)).toBe(url))

it('begins anew with the page that waits, and in other ways where that fails', () => {
  expect(navigateByReturnUrl('')).toBe(false)
  // Fails at once, which drives the chain from reLaunch over redirectTo to navigateTo within the
  // one call.
  const refuse = ({ fail }: any) => fail({ errMsg: 'no' })
  vi.mocked(uni.reLaunch).mockImplementation(refuse)
  vi.mocked(uni.redirectTo).mockImplementation(refuse)
  // True means that there was an address to go to, not that a jump succeeded.
  expect(navigateByReturnUrl('/a')).toBe(true)
  expect(uni.navigateTo).toHaveBeenCalledWith(expect.objectContaining({ url: '/a' }))
})

it('takes the code for yes as a number or as a text', () => {
  expect([{ isVerify: '12781001' }, { isVerify: 12781001 }, { isVerify: 12781002 }, {}, undefined].map(isRealNameVerified)).toEqual([true, true, false, false, false])
})
