/** Moves the picture under the fingers. This runs where the page is drawn: on phones the page's own script cannot reach the elements. */
import type { Size, Spot } from './crop'
import { centred, moved } from './crop'

export interface Grip { picture: Size, frame: Size }

export function hold(grip?: Grip) {
  const area = document.getElementById('crop-area')
  const element = document.getElementById('crop-picture')
  const frame = document.getElementById('crop-frame')
  if (!area || !element || !frame || !grip)
    return
  let placed = centred(grip.picture, grip.frame)
  const fingers = new Map<number, Spot>()
  const show = () => element.style.transform = `translate3d(${placed.x}px,${placed.y}px,0) scale(${placed.scale})`

  function spotOf({ clientX, clientY }: PointerEvent): Spot {
    const { left, top } = frame!.getBoundingClientRect()
    return { x: clientX - left, y: clientY - top }
  }

  area.onpointerdown = event => fingers.size < 2 && fingers.set(event.pointerId, spotOf(event))
  area.onpointerup = area.onpointercancel = area.onpointerleave = event => fingers.delete(event.pointerId)
  area.onpointermove = (event) => {
    if (!fingers.has(event.pointerId))
      return
    const from = [...fingers.values()]
    fingers.set(event.pointerId, spotOf(event))
    placed = moved(placed, from, [...fingers.values()], grip.picture, grip.frame)
    show()
  }
  show()
}
