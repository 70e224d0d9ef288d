import { useTrack } from './use-track'

const columns = (path: string[]) => Object.fromEntries(path.map((name, i) => [`column_level_${i + 1}`, name]))

/** Taps in a tab, reported by their way through its columns: `click('+', '发路书')` in "探享" is one on the third level. */
export function useTabClicks(pageName: string, levels: string[]) {
  const { trackButtonEvent } = useTrack(pageName, columns(levels))

  function click(...names: string[]) {
    const path = [...levels, ...names]
    const tapped = path[path.length - 1]
    trackButtonEvent(`tab${path.length}_btn_click`, { ...columns(path), [`tab${path.length}Name_var`]: tapped, button_name: tapped })
  }

  return { click, trackButtonEvent }
}
