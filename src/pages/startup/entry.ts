/** How a page of the page tree comes to its session, and then to itself. */
import { EVENT_KEY } from '@/platform/bridge'
import { askApp, meetApp } from '@/platform/hosted'
import { quietly } from '@/services/clients/failure'
import { takeSession } from '@/services/login/handed'
import { decode } from '@/services/words/address'

const PAUSE = 300
const PATIENCE = 20

/** Asks until the app answers: it may hear the first questions too early, or never. */
function ask(): Promise<string | undefined> {
  return new Promise((done) => {
    let asked = 0
    const end = (answer?: string) => {
      clearInterval(timer)
      done(answer)
    }
    const question = () => asked++ < PATIENCE ? void askApp(EVENT_KEY.WEBVIEW_H5_LOGIN, { address: location.href }).then(end, () => end()) : end()
    const timer = setInterval(question, PAUSE)
    question()
  })
}

export async function fetchSession() {
  const answer = await ask()
  quietly(meetApp)
  takeSession(answer)
}

/** The page that the address names, as a path of the page tree. */
export function wantedPath(search: string): string {
  const url = decode(/[?&]url=([^&]*)/.exec(search)?.[1] ?? '')
  const path = url.includes('quro_new_h5') ? url.split('quro_new_h5')[1] : url
  return path && !path.startsWith('/') ? `/${path}` : path
}
