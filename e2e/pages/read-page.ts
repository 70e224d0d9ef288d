/** Reads what a page shows, and what it has done since the last look. */
import type { Page } from 'playwright-core'
import type { Done } from './tap-in'
import { countBy } from 'es-toolkit'
import { vi } from 'vitest'
import { glyphs } from '@/components/app-icons/glyphs'
import { api, appUrl, phoneCalls, treeUrl } from '../app'
import { settleIn } from './in-page'
import { tapIn } from './tap-in'

/** A Thursday morning, on which the world begins and every page is opened */
export const morning = new Date('2026-10-15T10:00:00+08:00')

/** Moments after that one, and the ids that are made of them: the way to them may take a second more. */
const later = /(?<!\d)17920(?:29(?!600000)[6-9]\d{5}|3\d{7})\d*|2026-10-15 10:(?!00:00)[01]\d:\d\d|(?<!\d)\d(?=分钟前)/g

/** Addresses in addresses, and those of this test's servers */
export function plain(way: string) {
  const [, before, url] = /^(.*)\/pages\/webview\/index\?url=([^&]+)$/.exec(way) ?? []
  const inner = url ? `${before}${decodeURIComponent(url).replace(treeUrl, '')}` : way
  return [[treeUrl, 'TREE'], [api, 'API'], [appUrl, 'APP']].reduce((text, [host, name]) => text.replaceAll(host, name).replaceAll(encodeURIComponent(host), name), inner).replace(/(localhost(?::|%3A))\d+/g, '$1PORT').replace(/(?:\d+ · 分 · )?\d+(?=(?: · )?秒|s）)/g, 'N').replace(later, 'NEW').replace(/[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}|17920\d{9,}(?=\.png|\))/g, 'NEW')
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

export function readPage(page: Page) {
  const inside = <T>(what: 'lines' | 'ways' | 'kept' | 'move' | 'tap', details?: Done | string) => page.evaluate(([what, details]: any) => (window as any).around[what](details), [what, details]) as Promise<T>
  const settle = () => page.evaluate(() => (window as any).held.settle()) as Promise<string[]>
  let shown: string[] = []
  /** How much of what was asked of the phone is known */
  let told = 0

  async function look() {
    const heard = await settle()
    // The servers grow older with the page, whose signatures they would refuse.
    vi.setSystemTime(await page.evaluate(() => Date.now()))
    const ways = (await inside<string[]>('ways')).map(plain)
    const lines = (await inside<string[]>('lines')).map(plain)
    const news = lines.filter(line => !shown.includes(line)).slice(0, 3)
    const gone = shown.find(line => !lines.includes(line))
    if (gone && !news.length)
      news.push(`no more ${gone.slice(0, 60)}`)
    shown = lines
    const called = (await phoneCalls(page)).slice(told)
    told += called.length
    const asked = called.filter(([name]) => !name.endsWith('StatusBar')).map(call => plain(JSON.stringify(call)))
    const sent = await page.evaluate(() => (window as any).held.sent()) as string[][]
    return { heard, ways, lines, news, asked, sent, kept: (await inside<string[]>('kept')).map(text => plain(text).slice(0, 200)) }
  }

  async function begin() {
    await page.waitForFunction(() => (document.querySelector('#app') as any)?.__vue_app__)
    await page.evaluate(settleIn, Object.fromEntries(Object.entries(glyphs).map(([name, glyph]) => [glyph, name.replace('quro', '')])))
    await page.evaluate(tapIn)
    told = 0
    // Some pages begin with a picture of their own.
    const first = await settle()
    const { lines, heard, sent, ways, asked, kept } = await look()
    return { shows: [...lines, ...first, ...heard], does: [...sorted(sent.flatMap(request)), ...ways, ...asked, ...kept] }
  }

  return {
    inside,
    /** Returns what the page shows, and what it has done for that. */
    begin,
    reload() {
      vi.setSystemTime(morning)
      return page.reload().then(begin)
    },
    /** Returns what has happened since the last look. */
    async since() {
      const { ways, sent, asked, heard, kept, news } = await look()
      return {
        ways,
        // What is asked in the background counts if somebody misses it.
        asks: sent.some(([, url, body]) => url && (heard.length || !background.test(`${url} ${body}`))),
        text: [...ways, ...sorted(sent.flatMap(request)), ...asked, ...heard, ...kept, ...news].join('\n  '),
      }
    },
  }
}
