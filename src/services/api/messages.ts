import type { Code } from '../records'
import { main } from '../clients/main'

export interface MessageRecord {
  id: string
  msgCategory: number
  /** 1: `jumpToUrl` may be a web address. 4: for the connected car. */
  msgType?: number
  msgContent: string
  CREATED_AT: string
  /** Empty, absent or 0 while nobody has read it */
  is_read?: Code
  jumpToUrl?: string
  jumpToUrlForcomp?: string
  extData?: string | object
  imgPath?: string
}

export const getMyMessageListApi = main.post.page<MessageRecord, { userId: unknown, msgCategory?: number }>('/message/{apiVersion}/myMessageList')
export const getMyMessageCountApi = main.post.value<number, { userId: unknown, clientType: 'app' | 'applet' }>('/message/{apiVersion}/myMessageCount')
export const setMessageReadApi = main.post<unknown, { id: string | 0 }>('/message/{apiVersion}/read')
export const setMessageAllReadApi = main.post<unknown, { oneId: unknown, userId: unknown, msgCategory: number }>('/message/{apiVersion}/readAll')
