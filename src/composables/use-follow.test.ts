/*
 * Mounts the real follow button over a reactive record, taps it, and compares its label before and
 * after with what it emits and what the back end was asked. Requests are answered by a stub that
 * reads `answer` at the time of the call, so a test sets it before the tap. Later tests join the
 * buttons through a small event bus, to see a change in one reach another that shows the same
 * person.
 */
import type { FollowRules } from './use-follow'
import type { Publisher } from '@/services/api/social'
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import FollowButton from '@/components/follow-button/follow-button.vue'
import { refreshToken, setUserInfo, setUserToken } from '@/services/session'
import { answerRequests, ok } from '@/test/uni'
import { publisherRules } from './use-follow'
import '@/test/widgets'

let asked: unknown[]
let answer: unknown

beforeEach(() => {
  setUserToken('token')
  refreshToken()
  setUserInfo({ id: '1' })
  asked = []
  answer = ok(null)
  answerRequests(({ url, data }) => {
    if (!url.includes('userFocus'))
      return ok(null)
    // The flag travels in the address and the target in the body, so both are kept to compare.
    asked.push([/focusFlag=(\d+)/.exec(url)![1], data])
    return answer
  })
})

const says = (confirm: boolean) => vi.mocked(uni.showModal).mockImplementationOnce(({ success }: any) => success({ confirm }))

/** The button before and after a tap, and what it has told */
async function tap<T extends object>(record: T, rules: FollowRules<T>) {
  // The new relation is written into the record itself, so it has to be reactive for the label to
  // change.
  const button = mount(FollowButton as any, { props: { record: reactive(record), rules } })
  const before = button.text()
  await button.find('.app-button').trigger('click')
  await new Promise(done => setTimeout(done, 20))
  // The last entry holds the arguments of the first `followed` event, or `undefined` where none
  // was emitted.
  return [before, button.text(), button.emitted('followed')?.[0]]
}

const member: FollowRules<{ menber_id: string, is_friend: string }> = {
  userId: ({ menber_id }) => menber_id,
  field: 'is_friend',
  labels: { 0: '关注', 1: '已关注', 2: '互相关注' },
  followed: '1',
  unfollowed: '0',
  toasts: { follow: '关注成功', unfollow: '取消关注' },
}

// The first record is unfollowed without a question, as its rules have none, and is named by its
// user id. The second has no relation yet, which counts as unfollowed, and its `signatureId` 89 is
// sent in place of the publisher 8.
it('each area has its own relations, words and target', async () => {
  expect(await tap({ menber_id: '7', is_friend: '2' }, member)).toEqual(['互相关注', '关注', [false]])
  expect(uni.showToast).toHaveBeenLastCalledWith(expect.objectContaining({ title: '取消关注' }))
  expect(uni.showModal).not.toHaveBeenCalled()
  expect(await tap<Publisher>({ publisher: '8', signatureId: '89' }, publisherRules)).toEqual(['关注', '已关注', [true]])
  expect(asked).toEqual([['97061002', { focusType: 97561001, focusUserId: '7' }], ['97061001', { focusType: 97561002, focusUserId: '89' }]])
})

// '9' is not among the labels: it falls back to `unfollowed`, so a tap follows, or to `otherwise`
// '2', so a tap unfollows.
it('a relation that nobody knows counts as its area says', async () => {
  expect(await tap({ menber_id: '7', is_friend: '9' }, member)).toEqual(['关注', '已关注', [true]])
  expect(await tap({ menber_id: '7', is_friend: '9' }, { ...member, otherwise: '2' })).toEqual(['互相关注', '关注', [false]])
})

it('a follow ends only after a yes, and not when the back end refuses', async () => {
  const friend = () => tap<Publisher>({ publisher: '8', isFriend: 98901001 }, publisherRules)
  says(false)
  expect(await friend()).toEqual(['互相关注', '互相关注', undefined])
  expect(asked).toEqual([])
  says(true)
  // The request goes out this time, and the refusal brings back the mutual relation, with no event
  // emitted.
  answer = { resultCode: 500, message: '忙' }
  expect(await friend()).toEqual(['互相关注', '互相关注', undefined])
  expect(asked).toHaveLength(1)
})

// The publisher has the id of the user set up before each test.
it('nobody follows himself', () => {
  expect(mount(FollowButton as any, { props: { record: { publisher: '1' }, rules: publisherRules } }).find('.app-button').exists()).toBe(false)
})

const listed: FollowRules<{ id: string, relation: string }> = { userId: ({ id }) => id, field: 'relation', labels: { no: '关注', yes: '已关注', both: '互相关注' }, followed: 'yes', unfollowed: 'no' }

/** Buttons elsewhere hear what one of them tells. */
function hearEachOther() {
  // Call this before mounting, since a button registers its listener as it is set up. An emit
  // reaches the sender's own listener too, which finds its relation already changed.
  const heard: [name: string, hear: (payload: unknown) => void][] = []
  vi.mocked(uni.$on).mockImplementation((name, hear) => void heard.push([name as string, hear]))
  vi.mocked(uni.$emit).mockImplementation((told, payload) => heard.forEach(([name, hear]) => name === told && hear(payload)))
}

// The tapped button tells both ids, 8 and 89; the entry knows 89 alone, and one match is enough.
it('whoever follows an official account by its words follows it in every list', async () => {
  hearEachOther()
  const entry = mount(FollowButton as any, { props: { record: reactive({ id: '89', relation: 'no' }), rules: listed } })
  await tap<Publisher>({ publisher: '8', signatureId: '89' }, publisherRules)
  expect(entry.text()).toBe('已关注')
})

it('every list hears of it before the answer comes, and again where it is a refusal', async () => {
  hearEachOther()
  const entry = mount(FollowButton as any, { props: { record: reactive({ id: '8', relation: 'both' }), rules: listed } })
  let refuse = (_: unknown) => {}
  // The answer stays open until `refuse` is called, so the first check sees the entry changed by
  // the tap alone.
  answer = new Promise(done => refuse = done)
  says(true)
  await tap<Publisher>({ publisher: '8', isFriend: 98901001 }, publisherRules)
  expect(entry.text()).toBe('关注')
  refuse({ resultCode: 500, message: '忙' })
  await new Promise(done => setTimeout(done, 20))
  // 'both' comes from what the entry remembered before the change; the event says only that he
  // follows, which by itself would give 'yes'.
  expect(entry.text()).toBe('互相关注')
})

// The unfollow request times out, so `change` ends before its own `onChange`. The emitted `false`
// comes from `renew`, which asks for the relation and is told that he does not follow.
it('where nobody has heard that he follows no more, his list hears of it all the same', async () => {
  answerRequests(({ url }) => {
    if (url.includes('isFocusUser'))
      return ok(false)
    throw new Error('request:fail timeout')
  })
  says(true)
  expect(await tap<Publisher>({ publisher: '8', isFriend: 98901001 }, publisherRules)).toEqual(['互相关注', '关注', [false]])
})
