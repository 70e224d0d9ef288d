import { AES } from 'crypto-es'
import { insideHost } from '@/platform'
import { TREE_KEY } from '@/platform/bridge'
import { askApp } from '@/platform/hosted'
import { AESEncrypt } from './clients/signing'
import { config } from './config'

/**
 * A value's JSON as only the maker's partners and scanners read it; nothing in a build without the key. Salted, it differs
 * each time and opens like a file of `openssl enc -aes-256-cbc -md md5`. Only the app holds the key, so pages of the page tree have it do this.
 */
export async function encryptData(value: unknown, form: 'plain' | 'salted' = 'plain'): Promise<string> {
  if (insideHost)
    return askApp(TREE_KEY.ENCRYPT, { value, form })
  if (!config.identityKey)
    return ''
  const text = JSON.stringify(value)
  return form === 'salted' ? AES.encrypt(text, config.identityKey).toString() : AESEncrypt(config.identityKey, text)
}

/** What scanners at a counter read of somebody who pays with points: they want the record's JSON as a text, in JSON once more. */
export const payCode = (phone?: string) => encryptData(JSON.stringify({ phone, timestamp: Date.now() }), 'salted')
