/** Draws falling icons. This runs where the page is drawn: on phones the page's own script cannot reach the elements. */
import type { FallSettings } from './fall'
import { moveIcon, newIcon } from './fall'

/**
 * The mark itself stays out of the page: it is styled once as a pattern, and each icon gets a
 * shallow clone that carries the inline style along.
 */
function run(layer: HTMLElement, settings: FallSettings, mark: HTMLElement) {
  const field = { width: layer.clientWidth, height: layer.clientHeight }
  // The set size counts in a width of 750, so 80 on a layer 375 px wide makes 40 px.
  const size = settings.size * field.width / 750
  Object.assign(mark.style, { position: 'absolute', top: 0, left: 0, width: `${size}px`, height: `${size}px`, opacity: settings.opacity / 100, willChange: 'transform', transform: 'translateY(-999px)' })
  const begun = performance.now()
  // Without a duration this is Infinity, so icons never stop beginning anew.
  const end = settings.durationMode === 'duration' && settings.durationSeconds ? begun + settings.durationSeconds * 1000 : Infinity
  let last = begun
  let falling = Array.from({ length: settings.count }, (_, id) => ({ id, icon: newIcon(settings, field, id, begun, true), element: layer.appendChild(mark.cloneNode() as HTMLElement) }))

  function frame() {
    const now = performance.now()
    falling = falling.filter((one) => {
      const icon = moveIcon(one.icon, one.id, settings, field, now, now - last, now > end)
      if (!icon) {
        one.element.remove()
        return false
      }
      one.icon = icon
      // The elements share one width, so an icon's own size comes in through the scale: 44 px on
      // an element of 40 px gives 1.1.
      one.element.style.transform = `translate3d(${icon.x}px,${icon.y}px,0) rotate(${icon.rotation}deg) scale(${icon.scale * icon.size / size})`
      return true
    })
    last = now
    // The loop ends by itself once the last icon has gone or the layer has left the document.
    if (falling.length && layer.isConnected)
      requestAnimationFrame(frame)
  }
  requestAnimationFrame(frame)
}

export function begin(settings?: FallSettings) {
  const layer = document.getElementById('falling-icons')
  if (!layer || !settings)
    return
  const picture = new Image()
  picture.onload = () => run(layer, settings, picture)
  // Something falls all the same.
  picture.onerror = () => {
    const dot = document.createElement('div')
    Object.assign(dot.style, { borderRadius: '50%', background: 'rgb(255, 200, 100)' })
    run(layer, settings, dot)
  }
  picture.src = settings.icon
}
