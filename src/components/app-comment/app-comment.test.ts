/*
 * Mounts the comment section with faked answers to its requests and checks what stays on screen
 * when it loads again. The request handlers read variables that the tests change midway, which is
 * how a failure or a new reply comes in. The composer's `sent` event sets off the reload, and its
 * requests must have ended before the text is read.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { scrollerKey } from '@/composables/container'
import * as session from '@/services/session'
import { constant } from '@/services/words/constant'
import { answerRequests, ok } from '@/test/uni'
import AppComment from './app-comment.vue'
import '@/test/widgets'

it('shows another object\'s comments and counters, and keeps those it has when a request fails', async () => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  // The like count is the object's own id, so an 8 in the button proves that the counters are
  // those of article 8 and not of 7.
  const counts = (id: string) => ({ likeCount: id, commentCount: 1, collectCount: 0, hasLike: 97022001, hasCollect: 97052002 })
  let failing = false
  answerRequests(({ url, data }) => {
    if (!url.includes('/forward/counts'))
      return ok({ rows: [{ id: data.param.articleId, nickName: '小满', content: `关于 ${data.param.articleId}`, commentTime: '' }], total: 1 })
    // The list has been answered above, so just the counters fail from here on.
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

it('an opened thread stays open when the list loads anew, with the reply that has come', async () => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  const replies = ['一', '二'].map(content => ({ id: content, content, commentTime: '' }))
  answerRequests(({ url, data }) => {
    if (url.includes('/forward/counts'))
      return ok({})
    // A request for the replies of a thread gets them all. The other one gets a comment with its
    // first reply and a count of 2, which leaves something to open.
    const all = data.param.commentType === constant.comment
    return ok({ rows: all ? replies : [{ id: '1', content: '问', commentTime: '', twoComment: replies.slice(0, 1), twoCommentCount: replies.length }], total: 1 })
  })
  const section = mount(AppComment, { props: { articleId: '7' }, global: { provide: { [scrollerKey as symbol]: {} } } })
  await flushPromises()
  const show = (shown: string[]) => vi.waitFor(() => expect(section.findAll('.comment-two .comment-text').map(reply => reply.text())).toEqual(shown), 5000)
  await section.find('.comment-more').trigger('click')
  await show(['一', '二'])
  // What has just been asked for is asked for again only a moment later.
  await new Promise(done => setTimeout(done, 10))
  // The handler reads this same array, so the next load finds three replies.
  replies.push({ id: '三', content: '三', commentTime: '' })
  section.findComponent({ name: 'comment-composer' }).vm.$emit('sent')
  await show(['一', '二', '三'])
})
