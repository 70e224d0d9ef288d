/** Brings the reader to the end of a conversation. This runs where the page is drawn: on phones the page's own script cannot reach the elements. */
export function sink(times?: number) {
  if (times) {
    requestAnimationFrame(() => {
      const lines = document.getElementById('chat-lines')
      // Engines differ in where they count from in a list that hangs on its end; none goes beyond it.
      lines?.scrollTo(0, lines.scrollHeight)
    })
  }
}
