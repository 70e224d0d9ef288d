/** What a message holds, for those who read it. */
import type { Conversation, Message } from '@tencentcloud/chat'
import { maxBy, minBy } from 'es-toolkit'

const isGroup = (conversationID: string) => conversationID.startsWith('GROUP')

/** "C2C" and a user's id or "GROUP" and a group's; a bare id is a user's. */
export const conversationOf = (id = '') => /^(?:C2C|GROUP)/.test(id) ? id : `C2C${id}`

/** Whom a message for a conversation goes to */
export const receiverOf = (conversationID: string) => ({ to: conversationID.replace(/^(?:C2C|GROUP)/, ''), conversationType: isGroup(conversationID) ? 'GROUP' : 'C2C' })

/** With whom somebody talks; nothing for the service's own notices. */
export function partnerOf({ conversationID, userProfile, groupProfile, remark }: Conversation) {
  if (isGroup(conversationID))
    return { name: groupProfile?.name || '群聊', face: groupProfile?.avatar }
  if (conversationID.startsWith('C2C'))
    return { name: remark || userProfile?.nick || 'quro用户', face: userProfile?.avatar }
}

interface PictureSize { url: string, width: number, height: number }

export interface Content {
  text?: string
  /** To be shown, and to be enlarged */
  picture?: PictureSize & { large: string }
}

/** Kinds of messages that other clients of the service send, and this one only names */
const others: Record<string, string> = {
  TIMSoundElem: '[语音]',
  TIMVideoFileElem: '[视频]',
  TIMFileElem: '[文件]',
  TIMFaceElem: '[表情]',
  TIMLocationElem: '[位置]',
  TIMRelayElem: '[聊天记录]',
}

/** px that a picture in a chat should have at least */
const CLEAR = 600

/** In place of what its writer has taken back, which some clients of the service can do */
export const RECALLED = '[消息已撤回]'

export function contentOf({ type: kind, payload, isRevoked }: Pick<Message, 'payload'> & { type: unknown, isRevoked?: boolean }): Content {
  const type = String(kind)
  if (isRevoked)
    return { text: RECALLED }
  if (type === 'TIMTextElem')
    return { text: payload.text }
  // The same picture in several sizes, in an order that differs.
  const sizes: PictureSize[] = type === 'TIMImageElem' ? (payload.imageInfoArray ?? []).filter(({ url }: PictureSize) => url) : []
  const largest = maxBy(sizes, ({ width }) => width)
  if (!largest)
    return { text: others[type] ?? (type === 'TIMImageElem' ? '[图片]' : '[暂不支持的消息]') }
  const shown = minBy(sizes.filter(({ width, height }) => Math.max(width, height) >= CLEAR), ({ width }) => width) ?? largest
  return { picture: { ...shown, large: largest.url } }
}

/** Somebody has come or gone, or a group was renamed: no message of anybody. */
export const isNotice = ({ type }: { type: unknown }) => String(type).startsWith('TIMGroup')
