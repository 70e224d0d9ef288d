/**
 * Whose words these are. What a page has begun is heard only while that page is there: once its user has stepped back or
 * gone on, it opens nothing, asks nothing and says nothing. Who has begun what runs is known after each `await`, too
 * (`async-context.ts`), and whatever speaks asks `stillThere`, so no page has to think of it.
 */
import { getCurrentInstance } from 'vue'
import { Snapshot, Variable } from './async-context'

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

/** How many popups lie over it */
export const popupsAbove = () => getCurrentPages().reverse().findIndex(({ route = '' }) => !above.test(route))

/** Whether the user stands on his way through the login, or on a page that he reads there */
export const logsIn = () => getCurrentPages().some(({ route }) => route?.startsWith('pages/login/'))

export const idOf = (page?: PageInstance) => String(page?.$page?.id ?? '')
const shown = () => coveredByApp ? '' : idOf(topPage())

/** The page on which a component stands. While it is made, the page before still counts as the one on top. */
export function ownPage(): string | undefined {
  const instance: any = getCurrentInstance()
  return instance && (idOf((instance.$pageInstance ?? instance.root).proxy) || undefined)
}

const speaker = new Variable<Speaker>()

/** What each `await` comes back to. A tap that nobody `run`s belongs to the page on top at its first one. */
export function begun(): Snapshot {
  const now = speaker.get()
  const page = now && !now.page ? undefined : ownPage()
  if (page)
    return speaker.holding({ page })
  // What this calls before it waits speaks with the same voice.
  if (!now)
    speaker.holding({ page: idOf(topPage()) }).enter()
  return new Snapshot()
}

const whose = () => begun().run(speaker.get)?.page

/** The page for which this runs */
export const begunOn = () => whose() ?? idOf(topPage())

/** Whether the user still sees the page that has begun this. */
export function stillThere() {
  const page = speaker.get()?.page
  return !page || page === shown()
}

/** Whoever leads the user to another page goes with him. */
export function goAlong() {
  const now = speaker.get()
  if (now)
    now.page = undefined
  else
    speaker.holding({}).enter()
}

/** What belongs to no page, or has to be heard wherever the user is by now. */
export const always = <T>(run: () => T): T => speaker.run({}, run)

/** What runs later, at a time or on an event, belongs to whoever has ordered it. */
export function bound<A extends unknown[], T>(run: (...values: A) => T) {
  const page = whose()
  const before = new Snapshot()
  return (...values: A): T => before.run(() => speaker.run({ page }, () => run(...values)))
}
