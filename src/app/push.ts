/** Notices that find the user: they open a page, show a popup, or go on to the connected car. */
import type { PopupControl } from '@/services/notices/popup'
import { phone } from '@/platform'
import { always } from '@/platform/presence'
import { setMessageReadApi } from '@/services/api/messages'
import { inBackground, quietly } from '@/services/clients/failure'
import { askCar } from '@/services/connected-car'
import { messageJump } from '@/services/navigation'
import { $popup } from '@/services/notices/popup'
import { isLogged, onSessionEnd } from '@/services/session'
import { same } from '@/services/words/constant'

interface PushPayload {
  /** 1 opens `url`, 2 is a notice */
  type?: number | string
  url?: string
  /** 1: the notice is shown */
  ball?: number | string
  title?: string
  content?: string
  imgPath?: string
  id?: string
  /** 1: the content is for the connected car */
  tencet?: number | string
}

async function jump(url: string) {
  await $popup.clearQueue()
  setTimeout(() => messageJump(url), 100)
}

/** The user's notices: nobody else reads what waits for his answer. */
const notices: PopupControl[] = []
onSessionEnd(() => notices.splice(0).forEach(notice => notice.close()))

function show({ title, content, imgPath, id = '', url }: PushPayload) {
  if (!title && !content && !imgPath)
    return
  notices.push($popup.confirm({
    title,
    content,
    ...(imgPath ? { icon: imgPath, showClose: true, showCancel: false, confirmText: '查看详情' } : { cancelText: '取消', confirmText: '确认' }),
    confirm: () => inBackground(async () => {
      await quietly(setMessageReadApi({ id }), undefined)
      if (url)
        await jump(url)
    }),
  }))
}

function handle(tapped: boolean, payload: PushPayload) {
  const { type, url, ball, content, tencet } = payload
  // They still come for whoever has logged out.
  if (!tapped && !isLogged())
    return
  // An iPhone shows what has arrived and leaves the jump to the tap.
  if (same(type, 1) && url && (tapped || phone.os() !== 'ios'))
    jump(url)
  if (!same(type, 2) || tapped)
    return
  if (same(ball, 1))
    show(payload)
  if (same(tencet, 1) && content)
    askCar('msgChannel', content)
}

let listening = false

/** Starts with the first user of a run; whoever logs in after him is served by the same listener. */
export function listenToPushes() {
  if (listening || !isLogged())
    return
  listening = true
  phone.onPush(({ tapped, payload }) => always(() => handle(tapped, payload)))
}
