/**
 * Calls listeners by name in the order they were added; changes made during a raise count from the
 * next.
 */
export function listeners() {
  let all = []
  return {
    addEventListener: (name, tell) => void all.push([name, tell]),
    removeEventListener: (name, tell) => void (all = all.filter(entry => entry[0] !== name || entry[1] !== tell)),
    raise: (name, event = {}) => all.forEach(entry => entry[0] === name && entry[1](event)),
  }
}
