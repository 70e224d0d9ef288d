/** What browser tests stand on: the built app, the page tree and the back end, each on its own port, and a phone. */
import type { Browser, Frame, Locator, Page } from 'playwright-core'
import type { Fault } from '../backend/server'
import type { PhoneScript } from '@/platform/browser'
import { once } from 'node:events'
import { readFile } from 'node:fs/promises'
import { extname, join } from 'node:path'
import process from 'node:process'
import { serve } from '@hono/node-server'
import { Hono } from 'hono'
import { afterAll, afterEach, beforeAll, beforeEach, expect } from 'vitest'
import { allowGaps, app as backEnd, Held, next, wrongRequests } from '../backend/server'
import { world } from '../backend/world'
import { launch, phone, sessionOf } from '../scripts/lib/browser.mjs'
import { decode } from '../src/services/words/address'
import '../backend/areas'

export { allowGaps, next }

process.loadEnvFile(join(__dirname, '../.env'))

// Every worker has ports of its own.
export const port = Number(process.env.TEST_PORT ?? 5300) + 10 * Number(process.env.VITEST_POOL_ID ?? 0)
export const appUrl = `http://localhost:${port}`
/** The page tree in a browser of its own, as whoever has a link to it sees it */
export const treeUrl = `http://localhost:${port + 1}/quro_new_h5`
export const api = `http://localhost:${port + 2}`
world.origin = api

const types: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css', '.png': 'image/png', '.ttf': 'font/ttf', '.json': 'application/json', '.svg': 'image/svg+xml' }

/** Changes the app's scripts on their way, for whoever has to know of each. */
export const delivery = { script: undefined as ((text: string) => string) | undefined }

/** A built tree as a web server serves it: unknown paths are routes of the one page. */
function site(folder: string, base = '') {
  const root = join(__dirname, '../dist/build', folder)
  return new Hono().get('*', async (c) => {
    const path = c.req.path.replace(base, '')
    const file = extname(path) ? path : 'index.html'
    const content = await readFile(join(root, file)).catch(() => undefined)
    if (!content)
      return c.notFound()
    const type = types[extname(file)] ?? 'application/octet-stream'
    return c.body(delivery.script && type === types['.js'] ? delivery.script(content.toString()) : content, 200, { 'content-type': type })
  })
}

let browser: Browser
/** The one that all pages of a test file share */
export const sharedBrowser = () => browser
let servers: ReturnType<typeof serve>[]
const pages: Page[] = []
/** What each page has written to its console */
const said = new WeakMap<Page, string[]>()
/** Faults of any page since the test began; a promise that nobody waited for is one too. */
export const faults: string[] = []

beforeAll(async () => {
  servers = [site('app-web'), site('h5', '/quro_new_h5'), backEnd].map((app, step) => serve({ fetch: app.fetch, port: port + step, hostname: 'localhost' }))
  // Fails at once where another run still holds a port.
  await Promise.all(servers.map(server => once(server, 'listening')))
  browser = await launch()
})
afterAll(async () => {
  await browser.close()
  servers.forEach(server => server.close())
})

const post = (path: string, body: object = {}) => fetch(api + path, { method: 'POST', body: JSON.stringify(body) })

beforeEach(() => post('/test/reset'))
afterEach(async () => {
  await Promise.all(pages.splice(0).map(page => page.context().close()))
  expect([...faults.splice(0), ...wrongRequests.splice(0)]).toEqual([])
})

/** Holds the next answer to a path back, for what a test does meanwhile. */
export function held(fault: Fault) {
  const answer = new Held()
  next({ ...fault, held: answer })
  const asked = () => expect.poll(() => answer.asked, { message: `${fault.path} is asked for` }).toBe(true)
  return {
    /** Waits for the question. */
    asked,
    /** Lets it go; with a page given, waits until that one has read it and could have drawn it. */
    async release(page?: Page) {
      await asked()
      const read = page?.waitForResponse(response => response.headers().held === answer.name)
      answer.release()
      await (await read)?.finished()
      await page?.waitForTimeout(300)
    },
  }
}

interface Asked { method: string, path: string, query: Record<string, string>, headers: Record<string, string>, body: any }

