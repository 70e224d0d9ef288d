import { onMounted, onUnmounted, ref } from 'vue'

/** How much of the window the keyboard covers, in px. */
export function useKeyboard() {
  const covered = ref(0)
  const measure = () => covered.value = Math.max(0, Math.round(window.innerHeight - visualViewport!.height - visualViewport!.offsetTop))
  const viewport = typeof visualViewport === 'undefined' ? undefined : visualViewport
  onMounted(() => viewport?.addEventListener('resize', measure))
  onUnmounted(() => viewport?.removeEventListener('resize', measure))
  return covered
}
