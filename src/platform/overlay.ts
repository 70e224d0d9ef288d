/**
 * A place above whatever page is there. On phones that is a transparent page; a browser draws only the page on top,
 * so there the page's content hangs as a layer over the one below.
 */
import type { Component } from 'vue'
import { createApp } from 'vue'
import { pause } from './pause'

export interface Overlay {
  /** Resolves when it stands open, at once when it already does. */
  open: () => Promise<unknown>
  /** Resolves when the page below is free again. */
  close: () => Promise<unknown>
}

/** Opening and closing take turns: of two that run together one would be lost. */
function inTurns(overlay: Overlay): Overlay {
  let last: Promise<unknown> = Promise.resolve()
  const turn = (step: () => Promise<unknown>) => () => last = last.catch(() => {}).then(step)
  return { open: turn(overlay.open), close: turn(overlay.close) }
}

function page(route: string): Overlay {
  const onTop = () => {
    const pages = getCurrentPages()
    return `/${pages[pages.length - 1]?.route}` === route
  }
  /** The framework drops a jump that comes while another begins, and says nothing. So what counts is where the page is. */
  async function until(wanted: boolean, jump: () => void) {
    for (let waits = 0; onTop() !== wanted; waits++) {
      if (waits === 100)
        throw new Error(`${route} did not move`)
      if (waits % 20 === 0)
        jump()
      await pause(50)
    }
  }
  return {
    open: () => until(true, () => uni.navigateTo({ url: route, fail: () => {} })),
    // Below another page it stays until that one is closed, and then leaves by itself.
    close: () => until(false, () => uni.navigateBack({ fail: () => {} })),
  }
}

function layer(load: () => Promise<{ default: Component }>): Overlay {
  let remove: (() => void) | undefined
  return {
    async open() {
      if (remove)
        return
      const app = createApp((await load()).default)
      const element = document.body.appendChild(document.createElement('div'))
      app.mount(element)
      remove = () => {
        app.unmount()
        element.remove()
        remove = undefined
      }
    },
    close: async () => remove?.(),
  }
}

export function overlay(route: string, load: () => Promise<{ default: Component }>): Overlay {
  return inTurns(TARGET === 'app' ? page(route) : layer(load))
}
