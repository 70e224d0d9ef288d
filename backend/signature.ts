import { createCipheriv, createHash } from 'node:crypto'

const sha256 = (text: string) => createHash('sha256').update(text, 'utf8').digest('hex')

/** What a request's signature must be, from its path and its decoded query fields. */
export function expectedSignature(path: string, fields: Record<string, string>, secret: string): string {
  const written: Record<string, string> = {}
  // The client signs a text, in which "&" and "=" inside a value part it like those between fields.
  for (const pair of Object.entries(fields).map(([name, value]) => `${name}=${value}`).join('&').split('&')) {
    const [name, value = ''] = pair.split('=')
    written[name] = value
  }
  const canonical = path + Object.keys(written).sort().map(name => `${name}=${written[name]}`).join('&')
  const cipher = createCipheriv('aes-256-ecb', sha256(secret).slice(0, 32), null)
  const sealed = cipher.update(canonical, 'utf8', 'base64') + cipher.final('base64')
  return sha256([secret, fields.timestamp, fields.nonce, sealed].sort().join(''))
}
