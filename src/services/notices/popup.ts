/**
 * Popups that stay above any page: offers, notices and questions that no page asks, with one shown at a time and the
 * most important first. What a page itself asks goes through `ask`.
 */
import type { StyleValue } from 'vue'
import type { Overlay } from '@/platform/overlay'
import { shallowReactive, shallowRef } from 'vue'
import { pause } from '@/platform/pause'
import { rest } from '@/platform/rest'
import { quietly } from '../clients/failure'

/** What a tap in the popup tells. */
export interface PopupEvent {
  popupData: PopupRequest
  timestamp: number
  triggerType?: 'mask'
}

export interface PopupButton {
  title?: string
  style?: StyleValue
  highlight?: boolean
  /** No pressed look */
  activeStyle?: boolean
  /** false: the popup stays after the click */
  touchClose?: boolean
  click?: (event: { popupData: PopupRequest, button: PopupButton, buttonIndex: number, timestamp: number }) => void
}

export interface PopupRequest {
  /** Without one it is a dialog. */
  type?: 'loading' | 'toast' | 'app' | 'dialog'
  title?: string
  content?: string
  /** `content` is HTML. */
  useRichText?: boolean
  /** A picture's address; a toast shows any other text as it is. */
  icon?: string
  /** Higher goes first; 0 when not given */
  priority?: number

  showCancel?: boolean
  cancelText?: string
  confirmText?: string
  showClose?: boolean
  showButtons?: boolean
  /** In place of cancel and confirm */
  btns?: PopupButton[]
  maskClosable?: boolean
  /** false: the popup stays after the answer */
  confirmClose?: boolean
  cancelClose?: boolean
  /** ms until a toast goes, 2000 when not given; 0 keeps it */
  duration?: number

  /** A new version: where it is, and whether there is no way around it */
  downloadUrl?: string
  forceUpdate?: boolean

  width?: string
  background?: string
  borderRadius?: string
  padding?: string
  titleStyle?: StyleValue
  bodyStyle?: StyleValue
  buttonGroupStyle?: StyleValue
  cancelStyle?: StyleValue
  confirmStyle?: StyleValue
  cancelActiveStyle?: boolean
  confirmActiveStyle?: boolean

  confirm?: (event: PopupEvent) => void
  cancel?: (event: PopupEvent) => void
  maskClick?: (event: PopupEvent) => void
  /** In place of an answer: its page did not open, or all popups had to make way. */
  gone?: () => void
  onShow?: () => void
  onHide?: () => void
}

/** Acts on the request that it was returned for, shown or waiting. */
export interface PopupControl {
  close: () => void
  update: (change: Partial<PopupRequest>) => void
}

/** ms that a double tap takes, and that lie between two popups */
const PAUSE = 300

export const shownPopup = shallowRef<PopupRequest>()
/** The most important first, equal ones as they came */
let waiting: PopupRequest[] = []
let place: Overlay
/** Until then a second request is a double tap, and the shown popup stays. */
let locked = 0
let mayBeDouble = false
let pausing = false
let toastTimer: ReturnType<typeof setTimeout> | undefined

const rank = ({ priority = 0 }: PopupRequest) => priority

function wait(popup: PopupRequest) {
  const at = waiting.findIndex(other => rank(other) < rank(popup))
  waiting.splice(at < 0 ? waiting.length : at, 0, popup)
}

/** Whoever waits for an answer hears that there will be none. */
function forget() {
  clearTimeout(toastTimer)
  const all = [shownPopup.value, ...waiting]
  shownPopup.value = undefined
  waiting = []
  all.forEach(popup => popup?.gone?.())
}

async function draw(popup: PopupRequest) {
  clearTimeout(toastTimer)
  shownPopup.value = popup
  rest()
  try {
    await place.open()
  }
  catch {
    forget()
  }
  if (shownPopup.value !== popup)
    return
  popup.onShow?.()
  if (popup.type === 'toast' && popup.duration !== 0)
    toastTimer = setTimeout(() => closePopup(popup), popup.duration ?? 2000)
}

function next() {
  if (!shownPopup.value && !pausing && waiting.length)
    draw(waiting.shift()!)
}

function show(request: PopupRequest): PopupControl {
  if (mayBeDouble && Date.now() < locked)
    return { close: () => {}, update: () => {} }
  mayBeDouble = true
  locked = Date.now() + PAUSE
  const popup = shallowReactive({ ...request })
  const shown = shownPopup.value
  if (shown && rank(popup) > rank(shown)) {
    wait(shown)
    draw(popup)
  }
  else {
    wait(popup)
    next()
  }
  return { close: () => closePopup(popup), update: change => Object.assign(popup, change) }
}

/** Resolves when the popup is gone. */
export async function closePopup(popup: PopupRequest) {
  // What is asked for from now on follows this popup.
  mayBeDouble = false
  if (Date.now() < locked)
    await pause(locked - Date.now())
  if (popup !== shownPopup.value) {
    waiting = waiting.filter(other => other !== popup)
    return
  }
  clearTimeout(toastTimer)
  shownPopup.value = undefined
  rest()
  pausing = true
  await place.close().catch(() => {})
  popup.onHide?.()
  setTimeout(() => {
    pausing = false
    next()
  }, PAUSE)
}

/** Takes all popups away without an answer; false when the shown one cannot be closed. */
async function clearQueue() {
  mayBeDouble = false
  forget()
  return place.close().then(() => true, () => false)
}

/** The place of the popups shows again. A page that lay above may have outlived what was to be said there. */
export function popupsShow() {
  if (!shownPopup.value)
    quietly(place.close())
}

/** The place of the popups was closed by somebody else; what nobody has answered comes back. */
export function popupsLost() {
  setTimeout(() => shownPopup.value && quietly(place.open()), PAUSE)
}

type Short = string | PopupRequest
const asked = (request: Short, textAs: 'title' | 'content' = 'content') => typeof request === 'string' ? { [textAs]: request } : request

export const $popup = {
  show,
  close: () => shownPopup.value && closePopup(shownPopup.value),
  update: (change: Partial<PopupRequest>) => shownPopup.value && Object.assign(shownPopup.value, change),
  clearQueue,
  alert: (request: Short) => show({ ...asked(request), showCancel: false }),
  confirm: (request: Short) => show(asked(request)),
  toast: (request: Short) => show({ type: 'toast', showButtons: false, maskClosable: true, ...asked(request) }),
  loading: (request: Short = {}) => show({ type: 'loading', title: '加载中...', showButtons: false, maskClosable: false, ...asked(request, 'title') }),
  updateApp: (request: PopupRequest) => show({ ...request, type: 'app' }),
}

/** Says where popups are drawn; called once, before anybody asks for one. */
export const installGlobalPopup = (overlay: Overlay) => void (place = overlay)
