/** What all areas of the stand-in share: the back ends' manners, and the handles that tests pull. */
import type { Context } from 'hono'
import type { User } from './world'
import { randomUUID } from 'node:crypto'
import process from 'node:process'
import { Hono } from 'hono'
import { cors } from 'hono/cors'
import { wrongIn } from './requests'
import { expectedSignature } from './signature'
import { world } from './world'

export const app = new Hono()
app.use(cors({ origin: origin => origin, credentials: true, allowHeaders: ['content-type', 'authorization', 'user-source', 'token', 'sign', 'clienttype', 'brandgroupid', 'systag', 'appid', 'unipushid'] }))

/** The back end says no, with a code of its envelope and a text for the user. */
export class Refusal extends Error {
  constructor(readonly code: number, message: string) {
    super(message)
  }
}

export interface Call {
  query: Record<string, string>
  params: Record<string, string>
  body: any
  token: string
  /** The user behind the token; undefined for a visitor. */
  user?: User
  /** The same, for what only a user may do. */
  me: User
}

type Handler = (call: Call) => unknown

// ---- Handles for tests: what was asked, and what the next answers to a path shall be ----

export interface Fault {
  /** Part of the path */
  path: string
  /** ms before the answer */
  delay?: number
  /** The answer waits until the test lets it go. */
  held?: Held
  /** HTTP status in place of 200 */
  status?: number
  /** The area does its work, and nobody hears of it. */
  lost?: boolean
  /** The envelope's code and text in place of a success */
  code?: number
  message?: string
  /** What a success answers in place of the area's own answer */
  data?: unknown
  /** How many answers; 1 when not given */
  times?: number
  /** Only a request whose body or query holds this text */
  holding?: string
}

/** An answer in a test's hands */
export class Held {
  /** Stands in the answer's header, by which a test knows it. */
  readonly name = randomUUID()
  asked = false
  release!: () => void
  readonly released = new Promise<void>(done => this.release = done)
}

let faults: Fault[] = []
let requests: { method: string, path: string, query: Record<string, string>, headers: Record<string, string>, body: unknown }[] = []

/** What was asked for in a way that the back ends don't know */
export const wrongRequests: string[] = []
/** What a made up answer or a bare address leads to may lack something. */
let gaps = false
export const allowGaps = () => void (gaps = true)

/** Makes the next answer to a path slow, fail or expire. */
export async function next(fault: Fault) {
  faults.push({ times: 1, ...fault })
  gaps ||= fault.data !== undefined
}

app.post('/test/next', async (c) => {
  await next(await c.req.json())
  return c.json(true)
})
app.get('/test/requests', c => c.json(requests))
app.post('/test/reset', (c) => {
  faults = []
  requests = []
  gaps = false
  world.reset()
  return c.json(true)
})

/** The session of one of the world's users, as a login would leave it on the phone. */
app.post('/test/session', async (c) => {
  const { user: index = 0 } = await c.req.json()
  const user = world.users[index]
  return c.json({ user, token: openSession(user), shopToken: `shop-${user.id}` })
})

function nextFault(path: string, content: string): Fault | undefined {
  const fault = faults.find(({ path: part, holding = '' }) => path.includes(part) && content.includes(holding))
  if (fault && !--fault.times!)
    faults = faults.filter(other => other !== fault)
  return fault
}

const pause = (ms: number) => new Promise(done => setTimeout(done, ms))

const isRecord = (data: unknown): data is Record<string, unknown> => Boolean(data) && typeof data === 'object' && !Array.isArray(data)

/** As the real ones, it names a field of which there is nothing: an empty list, and what only the other rows have. */
function withNulls(data: unknown): unknown {
  if (Array.isArray(data)) {
    const rows = data.filter(isRecord)
    // Rows without a name in common are words of their own: days, letters, states.
    const names = Object.keys(rows[0] ?? {}).some(name => rows.every(row => name in row)) ? rows.flatMap(Object.keys) : []
    const none = Object.fromEntries(names.map(name => [name, null]))
    return data.map(row => withNulls(isRecord(row) ? { ...none, ...row } : row))
  }
  return isRecord(data)
    ? Object.fromEntries(Object.entries(data).map(([name, value]) => [name, Array.isArray(value) && !value.length ? null : withNulls(value ?? null)]))
    : data
}

