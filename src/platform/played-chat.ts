/**
 * The chat service, played for development and tests with the SDK's own calls and events.
 * A message arrives with `dispatchEvent(new CustomEvent('chat', { detail: { from: '42', text: '你好' } }))`.
 */
import type { ChatSDK } from '@tencentcloud/chat'
import { script } from './browser'

const EVENT = {
  SDK_READY: 'sdkStateReady',
  MESSAGE_RECEIVED: 'onMessageReceived',
  CONVERSATION_LIST_UPDATED: 'onConversationListUpdated',
  TOTAL_UNREAD_MESSAGE_COUNT_UPDATED: 'onTotalUnreadMessageCountUpdated',
}

interface Talk { conversationID: string, unreadCount: number, userProfile: { userID: string, nick: string }, lastMessage: { messageForShow: string, lastTime: number } }

function talk(userID: string, nick: string, messageForShow: string, unreadCount: number): Talk {
  return { conversationID: `C2C${userID}`, unreadCount, userProfile: { userID, nick }, lastMessage: { messageForShow, lastTime: Math.floor(Date.now() / 1000) } }
}

function create(_: { SDKAppID: number }) {
  const listeners: [event: string, tell: (event: { data: unknown }) => void][] = []
  const raise = (event: string, data?: unknown) => listeners.forEach(([name, tell]) => name === event && tell({ data }))
  let who = ''
  let talks: Talk[] = []
  const unread = () => talks.reduce((sum, { unreadCount }) => sum + unreadCount, 0)

  window.addEventListener('chat', ({ detail: { from, text } }: any) => {
    if (!who)
      return
    const known = talks.find(({ userProfile }) => userProfile.userID === from)
    talks = [talk(from, known?.userProfile.nick ?? from, text, (known?.unreadCount ?? 0) + 1), ...talks.filter(other => other !== known)]
    raise(EVENT.MESSAGE_RECEIVED, [{ from, conversationID: `C2C${from}`, payload: { text } }])
    raise(EVENT.CONVERSATION_LIST_UPDATED, talks)
    raise(EVENT.TOTAL_UNREAD_MESSAGE_COUNT_UPDATED, unread())
  })

  const sdk: Partial<ChatSDK> = {
    async login({ userID, userSig }) {
      if (who || userSig !== `sig-${userID}`)
        throw new Error('login refused')
      who = script.chatUser = userID
      talks = [talk('90071992547409931', '林深见鹿', '周末一起去千岛湖吗？', 2), talk('90071992547409936', '北纬三十度', '路线发你了，记得带够水。', 0)]
      setTimeout(raise, 0, EVENT.SDK_READY)
    },
    async logout() {
      who = script.chatUser = ''
      talks = []
    },
    getLoginUser: () => who,
    async getConversationList() {
      if (!who)
        throw new Error('not logged in')
      return { data: { conversationList: talks } }
    },
    getTotalUnreadMessageCount: unread,
    on: (event, tell) => void listeners.push([event, tell as () => void]),
  }
  return sdk
}

export default () => ({ create, EVENT })
