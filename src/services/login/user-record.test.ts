/*
 * Gives `appUserDetailApi` encrypted records and checks what it makes of them; a record without an
 * id has to be rejected.
 */
import { expect, it } from 'vitest'
import { answerRequests, ok } from '../../test/uni'
import { AESEncrypt } from '../clients/signing'
import { setTokenExpireTime, setUserToken } from '../session'
import { appUserDetailApi } from './user-record'

const key = '0123456789abcdef'

it.each([
  ['{"id":1750000000000000001,"oneId":7,"nickName":"山野","birthday":null,"level":3.7}', { id: '1750000000000000001', oneId: '7', nickName: '山野', level: 3 }],
  ['{"id":null,"nickName":"山野"}', 'failed'],
  ['{}', 'failed'],
  ['null', 'failed'],
])('of %s comes a user, or nothing that could be saved', async (text, user) => {
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
  answerRequests(({ url }) => ok(url.includes('queryParams') ? [{ 10000026: key }] : AESEncrypt(key, text)))
  expect(await appUserDetailApi(1).catch(() => 'failed')).toEqual(user)
})
