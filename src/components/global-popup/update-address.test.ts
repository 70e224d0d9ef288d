/*
 * Checks which addresses pass as updates when one host is allowed; upper case in its name makes no
 * difference.
 */
import { expect, it } from 'vitest'
import { isUpdateAddress } from './update-address'

// After the host only a port, `/`, `?`, `#` or the end may follow, so `@` or a backslash there is
// refused.
it.each([
  ['https://download.quro.example/quro.apk', true],
  ['https://DOWNLOAD.quro.example?v=2', true],
  ['http://download.quro.example/quro.apk', false],
  ['https://download.quro.example.evil.cn/quro.apk', false],
  ['https://download.quro.example@evil.cn/quro.apk', false],
  ['https://evil.cn/https://download.quro.example/', false],
  ['https://evil.cn\\@download.quro.example/', false],
])('%s is an update: %s', (address, allowed) => {
  expect(isUpdateAddress(address, ['download.quro.example'])).toBe(allowed)
})
