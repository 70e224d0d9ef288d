import type { Code } from '../records'
import type { UserRecord } from '../session/index'
import dayjs from 'dayjs'
import { isSafeNumber, parse } from 'lossless-json'
import { detailEncrypt } from '../api/login'
import { needed } from '../clients/failure'
import { recordOf, whole } from '../clients/shapes'
import { AESDecrypt } from '../clients/signing'
import { systemParam } from '../dictionary'

/** Reads a user's record, which comes encrypted and with ids longer than a number can hold. */
export async function decryptByAES(pending: Promise<string>): Promise<UserRecord> {
  const encrypted = await pending
  // Without the key nothing can be read, which is a failure and no fault.
  const key = await needed(systemParam(10000026).then(found => found || undefined))
  const text = AESDecrypt(key, encrypted)
  const read = whole(parse(text, null, digits => isSafeNumber(digits) ? Number(digits) : digits))
  // What a page saves of an empty one would take the user's own away.
  const raw = await needed(Promise.resolve(recordOf<UserRecord>(read, {}, ['id'])))
  const record = Object.fromEntries(Object.entries(raw).map(([name, value]) => [name, typeof value === 'number' ? Math.trunc(value) : value]))
  if (raw.birthday)
    record.birthday = dayjs(raw.birthday).format('YYYY-MM-DD')
  return { ...record, id: String(raw.id), oneId: String(raw.oneId ?? '') }
}

/** Any user's record, by his id */
export const appUserDetailApi = (id: Code) => decryptByAES(needed(detailEncrypt({ id })))
