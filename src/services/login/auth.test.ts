/*
 * Holds each request for the user record open and answers it by hand, so an old answer can arrive
 * after a local change or a newer answer.
 */
import type { UserRecord } from '../session/index'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { setUserInfo, user } from '../session/index'
import { useAuthStore } from './auth'

/**
 * Hoisted because `vi.mock` runs before the imports; `answers[n]` settles call n, counted from 0.
 */
const answers = vi.hoisted((): ((record: UserRecord) => void)[] => [])
vi.mock('./user-record', () => ({ appUserDetailApi: () => new Promise(done => answers.push(done)) }))

it('a record that was asked for before a change does not undo it', async () => {
  setActivePinia(createPinia())
  setUserInfo({ id: '7', customizeInviteCode: '' })
  const { refreshUser } = useAuthStore()
  const old = { id: '7', customizeInviteCode: '' }

  const before = refreshUser()
  setUserInfo({ customizeInviteCode: 'Camp2026abcD' })
  const after = refreshUser()
  answers[0](old)
  expect(await before).toEqual(old)
  expect(user.value.customizeInviteCode).toBe('Camp2026abcD')

  // Call 2 is answered before call 1, so the late '山' must not replace '山野行者'.
  const last = refreshUser()
  answers[2]({ id: '7', nickName: '山野行者' })
  await last
  answers[1]({ id: '7', nickName: '山' })
  await after
  expect(user.value.nickName).toBe('山野行者')
})
