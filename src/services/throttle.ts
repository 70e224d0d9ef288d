/** Runs at most once in the wait; calls inside it are dropped, not made up for. */
export function throttle1<A extends unknown[]>(operation: (...values: A) => void, wait = 1000) {
  let last = Number.NEGATIVE_INFINITY
  return (...values: A) => {
    if (Date.now() - last <= wait)
      return
    last = Date.now()
    operation(...values)
  }
}
