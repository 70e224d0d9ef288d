import type { IconName } from '@/components/app-icons/glyphs'
import type { MessageRecord } from '@/services/api/messages'
import { messageCategories } from './categories'

export const isUnread = ({ is_read }: MessageRecord) => !Number(is_read)

export interface Cell {
  type: number
  title: string
  icon: IconName
  /** Text and time of the category's first message */
  desc?: string
  time?: string
  unRead: boolean
}

/** What each category has last to say, from the messages of all. */
export function summarise(messages: MessageRecord[]): Cell[] {
  return messageCategories.map(({ code, title, icon }) => {
    const own = messages.filter(({ msgCategory }) => msgCategory === code)
    return { type: code, title, icon, desc: own[0]?.msgContent, time: own[0]?.CREATED_AT, unRead: own.some(isUnread) }
  })
}
