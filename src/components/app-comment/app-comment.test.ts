import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { scrollerKey } from '@/composables/container'
import * as session from '@/services/session'
import { answerRequests, ok } from '@/test/uni'
import AppComment from './app-comment.vue'
import '@/test/widgets'

it('shows another object\'s comments and counters, and keeps those it has when a request fails', async () => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  const counts = (id: string) => ({ likeCount: id, commentCount: 1, collectCount: 0, hasLike: 97022001, hasCollect: 97052002 })
  let failing = false
  answerRequests(({ url, data }) => {
    if (!url.includes('/forward/counts'))
      return ok({ rows: [{ id: data.param.articleId, nickName: '小满', content: `关于 ${data.param.articleId}`, commentTime: '' }], total: 1 })
    if (failing)
      throw new Error('request:fail')
    return ok(counts(/objectId=(\d+)/.exec(url)![1]))
  })
  const section = mount(AppComment, { props: { articleId: '7' }, global: { provide: { [scrollerKey as symbol]: {} } } })
  await flushPromises()
  expect(section.text()).toContain('关于 7')
  await section.setProps({ articleId: '8' })
  await flushPromises()
  expect(section.text()).toContain('关于 8')
  const likes = () => section.findAll('.comments-button')[2].text()
  expect(likes()).toContain('8')
  failing = true
  section.findComponent({ name: 'comment-composer' }).vm.$emit('sent')
  await flushPromises()
  expect(likes()).toContain('8')
})
