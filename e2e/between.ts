/** What lies between pages: the answer that comes after its user has gone, and the one that never comes. */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { asked, at, held, lead, moment, next, open, phoneCalls, rested } from './app'

interface Road {
  /** With its query */
  route: string
  user?: number
  /** From the page to the request, up to the last tap */
  act: (page: Page) => Promise<unknown>
  /** Part of the request's path */
  path: string
}

export interface Left extends Road {
  /** What the user has to hear wherever he is */
  hears?: string
}

/** Without the colour of time and battery, which every page sets */
const deeds = async (page: Page) => (await phoneCalls(page)).filter(([name]) => !/StatusBar$|^userLogout$/.test(String(name))).length

const times = async (path: string) => (await asked()).filter(request => request.path.includes(path)).length

const home = '/pages/mine/index'

async function begin({ route, user = 0, act }: Road): Promise<Page> {
  const page = await open(home, { user })
  await rested(page)
  await lead(page, route)
  await rested(page)
  await act(page)
  return page
}

/** Its user steps back while a request is on its way: he is left alone, but for what he has to hear. */
export async function leave(road: Left) {
  const answer = held({ path: road.path })
  const page = await begin(road)
  await answer.asked()
  const calls = await deeds(page)
  // Layers go first, and then the page. What was told before he left has its time, too.
  for (let steps = 0; steps < 4 && new URL(page.url()).pathname !== home; steps++) {
    await page.evaluate(() => new Promise<void>((done) => {
      // A layer that closes may keep the event to itself.
      setTimeout(done, 2000)
      addEventListener('popstate', () => setTimeout(done, 400), { once: true })
      history.back()
    }))
  }
  await at(page, home)
  await page.evaluate(() => document.querySelector('uni-toast')?.remove())
  await answer.release(page)
  const seen = page.locator('.app-dialog:visible, .app-popup:visible, uni-toast:visible, .front-wait:visible')
  if (road.hears)
    await seen.getByText(road.hears).waitFor()
  await moment(page)
  expect([new URL(page.url()).pathname, await deeds(page), (await seen.allInnerTexts()).join()]).toEqual([home, calls, road.hears ? expect.stringContaining(road.hears) : ''])
}

/** Whoever goes to look for what he has sent finds no form on his way back, from which it could be sent once more. */
export async function look(road: Road, button: string) {
  await next({ path: road.path, lost: true })
  const page = await begin(road)
  await page.locator('.app-dialog:visible').getByText(button, { exact: true }).tap()
  await page.waitForURL(({ pathname }) => !road.route.startsWith(pathname))
  await rested(page)
  await page.evaluate(() => history.back())
  await at(page, home)
}

export interface Unheard extends Road {
  /** Shows what is true now. */
  shows: (page: Page) => Promise<unknown>
  /** The second try, where one is still offered */
  again?: (page: Page) => Promise<unknown>
}

/** The back end does its work and nobody hears of it: the page shows what is true, and a second try doubles nothing. */
export async function lose(road: Unheard) {
  await next({ path: road.path, lost: true })
  const page = await begin(road)
  await road.shows(page)
  await rested(page)
  await road.again?.(page)
  await page.waitForTimeout(500)
  expect(await times(road.path)).toBe(1)
}
