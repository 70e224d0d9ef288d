/*
 * Drives the popup queue on a fake clock, with a place that opens and closes at once. The queue
 * lives in the module and outlasts a test, so the hook after each one empties it and runs its
 * timers out. `ask` fills it too slowly for a double tap, and `seen` drains it in order.
 */
import type { PopupRequest } from './popup'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { $popup, closePopup, installGlobalPopup, popupsLost, shownPopup } from './popup'

const place = { open: vi.fn(async () => {}), close: vi.fn(async () => {}) }
installGlobalPopup(place)

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const shown = () => shownPopup.value?.content
/** Requests one after the other, too far apart for a double tap. */
async function ask(...requests: PopupRequest[]) {
  const controls = []
  for (const request of requests) {
    controls.push($popup.show(request))
    await wait(301)
  }
  return controls
}

/** Closes what is shown, again and again, and tells what came. */
async function seen() {
  const order = []
  while (shownPopup.value) {
    order.push(shown())
    closePopup(shownPopup.value)
    // The next popup comes 300 ms after a close; a shorter wait would find none and end the loop
    // early.
    await wait(300)
  }
  return order
}

beforeEach(() => vi.useFakeTimers())
afterEach(async () => {
  // Clearing also lifts the double-tap lock, which could otherwise reach into the next test: its
  // clock starts from real time again, behind the one advanced here.
  await $popup.clearQueue()
  // Lets the pause after a close end; its flag, left standing, would keep the next test's popup
  // waiting.
  await wait(1000)
  vi.useRealTimers()
})

describe('popups', () => {
  it('come by priority, and equal ones in their order', async () => {
    await ask({ content: 'top', priority: 10 }, { content: 'a' }, { content: 'b', priority: 5 }, { content: 'c', priority: 5 })
    expect(await seen()).toEqual(['top', 'b', 'c', 'a'])
  })

  it('give way to a more important one, which takes nothing over, and come back', async () => {
    const confirm = vi.fn()
    const [first] = await ask({ content: 'first', title: 'old', confirm }, { content: 'offer', priority: 10 })
    expect(shownPopup.value).toEqual({ content: 'offer', priority: 10 })
    first.update({ content: 'changed' })
    expect(shown()).toBe('offer')
    $popup.close()
    await wait(299)
    expect(shownPopup.value).toBeUndefined()
    await wait(1)
    expect(shownPopup.value).toMatchObject({ content: 'changed', title: 'old', confirm })
  })

  it('take a second request at once for a double tap, but not one that follows a close', async () => {
    const first = $popup.show({ content: 'first' })
    const second = $popup.show({ content: 'second' })
    await wait(100)
    second.close()
    // The lock runs until 300, so this close, asked for at 100, takes effect there, and the next
    // popup comes at 600.
    first.close()
    $popup.show({ content: 'next' })
    expect(shown()).toBe('first')
    await wait(200)
    expect(shownPopup.value).toBeUndefined()
    await wait(300)
    expect(await seen()).toEqual(['next'])
  })

  it('leave the queue when they are closed before their turn', async () => {
    const [, second] = await ask({ content: 'first' }, { content: 'second' }, { content: 'third' })
    second.close()
    expect(await seen()).toEqual(['first', 'third'])
  })

  it('stay as long as their kind does, counted from when they are seen', async () => {
    await ask({ content: 'dialog' })
    $popup.toast('saved')
    // The waiting toast has no timer yet: its 2000 ms start only once it is drawn.
    await wait(5000)
    expect(shown()).toBe('dialog')
    $popup.close()
    await wait(300)
    expect(shown()).toBe('saved')
    await wait(1999)
    expect(shown()).toBe('saved')
    await wait(1)
    expect(shownPopup.value).toBeUndefined()
  })

  it('all go on request, without an answer', async () => {
    const onHide = vi.fn()
    await ask({ content: 'first', onHide }, { content: 'second' })
    expect(await $popup.clearQueue()).toBe(true)
    await wait(1000)
    expect([shownPopup.value, onHide.mock.calls]).toEqual([undefined, []])
  })

  it('tell whoever waits for an answer that there will be none', async () => {
    const gone = vi.fn()
    place.open.mockRejectedValueOnce(new Error('did not move'))
    // A place that does not open empties the whole queue, the shown popup included.
    await ask({ gone })
    expect([shownPopup.value, gone.mock.calls.length]).toEqual([undefined, 1])
    // One is shown and one waits; both are told, which makes three calls with the one before.
    await ask({ gone }, { gone })
    await $popup.clearQueue()
    expect(gone).toHaveBeenCalledTimes(3)
  })

  it('come back when a jump has closed their page', async () => {
    await ask({ content: 'first' })
    place.open.mockClear()
    popupsLost()
    await wait(300)
    expect(place.open).toHaveBeenCalledTimes(1)
    await $popup.clearQueue()
    popupsLost()
    await wait(300)
    expect(place.open).toHaveBeenCalledTimes(1)
  })
})
