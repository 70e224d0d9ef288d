/** WeChat and Alipay, played in a layer above the app: the pay page of the mini program, and what both ask of the stand-in. */
import { config } from '@/services/config'

type Outcome = 'paid' | 'cancelled' | 'unsaid'
/** What brings the user back: the answer to a payment, or the record that WeChat hands to the app. */
interface Way { outcome?: Outcome, record?: string }

const above = 'position: fixed; z-index: 99999; top: 0; border: 0;'

/** Shows an address until its page, or the user, leads back. */
function visit(address: string): Promise<Way> {
  const layer = document.body.appendChild(document.createElement('div'))
  layer.innerHTML = `<iframe style="${above} left: 0; width: 100%; height: 100%; background: #ffffff"></iframe><button style="${above} right: 0; margin: 44px 12px; background: none; font-size: 28px">×</button>`
  const [frame, close] = Array.from(layer.children) as [HTMLIFrameElement, HTMLElement]
  frame.src = address
  return new Promise((done) => {
    const back = (way: Way) => {
      layer.remove()
      removeEventListener('message', hear)
      done(way)
    }
    const hear = ({ source, data }: MessageEvent) => source === frame.contentWindow && data.leads === 'back' && back(data)
    addEventListener('message', hear)
    close.onclick = () => back({ outcome: 'cancelled' })
  })
}

const leadBack = (way: Way) => parent.postMessage({ leads: 'back', ...way }, '*')

/** Leaves the app for a payment, and wakes it again. */
export async function leaveToPay(address: string) {
  const { record } = await visit(address)
  document.dispatchEvent(new Event('visibilitychange'))
  if (record)
    dispatchEvent(new CustomEvent('reopened', { detail: record }))
}

/** Whether the user has paid, asked above the mini program's page. It stays only for who has, and goes back by its button. */
export async function askToPay(): Promise<boolean> {
  const { outcome } = await visit(`${config.baseUrl}/wechat${location.search}`)
  if (outcome !== 'paid')
    leadBack({})
  addEventListener('click', ({ target }) => {
    const record = (target as Element).closest('[app-parameter]')?.getAttribute('app-parameter')
    if (record)
      leadBack({ record })
  })
  return outcome !== 'cancelled'
}
