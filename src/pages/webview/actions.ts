/** What the app does for the page that it shows: the action, and what answers it. */
import type { BridgeMessage, Change } from '@/platform/bridge'
import { EVENT_KEY, TREE_KEY } from '@/platform/bridge'
import { back, jump } from '@/platform/jump'
import { getPushClientId } from '@/services/clients/main'
import { dispatcher } from '@/services/login'
import { expireTime, removeAuth, token, user } from '@/services/session'

/** The page that asks. */
export interface Asking {
  /** Of one of the app's own sites */
  own: boolean
  change: (change: Change) => void
  /** Lets in an event of the page. */
  arrive: (text: string) => void
}

interface Entry {
  action: string
  /** Only for pages of the app's own sites */
  own?: true
  /** The answer as the text that the page receives; nothing where it gets none. */
  run: (message: BridgeMessage, page: Asking) => string | void | Promise<string | void>
}

const json = JSON.stringify

/** Pages of the older site read the session from their storage. */
function handOver({ own, change }: Asking) {
  change({ style: '--safe-top', value: `${uni.getWindowInfo().safeAreaInsets?.top ?? 0}px` })
  if (!own)
    return
  const session = {
    app_token: token.value,
    app_token_expire: expireTime.value,
    app_user_id: user.value.id ?? 0,
    app_push_client_id: getPushClientId(),
  }
  for (const [key, value] of Object.entries(session))
    change({ storage: 'localStorage', key, value: String(value) })
}

export const actions: Entry[] = [
  { action: EVENT_KEY.WEBVIEW_LOAD_FINASH, run: (_, page) => handOver(page) },
  {
    action: EVENT_KEY.WEBVIEW_LOGIN,
    run({ from, to }) {
      if (from)
        uni.setStorageSync('AppLoginSource', from)
      dispatcher('', to)
    },
  },
  {
    action: EVENT_KEY.WEBVIEW_H5_LOGIN,
    own: true,
    run: () => json({ user: user.value, token: token.value, expireTime: expireTime.value, pushClientId: getPushClientId() }),
  },

  { action: TREE_KEY.JUMP, own: true, run: ({ way, url }) => jump(way, url) },
  { action: TREE_KEY.BACK, own: true, run: ({ delta }) => back(delta) },
  { action: TREE_KEY.EVENT, own: true, run: ({ text }, { arrive }) => arrive(text) },
  {
    action: TREE_KEY.SESSION_ENDED,
    own: true,
    // A page that never got the session has lost one of its own.
    run: ({ token: ended }) => ended === token.value ? removeAuth() : undefined,
  },
]
