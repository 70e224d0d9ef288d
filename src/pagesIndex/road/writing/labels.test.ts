/*
 * Checks which label wins when one is typed and another chosen, and how long a fetched list is
 * answered from storage. The second test moves a mocked clock and counts the requests.
 */
import { expect, it, vi } from 'vitest'
import { setTokenExpireTime, setUserToken } from '@/services/session'
import { answerRequests, ok } from '@/test/uni'
import { itineraryLabels, labelOf } from './labels'

const chosen = { id: '1', name: '风景' }

it.each([
  ['日落', chosen, { id: null, name: '日落' }],
  ['', chosen, chosen],
  ['日落 A', chosen, '标签名只能输入中文'],
  ['', undefined, '请选择一个标签或输入标签名'],
])('takes "%s" over what is chosen', (text, choice, label) => expect(labelOf(text, choice)).toEqual(label))

it('asks again after two hours', async () => {
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
  const answer = vi.fn(() => ok([{ id: '1', labelName: '风景', cover: 'c', labelDescri: 'd' }]))
  answerRequests(answer)
  const now = Date.now()
  // The list is stored with the first step's mocked time. An age of 7_199_999 ms still passes the
  // strict comparison, 7_200_000 does not, so the second request falls there.
  for (const [later, calls] of [[0, 1], [7_199_999, 1], [7_200_000, 2]]) {
    vi.spyOn(Date, 'now').mockReturnValue(now + later)
    expect(await itineraryLabels()).toEqual([{ id: '1', name: '风景', cover: 'c', desc: 'd' }])
    expect(answer).toHaveBeenCalledTimes(calls)
  }
  vi.restoreAllMocks()
})
