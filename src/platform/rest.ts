/**
 * What has just come takes no tap, nor does what it has uncovered: the second one of a double tap was meant for what was
 * there before. Containers and layers take the class `resting` meanwhile, by which swipes go through; what has neither
 * lies below `<page-front>`.
 */
import { ref } from 'vue'

/** ms that the two taps of a double tap are apart, at most, and a little more for a slow phone */
const DOUBLE = 400

export const resting = ref(false)
/** Where the user is on his way to */
let way = ''
let leaves = false
let timer: ReturnType<typeof setTimeout>

function hold(ms: number) {
  resting.value = true
  clearTimeout(timer)
  timer = setTimeout(() => {
    resting.value = false
    leaves = false
  }, ms)
}

/** Something has come, gone or changed under the finger. */
export const rest = () => leaves || hold(DOUBLE)

/** A page is there: nobody waits for it any longer. */
export function arrived() {
  way = ''
  leaves = false
  hold(DOUBLE)
}

/**
 * What he leaves takes no tap until the next page covers it. Tells whether this is not the second tap for the same way,
 * which may have come before anything could be drawn.
 */
export function setOut(next: string): boolean {
  if (next === way)
    return false
  way = next
  setTimeout(() => way = '', DOUBLE)
  hold(2 * DOUBLE)
  leaves = true
  return true
}
