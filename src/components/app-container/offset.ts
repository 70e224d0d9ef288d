import { onUnmounted, ref } from 'vue'

/** Where the content stands. It tells at most once in the interval, and always of the last offset of a quick flick. */
export function useOffset(interval: () => number, tell: (scrollTop: number) => void) {
  const offset = ref(0)
  let told = 0
  let trailing: ReturnType<typeof setTimeout> | undefined

  function now() {
    told = Date.now()
    tell(offset.value)
  }

  function scrolled({ detail }: { detail: { scrollTop: number } }) {
    offset.value = detail.scrollTop
    clearTimeout(trailing)
    const wait = interval() - (Date.now() - told)
    if (wait <= 0)
      now()
    else
      trailing = setTimeout(now, wait)
  }

  onUnmounted(() => clearTimeout(trailing))
  return { offset, scrolled }
}
