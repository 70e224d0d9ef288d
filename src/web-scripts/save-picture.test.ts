import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'

const asked = vi.fn()
/**
 * Nothing is fetched until `start` is called, and an address with "lost" in it ends in a 404.
 */
const fetched = vi.fn((address: string, _: object, done: (file: object, status: number) => void) => ({ start: () => done({ filename: 'kept' }, address.includes('lost') ? 404 : 200) }))
const kept = vi.fn((_: string, __: () => void, fail: (reason: object) => void) => fail({ code: 2 }))
const toast = vi.fn()

// The globals have to exist before the import, because the script calls `mui.init` while it loads.
beforeAll(async () => {
  vi.useFakeTimers()
  vi.stubGlobal('mui', { init: vi.fn() })
  vi.stubGlobal('plus', { nativeUI: { confirm: asked, toast }, downloader: { createDownload: fetched }, gallery: { save: kept } })
  await import('./save-picture')
})
beforeEach(() => {
  document.body.innerHTML = '<uni-image data-original="https://x.cn/whole.png"><img src="https://x.cn/small.png"></uni-image><img src="https://x.cn/lost.png"><p>words</p>'
})
afterAll(() => void vi.useRealTimers())

function touch(type: string, selector: string, x = 0) {
  const event = Object.assign(new Event(type, { bubbles: true }), { touches: [{ clientX: x, clientY: 0 }] })
  document.querySelector(selector)!.dispatchEvent(event)
}

// A finger may stray by 10 pixels; 11 cancel the press.
it.each([
  ['a picture', 'uni-image img', 10, 1],
  ['a picture that the finger leaves', 'uni-image img', 11, 0],
  ['words', 'p', 0, 0],
])('a long press on %s', (_, selector, way, questions) => {
  touch('touchstart', selector)
  touch('touchmove', selector, way)
  vi.advanceTimersByTime(2000)
  expect(asked).toHaveBeenCalledTimes(questions)
})

it.each([
  ['uni-image img', 'https://x.cn/whole.png', ['未授予存储权限，无法保存图片到相册，请在设置中开启权限。']],
  ['body > img', 'https://x.cn/lost.png', []],
])('a yes for %s fetches %s', (selector, address, told) => {
  touch('touchstart', selector)
  vi.advanceTimersByTime(2000)
  // Index 0 is the first button, which starts the download. The failed one stops there: nothing is
  // saved and nothing is told.
  asked.mock.calls[0][1]({ index: 0 })
  expect([fetched.mock.calls[0][0], toast.mock.calls.flat()]).toEqual([address, told])
})