/** What the back end was asked, by the end of its path. */
export async function asked(end = ''): Promise<Asked[]> {
  const all: Asked[] = await (await fetch(`${api}/test/requests`)).json()
  return all.filter(({ path }) => path.endsWith(end))
}

interface OpenOptions {
  /** Which of the world's users holds the phone; a visitor when left out. */
  user?: number
  storage?: Record<string, unknown>
  phone?: Partial<PhoneScript>
  width?: number
  height?: number
  /** `page.clock` moves the page's time on. */
  clock?: boolean
  /** What is done to the page before it begins */
  prepare?: (page: Page) => Promise<unknown>
}

/** Opens a route of the app on a new phone. */
export async function open(route: string, { user, storage, clock, prepare, ...options }: OpenOptions = {}): Promise<Page> {
  const session = user === undefined ? {} : await sessionOf(api, user)
  // The question for the place comes first on every new phone; few tests are about it.
  const page: Page = await phone(browser, { storage: { isFirst: 'no', ...session, ...storage }, ...options })
  pages.push(page)
  const words: string[] = []
  said.set(page, words)
  page.on('console', (message) => {
    const text = message.text()
    words.push(text)
    // A page that could not be drawn anew stays as it was, and only says so here.
    if (message.type() === 'error' && /^\w*Error: .+\n +at /.test(text))
      faults.push(`${page.url()}: ${text}`)
  })
  page.setDefaultTimeout(15_000)
  page.on('pageerror', error => faults.push(`${page.url()}: ${error.stack ?? error.message}`))
  if (clock)
    await page.clock.install()
  await prepare?.(page)
  await page.goto(appUrl + route)
  return page
}

/** Follows the link of the start picture, as a tap anywhere in the app would; the way back ends on the mine tab. */
export async function follow(url: string, options: OpenOptions = {}): Promise<Page> {
  await next({ path: 'getAppConfig', data: { fileName: 'x.svg', contentType: 97451003, url, versionCode: 1, defaultPage: 98231005 } })
  const page = await open('/pages/startup/startup', options)
  await page.getByText('点击查看详情').tap()
  return page
}

/** Lets a moment pass, as people do: the app takes what follows sooner for a part of the same tap. A busy page has its own time, in which it draws what has changed. */
export async function moment(page: Page) {
  await page.waitForTimeout(600)
  await page.evaluate(() => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(done))))).catch(() => {})
}

/** What was sent to a path. */
export const bodies = async (end: string) => (await asked(end)).map(({ body }) => body)

/** What the phone was asked to do. */
export const phoneCalls = (page: Page) => page.evaluate(() => (window as unknown as { quroPhone: PhoneScript }).quroPhone.calls)

/** What it was handed with each call of one name */
export const calls = async (page: Page, name: string) => (await phoneCalls(page)).filter(([called]) => called === name).map(([, value]) => value)

/** The phone's own way back */
export const phoneBack = (page: Page) => page.evaluate(() => (window as unknown as { quroPhone: PhoneScript }).quroPhone.back())

export const stored = (page: Page, key: string) => page.evaluate(name => localStorage.getItem(name), key)

// ---- What most pages have ----

/** The page's own, or that of a layer above it */
export const button = (page: Page | Frame, text: string) => page.locator('.app-button:visible', { hasText: text }).last()
export const toast = (page: Page | Frame, text: string) => page.locator('uni-toast').getByText(text).waitFor()
/** A question, or a text in it */
export function dialog(page: Page | Frame, text?: string) {
  const shown = page.locator('.app-dialog:visible')
  return text ? shown.getByText(text, { exact: true }) : shown
}
/** Answers a question with yes. */
export const yes = (page: Page | Frame) => dialog(page).getByText(/^(?:是|确定)$/).tap()
/** Whatever bears this text and nothing else, on top */
export const tap = (page: Page | Frame, text: string) => page.getByText(text, { exact: true }).locator('visible=true').last().tap()
/** Two taps that no machine can draw apart */
export const twice = (target: Locator) => target.evaluate((element: HTMLElement) => [1, 2].forEach(() => element.click()))

// ---- Where the app is ----

/** Waits until the app stands on a route of its own. */
export const at = (page: Page, route: string) => page.waitForURL(url => url.pathname === route)