/** Reads a call, lets a test's fault go first, and puts the answer into the back end's envelope. */
async function serve(c: Context, identify: (c: Context) => User | undefined, handler: Handler, wrap: (data: unknown, refusal?: Refusal) => object) {
  const path = decodeURIComponent(c.req.path)
  const query = c.req.query()
  const body = await c.req.json().catch(() => undefined)
  requests.push({ method: c.req.method, path, query, headers: c.req.header(), body })
  const endpoint = `${c.req.method} ${c.req.routePath.replace('/api/c2app', '')}`
  wrongRequests.push(...wrongIn(endpoint, query, body, gaps).map(word => `${endpoint} ${word}`))
  const fault = nextFault(path, JSON.stringify([query, body]))
  if (fault?.delay)
    await pause(fault.delay)
  if (fault?.held) {
    fault.held.asked = true
    await fault.held.released
    c.header('held', fault.held.name)
  }
  if (fault?.status)
    return c.json({}, fault.status as 500)
  try {
    if (fault?.code)
      throw new Refusal(fault.code, fault.message ?? '')
    if (fault?.data !== undefined)
      return c.json(wrap(fault.data))
    const user = identify(c)
    const call: Call = {
      query,
      params: c.req.param() as Record<string, string>,
      body,
      token: c.req.header('token') ?? '',
      user,
      get me() {
        if (!user)
          throw new Refusal(403, '请先登录')
        return user
      },
    }
    const answer = wrap(withNulls(await handler(call) ?? null))
    return fault?.lost ? c.json({}, 504) : c.json(answer)
  }
  catch (reason) {
    if (!(reason instanceof Refusal))
      console.error(path, reason)
    return c.json(wrap(null, reason instanceof Refusal ? reason : new Refusal(500, '服务器开小差了，请稍后再试')))
  }
}

// ---- The main back end ----

const free = ['/quickLogin', '/wechatAppletLogin', '/loginByMobile', '/loginByMobileQuick']

/** Headers, signature and token are checked on every call, as the real one does. */
function identifyMain(c: Context): User | undefined {
  const path = decodeURIComponent(c.req.path)
  const { VITE_BRAND_GROUP_ID, VITE_SIGN_CLIENT_ID, VITE_SIGN_SECRET } = process.env
  if (c.req.header('clienttype') !== 'QuroApp' || c.req.header('brandgroupid') !== VITE_BRAND_GROUP_ID)
    throw new Refusal(500, '缺少客户端标识')
  if (['GET', 'POST'].includes(c.req.method)) {
    const fields = c.req.query()
    if (fields.clientId !== VITE_SIGN_CLIENT_ID || Math.abs(Date.now() - Number(fields.timestamp)) > 300_000)
      throw new Refusal(500, '签名已过期')
    if (c.req.header('sign') !== expectedSignature(path, fields, VITE_SIGN_SECRET!))
      throw new Refusal(500, '签名错误')
  }
  if (free.some(end => path.endsWith(end)))
    return undefined
  const session = world.sessions.get(c.req.header('token') ?? '')
  if (!session)
    throw new Refusal(403, '登录状态已失效')
  return session.user
}

function wrapMain(data: unknown, refusal?: Refusal) {
  return refusal
    ? { resultCode: refusal.code, message: refusal.message, errMsg: refusal.message, data: null }
    : { resultCode: 200, message: 'success', errMsg: '', data, elapsedMilliseconds: 3 }
}

type Method = 'get' | 'post' | 'put' | 'delete'

const taken = new Set<string>()

/** Of two handlers for one path the later one would never run, and its area would fail far from here. */
function register(method: Method, path: string, run: (c: Context) => Promise<Response>) {
  const route = path.replace(/\{(\w+)\}/g, ':$1')
  if (taken.has(method + route))
    throw new Error(`${method} ${path} has two handlers`)
  taken.add(method + route)
  app[method](route, run)
}

/** An endpoint of the main back end; `{name}` in the path is handed over in `params`. */
function onMain(method: Method) {
  return (path: string, handler: Handler) =>
    register(method, `/api/c2app${path}`, c => serve(c, identifyMain, handler, wrapMain))
}

export const main = { get: onMain('get'), post: onMain('post'), put: onMain('put'), delete: onMain('delete') }

// ---- The shop and the private back end ----

function identifyShop(c: Context): User | undefined {
  if (c.req.header('user-source') !== 'app')
    throw new Refusal(500, '未知来源')
  const token = c.req.header('authorization')
  const user = token ? world.users.find(({ id }) => token === `shop-${id}`) : undefined
  if (token && !user)
    throw new Refusal(10719, '商城登录已失效，请重新登录')
  return user
}

function wrapShop(data: unknown, refusal?: Refusal) {
  return refusal ? { code: refusal.code, message: refusal.message } : { code: 10000, message: '操作成功', ...data as object }
}

function onShop(base: string) {
  return (method: Method) => (path: string, handler: Handler) =>
    register(method, base + path, c => serve(c, identifyShop, handler, wrapShop))
}

const endpoints = (on: ReturnType<typeof onShop>) => ({ get: on('get'), post: on('post'), put: on('put'), delete: on('delete') })
/** Handlers answer with the payload beside the code: `{ queryResult: { list, total } }`. */
export const shop = endpoints(onShop('/api2'))
export const privately = endpoints(onShop('/apiprivate'))

// ---- Small helps for handlers ----

/** A page of a list as the main back end cuts it. */
export function pageOf<T>(rows: T[], { numb = 1, size = 20 }: { numb?: number, size?: number } = {}) {
  return { rows: rows.slice((numb - 1) * size, numb * size), total: rows.length }
}

/** A page of a list as the shop cuts it. */
export function shopPage<T>(list: T[], { pageNum = 1, pageSize = 20 }: { pageNum?: number, pageSize?: number } = {}) {
  return { queryResult: { list: list.slice((pageNum - 1) * pageSize, pageNum * pageSize), total: list.length } }
}

export function openSession(user?: User): string {
  const token = randomUUID()
  world.sessions.set(token, { user })
  return token
}
