/** The chat: who is logged in there, his conversations, and messages as they arrive. */
import type { ChatSDK, Conversation, Message } from '@tencentcloud/chat'
import { shallowRef } from 'vue'
import { getUserSignApi } from '../api/login'
import { Failure, needed, within } from '../clients/failure'
import { config } from '../config'
import { forgetStored, isLogged, onSessionEnd, user } from '../session'

/** In the order in which the service keeps them, the latest first. */
export const conversations = shallowRef<Conversation[]>([])

const listeners = new Set<(message: Message) => void>()

/** Tells each message that arrives, and again when its writer takes it back; returns the way to stop listening. */
export function onMessage(tell: (message: Message) => void) {
  listeners.add(tell)
  return () => listeners.delete(tell)
}

/** Whether the service knows whoever is logged in here: a login and its end take their time there. */
const isInside = (sdk?: ChatSDK) => isLogged() && sdk?.getLoginUser() === String(user.value.id)

/** The service takes calls only some time after a login. */
let ready = () => {}

/** The service's SDK is larger than the whole first page, so it comes with the first login. */
async function start(): Promise<ChatSDK> {
  const { default: load } = TARGET === 'app' ? await import('@tencentcloud/chat/index.es.js') : await import('@/platform/played-chat')
  const { create, EVENT } = load()
  const sdk = create({ SDKAppID: Number(config.imAppId) }) as ChatSDK
  if (TARGET === 'app')
    sdk.registerPlugin({ 'tim-upload-plugin': (await import('tim-upload-plugin')).default })
  const show = (list: Conversation[]) => conversations.value = [...list]
  async function showAll() {
    const { data } = await sdk.getConversationList()
    if (isInside(sdk))
      show(data.conversationList)
  }
  const hear = <T>(event: string, tell: (data: T) => unknown) => sdk.on(event, ({ data }: { data: T }) => isInside(sdk) && tell(data))
  sdk.on(EVENT.SDK_READY, () => showAll().catch(() => {}).finally(ready))
  hear(EVENT.CONVERSATION_LIST_UPDATED, show)
  const pass = (messages: Message[]) => messages.forEach(message => listeners.forEach(tell => tell(message)))
  hear(EVENT.MESSAGE_RECEIVED, pass)
  hear(EVENT.MESSAGE_REVOKED, pass)
  return sdk
}

let engine: Promise<ChatSDK> | undefined

/** One after the other: the service refuses a login while it is still ending the one before. */
let last: Promise<unknown> = Promise.resolve()
const inTurn = (step: () => Promise<unknown>) => last = last.then(step).catch(() => {})

/** ms after which nobody waits for the service any longer */
const PATIENCE = 10_000

async function login() {
  if (!isLogged())
    return
  const userID = String(user.value.id)
  const userSig = await needed(getUserSignApi())
  engine ??= start()
  const sdk = await engine.catch((reason) => {
    engine = undefined
    throw reason
  })
  // Whoever has left meanwhile is not logged in after all.
  if (userID !== String(user.value.id) || userID === sdk.getLoginUser())
    return
  const settled = new Promise<void>(done => ready = done)
  await sdk.login({ userID, userSig })
  await within(PATIENCE, settled)
}

/** What goes wrong shows as an empty list; the next start or login tries again. */
export const imLogin = () => inTurn(login)

/** The chat, as soon as it knows the user; whoever was not logged in there is now. */
export async function enterChat(): Promise<ChatSDK> {
  await within(PATIENCE, last)
  if (!isInside(await engine))
    await within(PATIENCE, imLogin())
  const sdk = await engine
  if (!sdk || !isInside(sdk))
    throw new Failure('')
  return sdk
}

/** The SDK keeps the latest messages on the phone, and writes them once more while it logs out. */
const forget = () => forgetStored(key => key.startsWith(`TIM_${config.imAppId}_`))

async function logout() {
  const sdk = await engine
  if (sdk?.getLoginUser())
    await sdk.logout()
  forget()
}

onSessionEnd(() => {
  conversations.value = []
  inTurn(logout)
})
