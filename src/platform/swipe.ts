/** Whether a swipe from the phone's edge leaves a page. Nobody can be asked on the way. */
export function letSwipe(id: string, leaves: boolean) {
  const pages: any[] = TARGET === 'app' ? getCurrentPages() : []
  // From the first page a swipe leads nowhere.
  const page = pages.slice(1).find(({ $page }) => String($page?.id) === id)
  page?.$getAppWebview?.()?.setStyle({ popGesture: leaves ? 'close' : 'none' })
}
