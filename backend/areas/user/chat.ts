/** What the chat service knows of a user who has never written before. */
import { app } from '../../server'
import { userOf } from '../community/people'

app.get('/chat/profile', (c) => {
  const user = userOf(c.req.query('id') ?? '')
  return c.json({ nick: user?.nickName ?? '', avatar: user?.icon ?? '' })
})
