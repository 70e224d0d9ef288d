import { AES, ECB, Pkcs7, SHA256, Utf8 } from 'crypto-es'

const hex = (length: number) => Array.from({ length }, () => Math.floor(Math.random() * 16).toString(16)).join('')

/** A random version-4 UUID in lower case. */
export const uuid = () => `${hex(8)}-${hex(4)}-4${hex(3)}-${'89ab'[Math.floor(Math.random() * 4)]}${hex(3)}-${hex(12)}`

export const UUIDFast = () => uuid().toUpperCase()

/** AES-ECB with PKCS#7 under the key's text, as Base64. Of a record only the named fields, or all, in place. */
export function AESEncrypt<T>(key: string, value: T, fields?: string[]): T {
  if (!key)
    return undefined as T
  if (value && typeof value === 'object') {
    const record = value as Record<string, unknown>
    for (const name of Object.keys(record)) {
      if (!fields || fields.includes(name) || (record[name] && typeof record[name] === 'object'))
        record[name] = AESEncrypt(key, record[name], fields)
    }
    return value
  }
  return AES.encrypt(Utf8.parse(String(value)), Utf8.parse(key), { mode: ECB, padding: Pkcs7 }).toString() as T
}

export function AESDecrypt(key: string, text: string): string {
  return AES.decrypt(text, Utf8.parse(key), { mode: ECB, padding: Pkcs7 }).toString(Utf8)
}

const ascending = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0)
export const digest = (text: string) => SHA256(text).toString()

/** Signs a path with its query, both in plain text: what the server reads after decoding. */
export function getSignature(text: string, secret: string, timestamp: string, nonce: string): string | false {
  if (!nonce)
    return false
  const split = text.indexOf('?')
  const path = split < 0 ? text : text.slice(0, split)
  const fields = new Map(split < 0
    ? []
    : text.slice(split + 1).split('&').map((pair) => {
        const [name, value = ''] = pair.split('=')
        return [name, value] as const
      }))
  const canonical = path + [...fields.keys()].sort(ascending).map(name => `${name}=${fields.get(name)}`).join('&')
  const cipher = AESEncrypt(digest(secret).slice(0, 32), canonical)
  return digest([secret, timestamp, nonce, cipher].sort(ascending).join(''))
}
