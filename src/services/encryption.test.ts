import { Buffer } from 'node:buffer'
import { createDecipheriv, createHash } from 'node:crypto'
import { expect, it, vi } from 'vitest'
import { config } from './config'
import { encryptData, payCode } from './encryption'

const key = vi.hoisted(() => 'k3'.repeat(16))
vi.mock('./config', async original => ({ config: { ...(await original<typeof import('./config')>()).config, identityKey: key } }))

function open(cipher: 'aes-256-ecb' | 'aes-256-cbc', secret: Buffer, iv: Buffer | null, text: Buffer) {
  const decipher = createDecipheriv(cipher, secret, iv)
  return decipher.update(text, undefined, 'utf8') + decipher.final('utf8')
}

const md5 = (...parts: Uint8Array[]) => createHash('md5').update(Buffer.concat(parts)).digest()

it('partners read an identity with the key, scanners a code with the key and its salt', async () => {
  expect(open('aes-256-ecb', Buffer.from(key), null, Buffer.from(await encryptData('9007'), 'base64'))).toBe('"9007"')

  vi.spyOn(Date, 'now').mockReturnValue(1767225600000)
  const codes = await Promise.all([payCode('13800138000'), payCode('13800138000')])
  expect(codes[0]).not.toBe(codes[1])
  const code = Buffer.from(codes[0], 'base64')
  expect(code.subarray(0, 8).toString()).toBe('Salted__')
  const seed = [Buffer.from(key), code.subarray(8, 16)]
  const first = md5(...seed)
  const second = md5(first, ...seed)
  expect(open('aes-256-cbc', Buffer.concat([first, second]), md5(second, ...seed), code.subarray(16))).toBe(JSON.stringify('{"phone":"13800138000","timestamp":1767225600000}'))
})

it('without a key nothing is made that anybody could read', async () => {
  Object.assign(config, { identityKey: '' })
  expect([await encryptData('9007'), await payCode('13800138000')]).toEqual(['', ''])
})
