/*
 * Mounts a content card and checks where a tap leads, how many pictures show, and how its counters
 * follow the user and other pages. Another page's message is played by calling the listener that
 * the card gave to the mocked `uni.$on`, so the card must be mounted before that listener is
 * looked up.
 */
import type { ContentCardRecord } from '@/services/api/feeds'
import { mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { detailChange } from '@/composables/use-reactions'
import { refreshToken, setUserInfo, setUserToken } from '@/services/session'
import { answerRequests, ok, went } from '@/test/uni'
import ContentCard from './content-card.vue'
import '@/test/widgets'

function show(card: Partial<ContentCardRecord>, props: object = {}) {
  return mount(ContentCard, { props: { card: { objectId: '9', title: '标题', ...card }, at: '社区', ...props }, global: { plugins: [createPinia()] } })
}

const picked = (urls: number) => ({ contentFileDTOList: Array.from({ length: urls }, (_, i) => ({ fileUrl: `p${i}` })) })

// The type may be text or a number, and a missing one opens as an article. The club's id is left
// out when its title is missing. An unknown type still emits `cardEvent` but leads nowhere.
it.each([
  ['an article', { objectType: '97011001' }, { channel: 'article' }, '/pagesIndex/recommend/detail?id=9&from=%E7%A4%BE%E5%8C%BA&channel=article'],
  ['a club\'s article', {}, { clubId: '3', clubTitle: 'A&B' }, '/pagesIndex/recommend/detail?id=9&from=%E7%A4%BE%E5%8C%BA&clubId=3&clubTitle=A%26B'],
  ['an article of a club without name', {}, { clubId: '3' }, '/pagesIndex/recommend/detail?id=9&from=%E7%A4%BE%E5%8C%BA'],
  ['a road book', { objectType: 97011002 }, {}, '/pagesIndex/road/detail?id=9&from=%E7%A4%BE%E5%8C%BA'],
  ['a video', { objectType: 97011004 }, {}, '/pages/index/components/video/detail?id=9&from=%E7%A4%BE%E5%8C%BA'],
  ['an unknown kind', { objectType: 97011099 }, {}, undefined],
])('%s opens', async (_, card, props, url) => {
  const card_ = show(card, props)
  await card_.find('.card-title').trigger('click')
  expect(card_.emitted('cardEvent')).toHaveLength(1)
  expect(went()).toEqual(url ? [url] : [])
})

it.each([[0, 0, ''], [1, 1, '1'], [3, 1, '3'], [9, 4, '9']])('of %i pictures %i show', (all, shown, badge) => {
  const card = show(picked(all))
  expect(card.findAll('.pictures-one')).toHaveLength(shown)
  // Where no badge exists the left side is false, hence `badge || false` for the empty text.
  expect(card.find('.pictures-count').exists() && card.find('.pictures-count').text()).toBe(badge || false)
})

it('shows a star at once, and takes it back after a refusal', async () => {
  setUserToken('token')
  refreshToken()
  setUserInfo({ id: '1' })
  // The refusal comes after 50 ms, as `setTimeout` hands its third argument to `done`. That leaves
  // time to see 3 before the count falls back to 2.
  answerRequests(({ url }) => url.includes('usercollect') ? new Promise(done => setTimeout(done, 50, { resultCode: 500, message: '忙' })) : ok(null))
  const card = show({ collectCount: 2, isCollect: 12781002 })
  const star = () => card.find('.counts-collect').text()
  await card.find('.counts-collect').trigger('click')
  expect(star()).toContain('3')
  await vi.waitFor(() => expect(star()).toContain('2'))
})

it('asks how a like has ended whose page has closed before it could tell', async () => {
  setUserToken('token')
  refreshToken()
  answerRequests(() => ok({ likeCount: 4 }))
  const card = show({ likeCount: 4 })
  const likes = () => card.findAll('.counts-one')[2].text().replace(/\D/g, '')
  const [, hear] = vi.mocked(uni.$on).mock.calls.find(([name]) => name === detailChange)!
  vi.useFakeTimers()
  // With `open` the like has not ended yet: 5 shows at once, and when no further message follows,
  // the server's 4 replaces it.
  hear({ articleId: '9', likeCount: 5, hasLike: 12781001, open: true })
  await card.vm.$nextTick()
  expect(likes()).toBe('5')
  await vi.advanceTimersByTimeAsync(11_000)
  vi.useRealTimers()
  await vi.waitFor(() => expect(likes()).toBe('4'))
})

it('hears what another page has done, field by field, and forgets it with a new record', async () => {
  const card = show({ likeCount: '', commentCount: 2, isLike: 12781002 })
  const counts = () => card.findAll('.counts-one').map(one => one.text().replace(/\D/g, ''))
  const [, hear] = vi.mocked(uni.$on).mock.calls.find(([name]) => name === detailChange)!
  // Each message holds some of the fields, and the second must not undo the first. The one for
  // article 8 must change nothing here.
  hear({ articleId: '9', commentCount: 3 })
  hear({ articleId: '9', likeCount: 1, hasLike: 12781001 })
  hear({ articleId: '8', commentCount: 77 })
  await card.vm.$nextTick()
  expect(counts()).toEqual(['0', '3', '1', '0'])
  // The new record has no like count, so the 1 heard before must be gone, and its own 5 replaces
  // the 3.
  await card.setProps({ card: { objectId: '9', commentCount: 5 } })
  expect(counts()).toEqual(['0', '5', '0', '0'])
})
