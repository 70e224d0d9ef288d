/*
 * Feeds hand-made messages and conversations to pure functions and compares the text, picture,
 * receiver or name that comes out, so no chat service is needed.
 */
import type { Conversation } from '@tencentcloud/chat'
import { expect, it } from 'vitest'
import { contentOf, conversationOf, partnerOf, receiverOf } from './messages'

const size = (width: number, height: number) => ({ url: `${width}.jpg`, width, height })

// A size is clear when its longer side has 600 px. Of 4000x3000, 198x149 and 960x720 the second
// drops out, and 960 is the narrower of the rest. 300x2000 passes by its height alone. With 90x60
// nothing is clear, so the largest is shown as well.
it.each([
  ['the smallest that is clear', [size(4000, 3000), size(198, 149), size(960, 720)], '960.jpg', '4000.jpg'],
  ['a tall one by its height', [size(300, 2000), size(30, 198)], '300.jpg', '300.jpg'],
  ['a small one as it is', [size(90, 60)], '90.jpg', '90.jpg'],
])('of a picture shows %s, and enlarges the largest', (_, imageInfoArray, url, large) => {
  expect(contentOf({ type: 'TIMImageElem', payload: { imageInfoArray } }).picture).toMatchObject({ url, large })
})

it('names what it cannot show, and keeps to itself what its writer has taken back', () => {
  expect(contentOf({ type: 'TIMTextElem', payload: { text: '发错人了' }, isRevoked: true }).text).toBe('[消息已撤回]')
  // The picture comes without `imageInfoArray`, which counts as an empty list and ends in a name
  // instead of an exception.
  const texts = ['TIMSoundElem', 'TIMCustomElem', 'TIMImageElem'].map(type => contentOf({ type, payload: {} }).text)
  expect(texts).toEqual(['[语音]', '[暂不支持的消息]', '[图片]'])
})

it.each([
  ['42', 'C2C42', { to: '42', conversationType: 'C2C' }],
  ['C2C42', 'C2C42', { to: '42', conversationType: 'C2C' }],
  ['GROUP@TGS#1', 'GROUP@TGS#1', { to: '@TGS#1', conversationType: 'GROUP' }],
])('writes to %s', (id, conversationID, receiver) => {
  expect([conversationOf(id), receiverOf(conversationOf(id))]).toEqual([conversationID, receiver])
})

it('knows with whom somebody talks, and leaves out what the service itself says', () => {
  const talks = [
    { conversationID: 'C2C42', userProfile: { nick: '小满', avatar: 'a' } },
    { conversationID: 'C2C43', userProfile: {} },
    { conversationID: 'GROUP1', groupProfile: { name: '野路', avatar: 'b' } },
    { conversationID: '@TIM#SYSTEM' },
  ] as Conversation[]
  expect(talks.map(talk => partnerOf(talk)?.name)).toEqual(['小满', 'quro用户', '野路', undefined])
})
