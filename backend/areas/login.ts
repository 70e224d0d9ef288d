import { createCipheriv } from 'node:crypto'
import { main, openSession, Refusal } from '../server'
import { world } from '../world'
import { params } from './common'

const WEEK = 7 * 86400_000

main.get('/loginpage/v1/quickLogin', () => ({ token: openSession(), user: { id: 0, expireTime: Date.now() + WEEK } }))

/** The user's record goes out sealed, its ids as numbers that only an exact reader keeps. */
main.get('/appuser/v1/detailEncrypt/{id}', ({ params: { id } }) => {
  const user = world.users.find(user => user.id === id)
  if (!user)
    throw new Refusal(500, '用户不存在')
  const text = JSON.stringify({ ...user, birthday: Date.parse(String(user.birthday)) }).replace(/"(id|oneId)":"(\d+)"/g, '"$1":$2')
  const cipher = createCipheriv('aes-128-ecb', params[10000026], null)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
})
