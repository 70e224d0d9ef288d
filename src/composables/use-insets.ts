/** What the phone's shape takes from the window, in px. */
export function useInsets() {
  const { windowWidth, windowHeight, safeArea, safeAreaInsets } = uni.getWindowInfo()
  return {
    top: safeAreaInsets?.top ?? 0,
    bottom: Math.max(0, windowHeight - (safeArea?.bottom ?? windowHeight)),
    width: windowWidth,
    height: windowHeight,
  }
}
