/** Moves the picture under the fingers. This runs where the page is drawn: on phones the page's own script cannot reach the elements. */
import type { Size, Spot } from './crop'
import { centred, moved } from './crop'

export interface Grip { picture: Size, frame: Size }
type Held = TouchEvent | MouseEvent

export function hold(grip?: Grip) {
  const area = document.getElementById('crop-area')
  const element = document.getElementById('crop-picture')
  const frame = document.getElementById('crop-frame')
  if (!area || !element || !frame || !grip)
    return
  let placed = centred(grip.picture, grip.frame)
  let fingers: Spot[] = []
  const show = () => element.style.transform = `translate3d(${placed.x}px,${placed.y}px,0) scale(${placed.scale})`

  /** Two at most, or a pressed mouse. Events that know both came only with iOS 13. */
  function spotsOf(event: Held): Spot[] {
    const { left, top } = frame!.getBoundingClientRect()
    const all = 'touches' in event ? Array.from(event.touches).slice(0, 2) : event.buttons ? [event] : []
    return all.map(({ clientX, clientY }) => ({ x: clientX - left, y: clientY - top }))
  }

  area.ontouchstart = area.ontouchend = area.ontouchcancel = area.onmousedown = (event: Held) => void (fingers = spotsOf(event))
  area.ontouchmove = area.onmousemove = (event: Held) => {
    const now = spotsOf(event)
    if (now.length && now.length === fingers.length)
      placed = moved(placed, fingers, now, grip.picture, grip.frame)
    fingers = now
    show()
  }
  show()
}
