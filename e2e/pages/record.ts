/** Reads what a page shows, taps all that takes a tap, and writes down where that leads. */
import type { Page } from 'playwright-core'
import type { Done, Tap } from './in-page'
import { countBy } from 'es-toolkit'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { glyphs } from '@/components/app-icons/glyphs'
import { isTab } from '@/platform/routes'
import { withQuery } from '@/services/words/address'
import { allowGaps, api, appUrl, at, delivery, open, phoneBack, phoneCalls, treeUrl } from '../app'
import { holdTime } from './hold-time'
import { settleIn } from './in-page'

/** Enough for all but the longest pages */
const TAPS = 100

/** Addresses in addresses, and those of this test's servers */
function plain(way: string) {
  const [, before, url] = /^(.*)\/pages\/webview\/index\?url=([^&]+)$/.exec(way) ?? []
  const inner = url ? `${before}${decodeURIComponent(url).replace(treeUrl, '')}` : way
  return [[treeUrl, 'TREE'], [api, 'API'], [appUrl, 'APP']].reduce((text, [host, name]) => text.replaceAll(host, name).replaceAll(encodeURIComponent(host), name), inner).replace(/(localhost(?::|%3A))\d+/g, '$1PORT').replace(/(?:\d+ · 分 · )?\d+(?=(?: · )?秒|s）)/g, 'N').replace(/[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}|17920\d{9,}(?=\.png|\))/g, 'NEW')
}

const signature = /(?:clientId|timestamp|nonce|sign)=[^&]*&?/g
/** What the app asks in the background, whenever it gets to it */
const background = /createUserMission|getUserSign|queryViolate|findPage .*"productCode":.*"hideErr":true/

/** What was sent, without what is new each time */
function request([method, url, body]: string[]): string[] {
  if (!url)
    return [`${method} ${body}`]
  const { pathname, search } = new URL(url)
  const path = decodeURIComponent(pathname.replace('/api/c2app', '') + search.replace(signature, '').replace(/[?&]$/, ''))
  const text = `${method} ${path} ${body}`.trim()
  return (url.startsWith(`${api}/api`) || method === 'POST') && !background.test(text) ? [plain(text)] : []
}

/** In one order, whichever came first; what was sent twice reads so. */
const sorted = (requests: string[]) => Object.entries(countBy(requests, String)).map(([text, times]) => times > 1 ? `${times} × ${text}` : text).sort()

async function lookAround(page: Page): Promise<string> {
  const address = new URL(page.url()).pathname
  const inside = <T>(what: 'lines' | 'ways' | 'kept' | 'tap', details?: Done) => page.evaluate(([what, details]: any) => (window as any).around[what](details), [what, details]) as Promise<T>
  const calls = () => page.evaluate(() => (window as any).held.sent()) as Promise<string[][]>
  const sent = async () => sorted((await calls()).flatMap(request))
  const settle = () => page.evaluate(() => (window as any).held.settle()) as Promise<string[]>
  const lines = async () => (await inside<string[]>('lines')).map(plain)
  async function begin() {
    await page.waitForFunction(() => (document.querySelector('#app') as any)?.__vue_app__)
    await page.evaluate(settleIn, Object.fromEntries(Object.entries(glyphs).map(([name, glyph]) => [glyph, name.replace('quro', '')])))
    // Some pages begin with a picture of their own.
    const heard = [...await settle(), ...await settle()]
    return [...await lines(), ...heard]
  }

  let shown = await begin()
  const record = [...shown, ...await sent(), ...await inside<string[]>('ways'), ...await inside<string[]>('kept')]
  for (const move of await page.evaluate(() => Object.keys((window as any).around.moves))) {
    await page.evaluate(move => (window as any).around.move(move), move)
    const heard = await settle()
    const now = await lines()
    const text = [...(await inside<string[]>('ways')).map(plain), ...await sent(), ...heard, ...await inside<string[]>('kept'), ...now.filter(line => !shown.includes(line)).slice(0, 3)]
    if (text.length)
      record.push(`> who ${move}`, ...text.map(line => `  ${line}`))
    shown = now
  }

  const tapped: string[] = []
  const vain: string[] = []
  /** What has happened on the page itself may happen there once more, and perhaps otherwise. */
  const once = new Map<string, string>()
  const asking: Done['asking'] = []
  const outcomes: Record<string, string[]> = {}
  let last = ''
  let tries = 1
  let told = (await phoneCalls(page)).length
  while (new Set(tapped).size < TAPS) {
    // Of rows that lead to the same two are enough.
    const over = Object.entries(outcomes).filter(([, ways]) => ways.length > 1 && ways[ways.length - 1] === ways[ways.length - 2]).map(([place]) => place)
    const tap = await inside<Tap | undefined>('tap', { tapped, over, vain, once: [...once.keys()], asking })
    if (!tap) {
      // Perhaps a layer lies over the rest.
      if (!tries--)
        break
      await phoneBack(page)
      const heard = await settle()
      const ways = (await inside<string[]>('ways')).map(plain)
      const now = await lines()
      const text = [...ways, ...await sent(), ...heard, ...now.filter(line => !shown.includes(line)).slice(0, 3)].join('\n  ')
      if (text !== 'back' && text !== last)
        record.push(`> the phone's way back\n  ${text}`)
      last = text
      shown = now
      continue
    }
    tries = 2
    const heard = await settle()
    const ways = (await inside<string[]>('ways')).map(plain)
    const now = await lines()
    const called = (await phoneCalls(page)).slice(told)
    told += called.length
    const asked = called.filter(([name]) => !name.endsWith('StatusBar')).map(call => plain(JSON.stringify(call)))
    const requests = await calls()
    // What is asked in the background counts if somebody misses it.
    const asks = requests.some(([, url, body]) => url && (heard.length || !background.test(`${url} ${body}`)))
    const text = [...ways, ...sorted(requests.flatMap(request)), ...asked, ...heard, ...await inside<string[]>('kept'), ...now.filter(line => !shown.includes(line)).slice(0, 3)].join('\n  ')
    let name = tap.name
    if (tap.vain && asks) {
      // It is tried anew when there are answers.
      name = `${tap.vain}: ${name}`
      vain.push(tap.key)
    }
    else {
      tapped.push(tap.key);
      (outcomes[tap.place] ??= []).push(ways.map(way => way.split('?')[0]).join() || (tap.beside ? tap.key : ''))
      if (asks && !ways.length)
        asking.push([tap.key, tap.place])
    }
    const before = once.get(tap.key)
    if (before !== undefined) {
      name += ' again'
      once.delete(tap.key)
    }
    else if (text && !ways.length && (!tap.beside || asks) && !tap.back && tapped.includes(tap.key)) {
      once.set(tap.key, text)
    }
    if (text && text !== last && text !== before && !(tap.back && text === 'tab /pages/index/index'))
      record.push(`> ${name}\n  ${text}`)
    last = text
    shown = now
    // The framework has closed the page, though no other one came.
    if (ways.some(way => /^(?:anew|in its place) /.test(way) || (way.startsWith('tab') && !isTab(address)))) {
      if (tap.last)
        break
      await page.reload()
      shown = await begin()
      await sent()
      await inside('ways')
      told = (await phoneCalls(page)).length
    }
  }

  // And when nobody answers
  await page.addInitScript(() => void ((window as any).held.vain = 'in vain'))
  await page.reload()
  const empty = await begin()
  record.push('> without answers', ...empty.map(line => `  ${line}`))
  const retry = page.getByText(/^(?:刷新(?:一下)?|.*点击重试)$/).locator('visible=true').first()
  if (await retry.count()) {
    await inside('ways')
    await sent()
    await page.evaluate(() => void ((window as any).held.vain = undefined))
    await retry.evaluate((element: HTMLElement) => element.click())
    const heard = await settle()
    record.push('> and then a retry', ...[...await inside<string[]>('ways'), ...await sent(), ...heard].map(line => `  ${line}`))
  }
  return record.map(plain).join('\n')
}

