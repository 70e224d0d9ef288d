/** Whether an iPhone leaves a page by itself when the user swipes from the edge. Nobody can be asked on the way. */
export function letSwipe(id: string, leaves: boolean) {
  const pages: any[] = TARGET === 'app' ? getCurrentPages() : []
  // From the first page a swipe leads nowhere.
  const page = pages.slice(1).find(({ $page }) => String($page?.id) === id)
  page?.$getAppWebview?.()?.setStyle({ popGesture: leaves ? 'close' : 'none' })
}

/** px from the edge in which such a swipe begins, and how far it leads */
const EDGE = 24
const FAR = 80

/** Where the phone does not leave by itself, the page feels the finger. */
export function onSwipe(run: () => unknown) {
  let start: Touch | undefined
  const hear = (name: 'touchstart' | 'touchend' | 'touchcancel', tell: (touch: Touch) => unknown) =>
    window.addEventListener(name, ({ changedTouches }) => tell(changedTouches[0]), { capture: true, passive: true })

  hear('touchstart', touch => start = touch.clientX < EDGE ? touch : undefined)
  hear('touchcancel', () => start = undefined)
  hear('touchend', ({ clientX, clientY }) => {
    if (start && clientX - start.clientX > FAR && Math.abs(clientY - start.clientY) < FAR)
      run()
    start = undefined
  })
}
