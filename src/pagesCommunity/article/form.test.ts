/*
 * Sends a stored draft through formOf and on through buildArticleBody to check the request that
 * results, then checks which missing field gapIn names first.
 */
import { expect, it } from 'vitest'
import { buildArticleBody, formOf, gapIn, newForm } from './form'

it('an article goes back as it came', () => {
  const content1 = [
    { content_type: 13141003, file_name: 'https://x/1.png', ref_file_name: 'k1' },
    { content_type: '13141004', file_name: 'https://x/f.mp4', ref_cover: 'kf', first_screen_pic: 'https://x/f.jpg' },
    { content_type: 13141003, file_name: 'https://x/2.png', ref_file_name: 'k2' },
  ]
  const form = formOf({ content1, content2: { title: '信', content: '你好', cover: 'https://x/c.png', ref_cover: 'kc', city: '3101' } }, ['远方', '露营'])
  // The film is second in content1, yet formOf puts it first, and its tile takes first_screen_pic
  // before ref_cover.
  expect(form.attach[0]).toMatchObject({ type: 'video', previewUrl: 'https://x/f.jpg' })
  const body = buildArticleBody(form)
  expect(body).toMatchObject({ attach: '["k1","k2"]', articleVideoReqDTOS: [{ fileName: 'https://x/f.mp4', taskId: '' }], cover: 'kc', city: '3101', province: '', topicLabel: '远方,露营', rangeType: 97481001 })
  // toMatchObject ignores extra keys, so the absence of cover_img has to be checked by itself.
  expect(body).not.toHaveProperty('cover_img')
})

it.each([
  ['请输入文章标题', {}],
  ['请输入正文内容', { title: '信' }],
  ['请上传封面图', { title: '信', content: '你好' }],
  ['', { title: '信', content: '你好', cover: 'k' }],
])('says "%s" first', (gap, fields) => expect(gapIn({ ...newForm(), ...fields })).toBe(gap))
