/** What the phone's shape takes from the window, in px. */
export function useInsets() {
  const { windowWidth, windowHeight, safeArea, safeAreaInsets } = uni.getWindowInfo()
  const top = safeAreaInsets?.top ?? 0
  return {
    top,
    /** What a bar at the top keeps free above itself, as a CSS length */
    above: top ? `${top}px` : TARGET === 'app' ? '20px' : 'var(--safe-top, 20px)',
    bottom: Math.max(0, windowHeight - (safeArea?.bottom ?? windowHeight)),
    width: windowWidth,
    height: windowHeight,
  }
}
