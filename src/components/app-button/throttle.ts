let locked = false

/** Runs at once and then nothing for the window, whichever button asks: one lock serves them all. */
export function throttle(run: () => void, time: number) {
  if (locked)
    return
  locked = true
  setTimeout(() => locked = false, time)
  run()
}