type Address = string | [route: string, query: Record<string, unknown>]

/** A page that shows what another one has handed it: that one's address, and what is tapped there */
interface Behind { page: string, from: string, taps: string[] }

async function goOn(page: Page, { page: route, taps }: Behind) {
  const settle = () => page.evaluate(() => (window as any).held.settle())
  for (const text of taps) {
    await settle()
    // An icon may stand behind it.
    await page.getByText(new RegExp(`^\\s*${text}[\\s\\uE000-\\uF8FF]*$`)).locator('visible=true').last().evaluate((element: HTMLElement) => element.click())
  }
  await settle()
  await at(page, route)
}

/** A Thursday morning, on which the world begins and every page is opened */
const morning = new Date('2026-10-15T10:00:00+08:00')

/** Each page shows and does what is on record. Who changes that on purpose runs the test with `-u`, and reads what has become different. */
export function onRecord(addresses: (Address | Behind)[], user: number | null = 0) {
  const whose = user === null ? ' for a guest' : user ? ` for user ${user}` : ''
  beforeAll(() => {
    vi.useFakeTimers({ toFake: ['Date'], now: morning })
    // A part of the app that is on its way counts as an answer that is.
    delivery.script = text => text.replace(/\bimport\("[^"]+"\)/g, 'held.coming($&)')
  })
  afterAll(() => {
    vi.useRealTimers()
    delivery.script = undefined
  })
  for (const address of addresses) {
    const behind = typeof address === 'object' && 'page' in address ? address : undefined
    const [route, query] = behind ? [behind.from, {}] : Array.isArray(address) ? address : [address as string, {}]
    const history = JSON.stringify([{ id: 2, keyWord: '露营' }, { id: 1, keyWord: '川西' }])
    it(`${(behind?.page ?? route).split('?')[0]}${whose}`, async () => {
      allowGaps()
      const page = await open(withQuery(route, query).replaceAll('API', encodeURIComponent(api)), { user: user ?? undefined, prepare: page => page.addInitScript(holdTime, { start: Date.now(), film: `${api}/picture/film/camp.mp4` }), storage: { searchHistory: history, searchHistory_90071992547409930: history, ...(behind && { currentLocation: { cityCode: '310100', provinceCode: '310000' } }) } })
      if (behind)
        await goOn(page, behind)
      expect(await lookAround(page), 'What this page shows or does has changed. If it was meant, run this file with -u').toMatchSnapshot()
    })
  }
}
