import type { ChatSDK, Message } from '@tencentcloud/chat'
import { onHide, onShow } from '@dcloudio/uni-app'
import { uniqBy } from 'es-toolkit'
import { markRaw, onUnmounted, reactive, ref, shallowRef } from 'vue'
import { usePagedList } from '@/composables/use-paged-list'
import { enterChat, onMessage } from '@/services/chat'
import { receiverOf } from '@/services/chat/messages'
import { Failure, quietly } from '@/services/clients/failure'
import { onSessionEnd } from '@/services/session'

export interface Line {
  id: string
  message: Message
  state: 'sent' | 'sending' | 'failed'
  /** A picture of the user's own, as it lies on his phone */
  local?: string
}

/** What has not gone out yet, or could not: it is still there when the user comes back. */
const unsent = new Set<Line>()
onSessionEnd(() => unsent.clear())

const lineOf = (message: Message, state: Line['state'] = 'sent', local?: string): Line => reactive({ id: message.ID, message: markRaw(message), state, local })

/** One conversation, the latest message first. */
export function useTalk(conversation: () => string) {
  const chat = shallowRef<ChatSDK>()
  /** Where the earlier messages begin that have yet to be asked for */
  let earlier = ''
  /** What has arrived since the latest ones were asked for, whose answer may not know it yet */
  let arrived: Line[] = []

  const lines = usePagedList<Line>(async (numb) => {
    if (numb === 1)
      arrived = []
    const sdk = await enterChat()
    const asked = sdk.getMessageList({ conversationID: conversation(), nextReqMessageID: numb === 1 ? undefined : earlier })
    const { messageList, nextReqMessageID, isCompleted } = await asked.then(({ data }) => data, (reason) => {
      throw new Failure('', true, reason)
    })
    chat.value = sdk
    earlier = nextReqMessageID
    const rows = (messageList as Message[]).map(message => lineOf(message, message.status === 'fail' ? 'failed' : 'sent')).reverse()
    const newest = numb > 1 ? [] : [...arrived, ...[...unsent].filter(({ message }) => message.conversationID === conversation()).reverse()]
    return { rows: uniqBy([...newest, ...rows], ({ id }) => id), total: isCompleted ? 0 : Infinity }
  }, 15)

  // ---- Messages that arrive are read as long as the user sees them. ----

  let shown = true
  const read = () => shown && quietly(async () => (await enterChat()).setMessageRead({ conversationID: conversation() }))
  onShow(() => {
    shown = true
    read()
  })
  onHide(() => shown = false)
  onUnmounted(onMessage((message) => {
    if (message.conversationID !== conversation())
      return
    const line = lineOf(message)
    // The list may have brought it already, or its writer has taken it back.
    const at = lines.rows.findIndex(({ id }) => id === message.ID)
    if (at >= 0) {
      lines.rows[at] = line
    }
    else if (!message.isRevoked) {
      arrived.unshift(line)
      lines.rows.unshift(line)
    }
    read()
  }))

  // ---- Messages that go out ----

  /** How many the user has sent: each brings him to the end. */
  const sent = ref(0)

  async function deliver(line: Line, send: 'sendMessage' | 'resendMessage') {
    sent.value++
    unsent.add(line)
    line.state = 'sending'
    try {
      const sdk = await enterChat()
      // Its writer has left, and nobody else says it in his place.
      if (!unsent.has(line))
        return
      await sdk[send](line.message)
      line.state = 'sent'
      unsent.delete(line)
    }
    catch {
      line.state = 'failed'
    }
  }

  function add(message: Message, local?: string) {
    const line = lineOf(message, 'sending', local)
    lines.rows.unshift(line)
    deliver(line, 'sendMessage')
  }

  const optionsOf = (payload: object) => ({ ...receiverOf(conversation()), payload }) as Parameters<ChatSDK['createTextMessage']>[0]
  const write = (text: string) => add(chat.value!.createTextMessage(optionsOf({ text })))

  /** The service takes the picker's whole answer. */
  const sendPicture = (path: string) => uni.getFileInfo({
    filePath: path,
    complete: ({ size = 0 }: { size?: number }) => add(chat.value!.createImageMessage(optionsOf({ file: { tempFilePaths: [path], tempFiles: [{ path, size }] } })), path),
  })

  function again(line: Line) {
    lines.rows = [line, ...lines.rows.filter(({ id }) => id !== line.id)]
    deliver(line, 'resendMessage')
  }

  return { lines, chat, sent, write, sendPicture, again }
}
