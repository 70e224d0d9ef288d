/*
 * Checks how rows of the points lists read, by sending made-up answers through the real requests.
 */
import { beforeEach, expect, it } from 'vitest'
import { setTokenExpireTime, setUserToken } from '@/services/session'
import { answerRequests, ok } from '@/test/uni'
import * as kinds from './kinds'

// A session that is valid for one more day, 86,400,000 ms, so the requests are made as for a
// logged-in user.
beforeEach(() => {
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
})

// An inPoint of 0 gives way to the outPoint of 7, a row without any amount reads '--', and only
// earned points have a note.
it.each([
  ['earned', { inPoint: 5, inTime: '2026-05-01', rate: 1.5 }, ['+5', '2026-05-01', '等级特权：积分*1.5倍']],
  ['earned', { inPoint: 0, outPoint: 7 }, ['+7', '', '']],
  ['spent', { expirePoint: 9, outTime: '2026-05-02' }, ['-9', '2026-05-02', undefined]],
  ['expiring', { expirePoint: 3, invalidTime: '2026-06-01' }, ['3', '2026-06-01到期', undefined]],
  ['expiring', { invalidTime: null }, ['--', '', undefined]],
] as const)('%s: %o reads %o', async (kind, row, line) => {
  answerRequests(() => ok({ rows: [row], total: 1 }))
  const { rows: [{ amount, time, note }] } = await kinds[kind].ask({ numb: 1, size: 20 })
  expect([amount, time, note]).toEqual(line)
})
