/**
 * What has just come takes no tap, nor does what it has uncovered: the second one of a double tap was meant for what was
 * there before. `<page-front>` lies over the whole page as long as this lasts.
 */
import { ref } from 'vue'

/** ms that the two taps of a double tap are apart, at most */
const DOUBLE = 350

export const resting = ref(false)
let end = 0
let timer: ReturnType<typeof setTimeout>

function until(moment: number) {
  end = moment
  clearTimeout(timer)
  timer = setTimeout(() => resting.value = false, end - Date.now())
  resting.value = true
}

/** Something has come, gone or changed under the finger. */
export const rest = (ms = DOUBLE) => until(Math.max(end, Date.now() + ms))

/** Where the user is on his way to */
let way = ''

/** A page is there: nobody waits for it any longer. */
export function arrived() {
  way = ''
  until(Date.now() + DOUBLE)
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
  rest(2 * DOUBLE)
  return true
}