/** Opens a page above the one that shows, as the framework does it, whatever leads there. */
export async function lead(page: Page, route: string) {
  await page.evaluate((route) => {
    const [path, query] = route.split('?')
    const { $router } = (document.querySelector('#app') as any).__vue_app__.config.globalProperties
    $router.push({ path, query: Object.fromEntries(new URLSearchParams(query)), force: true, state: { __id__: Date.now(), __type__: 'navigateTo' } })
  }, route)
  await at(page, route.split('?')[0])
}

/** Waits until there is an answer, fifteen seconds at most. */
async function found<T>(page: Page, look: () => T | undefined): Promise<T | undefined> {
  for (let tries = 0; !look() && tries < 150; tries++)
    await page.waitForTimeout(100)
  return look()
}

/** Addresses travel in addresses: the text as plain as it gets. */
function plain(text: string): string {
  const plainer = decode(text.replace(/%(?![\da-f]{2})/gi, '%25'))
  return plainer === text ? text : plain(plainer)
}

/** Waits until a page is asked for, with what its address holds; it need not be built yet. */
export async function wanted(page: Page, address: string) {
  const asked = () => [...page.frames().map(frame => frame.url()), ...(said.get(page) ?? [])].some(text => plain(text).includes(address))
  expect(await found(page, asked), `${address} was not asked for; the app stands on ${page.url()}`).toBe(true)
}

/** Waits until a page of the page tree shows, and returns where its content is: in the app's web view, or in the app itself when it was opened there. */
export async function tree(page: Page, route: string): Promise<Page | Frame> {
  const shown = () => page.frames().find(frame => [route, `/quro_new_h5${route}`].includes(new URL(frame.url() || 'about:blank').pathname))
  const frame = await found(page, shown)
  if (!frame)
    throw new Error(`${route} does not show; the app stands on ${page.frames().map(frame => frame.url()).join(', ')}`)
  // Playwright sees what lies over a place within the frame, and not always what lies over the frame.
  if (frame.parentFrame())
    await page.locator('.front-whole:not(.front-wait)').first().waitFor({ state: 'detached' })
  return frame
}

/** What has just come takes no tap for a moment. Playwright waits for that by itself, the bare touches below do not. */
export const rested = (page: Page | Frame) => page.locator('.resting, .front-whole').first().waitFor({ state: 'detached' })

/** Taps in a site that the app shows. Playwright does not see what lies over the frame of it. */
export async function press(page: Page, target: Locator) {
  await target.waitFor()
  await rested(page)
  await target.click()
}

/** Pays in WeChat or Alipay, which lie above the app, or gives it up there. Of a payment after which he goes back by himself nobody hears for five seconds. */
export async function settleOutside(page: Page, way: '支付' | '取消' | '支付后自行返回' = '支付') {
  const cashier = (await found(page, () => page.frames().find(frame => /\/(?:wechat|alipay)\?/.test(frame.url()))))!
  const program = cashier.parentFrame()!
  await cashier.getByRole('button', { name: way, exact: true }).tap()
  if (way === '支付' && cashier.url().includes('/wechat?'))
    await program.getByText('已支付，返回app').tap()
}

/** Puts a finger on the screen and draws it down from one height to another, or along any other line. */
export async function drag(page: Page, from: number, to: number, at = (y: number) => ({ x: 180, y })) {
  await rested(page)
  const devtools = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', place?: number) => devtools.send('Input.dispatchTouchEvent', { type, touchPoints: place === undefined ? [] : [at(place)] })
  await touch('touchStart', from)
  for (let step = 1; step <= 8; step++)
    await touch('touchMove', from + (to - from) * step / 8)
  await touch('touchEnd')
}

/** Scrolls to the end of the page, as a finger does it: from wherever it is, a little way at least. */
export async function toBottom(page: Page | Frame) {
  // The framework tells of the bottom five times a second at most.
  await page.waitForTimeout(250)
  await page.evaluate(() => {
    const area = document.querySelector('.container-scroll .uni-scroll-view .uni-scroll-view')!
    area.scrollBy(0, -5)
    requestAnimationFrame(() => area.scrollTo(0, 1e7))
  })
}
