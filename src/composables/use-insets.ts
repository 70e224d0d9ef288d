/** What the phone's shape takes from the window, in px. */
export function useInsets() {
  const { windowWidth, windowHeight, safeArea, safeAreaInsets } = uni.getWindowInfo()
  const top = safeAreaInsets?.top ?? 0
  return {
    top,
    /** What a bar at the top keeps free above itself, as a CSS length */
    above: top ? `${top}px` : TARGET === 'app' ? '20px' : 'var(--safe-top, 20px)',
    /** Where the page begins below a bar on phones, as a CSS length */
    belowBar: `${(top || 20) + 52}px`,
    bottom: Math.max(0, windowHeight - (safeArea?.bottom ?? windowHeight)),
    width: windowWidth,
    height: windowHeight,
  }
}
