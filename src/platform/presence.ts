/**
 * Whose words these are. What a page has begun is heard only while that page is there: once its user has stepped back or
 * gone on, it opens nothing, asks nothing and says nothing. The build carries across each `await` who has begun what
 * runs (`scripts/build/presence.ts`), and whatever speaks asks `stillThere`, so no page has to think of it.
 */
import { getCurrentInstance } from 'vue'

interface Speaker {
  /** The page's id; without one it belongs to no page, and is always heard. */
  page?: string
}

/** These lie over a page without leaving it: popups, and the framework's own pages, like the one that a place is chosen on. */
const above = /^(?:pages\/global-popup\/global-popup$|__uni)/

let coveredByApp = false
/** In the web view a page of the app may lie above all that it holds. */
export const cover = (yes: boolean) => void (coveredByApp = yes)

type PageInstance = Page.PageInstance & { $page?: { id: number, fullPath: string, options?: Record<string, string> } }

/** The page that the user sees */
export function topPage() {
  const pages = getCurrentPages() as PageInstance[]
  return pages.filter(({ route = '' }) => !above.test(route)).pop()
}

/** Whether the user stands on his way through the login, or on a page that he reads there */
export const logsIn = () => getCurrentPages().some(({ route }) => route?.startsWith('pages/login/'))

const idOf = (page?: PageInstance) => String(page?.$page?.id ?? '')
const shown = () => coveredByApp ? '' : idOf(topPage())

/** The page on which a component stands. While it is made, the page before still counts as the one on top. */
export function ownPage(): string | undefined {
  const instance: any = getCurrentInstance()
  return instance && (idOf((instance.$pageInstance ?? instance.root).proxy) || undefined)
}

let now: Speaker | undefined

/** Until the script rests: whatever the phone or the user begins next is another's. */
function go(speaker: Speaker) {
  now = speaker
  Promise.resolve().then(() => now === speaker && (now = undefined))
}

export function begun(): Speaker {
  if (now && !now.page)
    return now
  const page = ownPage()
  if (page)
    return { page }
  // What this calls before it waits speaks with the same voice.
  if (!now)
    go({ page: idOf(topPage()) })
  return now!
}

/** The page for which this runs */
export const begunOn = () => begun().page ?? idOf(topPage())

type Outcome<T> = { value: T } | { reason: unknown }

export const settled = <T>(work: T | PromiseLike<T>): Promise<Outcome<T>> => Promise.resolve(work).then(value => ({ value }), reason => ({ reason }))

export function resumed<T>(speaker: Speaker, outcome: Outcome<T>): T {
  go(speaker)
  if ('reason' in outcome)
    throw outcome.reason
  return outcome.value
}

/** Whether the user still sees the page that has begun this. */
export const stillThere = () => !now?.page || now.page === shown()

/** Whoever leads the user to another page goes with him. */
export function goAlong() {
  if (now)
    now.page = undefined
  else
    go({})
}

function as<T>(speaker: Speaker, run: () => T): T {
  const before = now
  now = speaker
  try {
    return run()
  }
  finally {
    now = before
  }
}

/** What belongs to no page, or has to be heard wherever the user is by now. */
export const always = <T>(run: () => T): T => as({}, run)

/** What runs later, at a time or on an event, belongs to whoever has ordered it. */
export function bound<A extends unknown[], T>(run: (...values: A) => T) {
  const { page } = begun()
  return (...values: A): T => as({ page }, () => run(...values))
}
