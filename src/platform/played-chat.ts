/**
 * The chat service, played for development and tests with the SDK's own calls and events. Whoever is written to answers.
 * A message arrives with `dispatchEvent(new CustomEvent('chat', { detail: { from: '42', text: '你好' } }))`; without a text
 * its writer takes his last one back.
 */
import type { ChatSDK } from '@tencentcloud/chat'
import type { Partner, PlayedMessage } from './played-talks'
import { script } from './browser'
import { beginnings, strangerOf } from './played-talks'

const EVENT = {
  SDK_READY: 'sdkStateReady',
  MESSAGE_RECEIVED: 'onMessageReceived',
  MESSAGE_REVOKED: 'onMessageRevoked',
  CONVERSATION_LIST_UPDATED: 'onConversationListUpdated',
}

/** `writer` is who answers, in a group one of its members. */
interface Talk { partner: Partner, writer: Partner, messages: PlayedMessage[], unread: number }

const PAGE = 15
const answers = ['好，周六早上见！', '收到。', '哈哈，我也这么想。']
/**
 * Seconds, not milliseconds, as in the times that `beginnings` gives.
 */
const now = () => Math.floor(Date.now() / 1000)
const failed = (text: string) => Promise.reject(new Error(text))

function create({ SDKAppID }: { SDKAppID: number }) {
  const listeners: [event: string, tell: (event: { data: unknown }) => void][] = []
  // Every listener of that name has run when this returns, so the talks must be changed before it
  // is called.
  const raise = (event: string, data?: unknown) => listeners.forEach(([name, tell]) => name === event && tell({ data }))
  let who = ''
  // Counts the messages made here, sent or not. It numbers their IDs and picks the answer: after
  // the first one it is 1, which gives answers[1], '收到。'.
  let written = 0
  /** By their conversations' ids, the latest first */
  let talks = new Map<string, Talk>()

  // A talk without messages would throw here, as its last one is read; `add` pushes before it
  // lists.
  const list = () => [...talks].map(([conversationID, { partner: { id, nick, avatar }, messages, unread }]) => {
    const { type, payload, time, isRevoked } = messages[messages.length - 1]
    return {
      conversationID,
      unreadCount: unread,
      ...conversationID.startsWith('GROUP') ? { groupProfile: { groupID: id, name: nick, avatar } } : { userProfile: { userID: id, nick, avatar } },
      lastMessage: { messageForShow: type === 'TIMImageElem' ? '[图片]' : payload.text, lastTime: time, isRevoked },
    }
  })

  /** On the phone, like the real one */
  const keep = () => uni.setStorageSync(`TIM_${SDKAppID}_${who}_conversationMap`, list())

  // Stored first, so a listener finds the new list on the phone as well.
  function tellAll() {
    keep()
    raise(EVENT.CONVERSATION_LIST_UPDATED, list())
  }

  /** The talk moves to the top. */
  function add(message: PlayedMessage, partner: Partner) {
    const { conversationID: id, flow } = message
    // The partner handed in counts only where there is no talk yet, and then becomes its writer,
    // too.
    const talk = talks.get(id) ?? { partner, writer: partner, messages: [], unread: 0 }
    talk.messages.push(message)
    talk.unread += flow === 'in' ? 1 : 0
    // A Map leaves a key where it was first set, so setting it again would not move the talk. A
    // new Map is built with it in front.
    talks = new Map([[id, talk], ...[...talks].filter(([other]) => other !== id)])
    if (flow === 'in')
      raise(EVENT.MESSAGE_RECEIVED, [message])
    tellAll()
  }

  const messageOf = (to: string, conversationType: string, type: string, payload: PlayedMessage['payload'], flow: PlayedMessage['flow'], { id, nick, avatar }: Partner): PlayedMessage =>
    ({ ID: `written-${++written}`, type, payload, conversationID: conversationType + to, conversationType, flow, from: id, nick, avatar, time: now(), status: 'unSend' })

  function receive(id: string, text: string, writer: Partner) {
    // 'GROUPclub1' gives 'GROUP' and 'club1', which `messageOf` joins again. An id with neither
    // prefix throws.
    const [, kind, partner] = /^(C2C|GROUP)(.*)$/.exec(id)!
    add({ ...messageOf(partner, kind, 'TIMTextElem', { text }, 'in', writer), status: 'success' }, writer)
  }

  function takeBack({ messages }: Talk) {
    // Changed in place: the message keeps its position in the talk, and `list` passes its
    // `isRevoked` on.
    const message = Object.assign(messages[messages.length - 1], { isRevoked: true })
    raise(EVENT.MESSAGE_REVOKED, [message])
    tellAll()
  }

  // Without a login nothing arrives. Somebody unknown opens a new talk, with his id for a name.
  window.addEventListener('chat', ({ detail: { from, text } }: any) => {
    if (who && !text)
      takeBack(talks.get(`C2C${from}`)!)
    else if (who)
      receive(`C2C${from}`, text, talks.get(`C2C${from}`)?.writer ?? { id: from, nick: from, avatar: '' })
  })

  async function send(message: PlayedMessage) {
    if (!who || !navigator.onLine)
      return failed('not sent')
    const { conversationID: id, conversationType } = message
    // The user may log out, or another one log in, before the answer is due; it then stays away.
    const sender = who
    const partner = talks.get(id)?.partner ?? await strangerOf(id.slice(conversationType.length))
    // Written into the caller's own object, so he sees the success as well. A refusal above leaves
    // it as it was.
    Object.assign(message, { status: 'success', time: now() })
    add(message, partner)
    // The answer is picked when the time is up, so messages made in between shift it.
    setTimeout(() => who === sender && receive(id, answers[written % answers.length], talks.get(id)!.writer), 1500)
    return { data: { message } }
  }

  const me = () => ({ id: who, nick: '', avatar: '' })
  const sdk = {
    async login({ userID, userSig }: { userID: string, userSig: string }) {
      // A second login is refused until `logout`. User 42 needs the signature 'sig-42'.
      if (who || userSig !== `sig-${userID}`)
        return failed('login refused')
      who = script.chatUser = userID
      talks = new Map(beginnings(who).map(talk => [talk.messages[0].conversationID, talk]))
      // Raised from a timer, so whoever awaits `login` goes on first and can still add his
      // listener.
      setTimeout(raise, 0, EVENT.SDK_READY)
    },
    async logout() {
      // Has to come first: the key holds the user's id, and the list is empty once the talks are
      // cleared.
      keep()
      who = script.chatUser = ''
      talks.clear()
    },
    getLoginUser: () => who,
    getConversationList: async () => who ? { data: { conversationList: list() } } : failed('not logged in'),
    async getMessageList({ conversationID, nextReqMessageID }: { conversationID: string, nextReqMessageID?: string }) {
      if (!who || !navigator.onLine)
        return failed('not loaded')
      const all = talks.get(conversationID)?.messages ?? []
      // The page ends just before the message named, or at the newest one. Of 47 messages the
      // first call gives 32 to 46 and the ID of 32, the next 17 to 31, then 2 to 16; the last
      // gives 0 and 1 and is completed.
      const end = nextReqMessageID ? all.findIndex(({ ID }) => ID === nextReqMessageID) : all.length
      const messageList = all.slice(Math.max(0, end - PAGE), end)
      return { data: { messageList, nextReqMessageID: messageList[0]?.ID ?? '', isCompleted: end <= PAGE } }
    },
    async setMessageRead({ conversationID }: { conversationID: string }) {
      const talk = talks.get(conversationID)
      // With nothing unread no event goes out, so a listener that marks as read on each update
      // does not go round forever.
      if (!talk?.unread)
        return
      talk.unread = 0
      tellAll()
    },
    createTextMessage: ({ to, conversationType, payload }: any) => messageOf(to, conversationType, 'TIMTextElem', payload, 'out', me()),
    createImageMessage: ({ to, conversationType, payload }: any) => messageOf(to, conversationType, 'TIMImageElem', { imageInfoArray: [{ url: payload.file.tempFilePaths[0], width: 0, height: 0 }] }, 'out', me()),
    sendMessage: send,
    resendMessage: send,
    on: (event: string, tell: (event: { data: unknown }) => void) => void listeners.push([event, tell]),
  }
  return sdk as unknown as Partial<ChatSDK>
}

export default () => ({ create, EVENT })
