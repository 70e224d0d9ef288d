/** Loaded by `pictureOf` when a page wants its first picture. */
import { domToPng } from 'modern-screenshot'
import { pause } from '@/platform/pause'

/** Pictures stand in their places only once they are there; one without an address never is. */
async function loaded(element: HTMLElement) {
  for (let tries = 0; tries < 30 && [...element.querySelectorAll('uni-image')].some(place => !place.querySelector('img')); tries++)
    await pause(100)
}

export async function laidOut(element: HTMLElement, timeout: number): Promise<string> {
  await loaded(element)
  return domToPng(element, {
    scale: 3,
    timeout,
    // Each picture is the ground of its place, and once more above it for long presses.
    filter: node => node.nodeName !== 'IMG' || node.parentElement?.localName !== 'uni-image',
    // Browsers call the box of a text that is cut after some lines by another name than the one that cuts it.
    onCloneEachNode(copy) {
      if (copy instanceof HTMLElement && Number(copy.style.webkitLineClamp))
        copy.style.display = '-webkit-box'
    },
    fetch: {
      // Those that the page has loaded may lack the leave to be copied.
      bypassingCache: true,
    },
  })
}
