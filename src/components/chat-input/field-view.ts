/**
 * Empties the field that somebody writes in. This runs where the page is drawn: told by the page's own script, the field
 * would wait a moment, and keep the old text if he has gone on writing by then.
 */
export function empty(times?: number) {
  const field = document.activeElement
  if (times && field instanceof HTMLTextAreaElement) {
    field.value = ''
    field.dispatchEvent(new Event('input'))
  }
}
