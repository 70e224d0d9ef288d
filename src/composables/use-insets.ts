/** What the phone's shape takes from the window, in px. */
export function useInsets() {
  const { windowWidth, windowHeight, windowTop = 0, safeArea, safeAreaInsets } = uni.getWindowInfo()
  // Browsers measure both from the screen's top, also below a title.
  const end = windowTop + windowHeight
  const top = safeAreaInsets?.top ?? 0
  return {
    top,
    /** What a bar at the top keeps free above itself, as a CSS length */
    above: top ? `${top}px` : TARGET === 'app' ? '20px' : 'var(--safe-top, 20px)',
    /** Where the page begins below a bar on phones, as a CSS length */
    belowBar: `${(top || 20) + 52}px`,
    bottom: Math.max(0, end - (safeArea?.bottom ?? end)),
    width: windowWidth,
    height: windowHeight,
  }
}
