/** Walks through a page: does what people do there without tapping, taps all that takes a tap, and writes down where that leads. */
import type { Page } from 'playwright-core'
import type { Done, Tap } from './tap-in'
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import { isTab } from '@/platform/routes'
import { withQuery } from '@/services/words/address'
import { allowGaps, api, at, delivery, open, phoneBack } from '../app'
import { holdTime } from './hold-time'
import { morning, plain, readPage } from './read-page'

/** Enough for all but the longest pages */
const TAPS = 100

async function lookAround(page: Page): Promise<string> {
  const address = new URL(page.url()).pathname
  const { inside, begin, reload, since } = readPage(page)
  const { shows, does } = await begin()
  const record = [...shows, ...does]
  const note = (name: string, text: string) => text && record.push(`> ${name}\n  ${text}`)

  for (const move of await page.evaluate(() => Object.keys((window as any).around.moves))) {
    await inside('move', move)
    note(`who ${move}`, (await since()).text)
  }

  const tapped: string[] = []
  const vain: string[] = []
  /** What has happened on the page itself may happen there once more, and perhaps otherwise. */
  const once = new Map<string, string>()
  const asking: Done['asking'] = []
  const outcomes: Record<string, string[]> = {}
  let last = ''
  let tries = 1
  while (new Set(tapped).size < TAPS) {
    // Of rows that lead to the same two are enough.
    const over = Object.entries(outcomes).filter(([, ways]) => ways.length > 1 && ways[ways.length - 1] === ways[ways.length - 2]).map(([place]) => place)
    const tap = await inside<Tap | undefined>('tap', { tapped, over, vain, once: [...once.keys()], asking })
    if (!tap) {
      // Perhaps a layer lies over the rest.
      if (!tries--)
        break
      await phoneBack(page)
      const { text } = await since()
      if (text !== 'back' && text !== last)
        note('the phone\'s way back', text)
      last = text
      continue
    }
    tries = 2
    const { ways, asks, text } = await since()
    let { name } = tap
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
    if (text !== last && text !== before && !(tap.back && text === 'tab /pages/index/index'))
      note(name, text)
    last = text
    // The framework has closed the page, though no other one came.
    if (ways.some(way => /^(?:anew|in its place) /.test(way) || (way.startsWith('tab') && !isTab(address)))) {
      if (tap.last)
        break
      await reload()
    }
  }

  // And when nobody answers
  await page.addInitScript(() => void ((window as any).held.vain = 'in vain'))
  note('without answers', (await reload()).shows.join('\n  '))
  const retry = page.getByText(/^(?:刷新(?:一下)?|.*点击重试)$/).locator('visible=true').first()
  if (await retry.count()) {
    await page.evaluate(() => void ((window as any).held.vain = undefined))
    await retry.evaluate((element: HTMLElement) => element.click())
    note('and then a retry', (await since()).text)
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

/** Each page shows and does what is on record. Who changes that on purpose runs the test with `-u`, and reads what has become different. */
export function onRecord(addresses: (Address | Behind)[], user: number | null = 0) {
  const whose = user === null ? ' for a guest' : user ? ` for user ${user}` : ''
  beforeAll(() => {
    vi.useFakeTimers({ toFake: ['Date'], now: morning })
    // A part of the app that is on its way counts as an answer that is.
    delivery.script = text => text.replace(/\bimport\("[^"]+"\)/g, 'held.coming($&)')
  })
  // The next page's world begins before its test does.
  afterEach(() => void vi.setSystemTime(morning))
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
