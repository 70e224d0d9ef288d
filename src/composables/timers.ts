import { onHide, onLoad, onShow, onUnload } from '@dcloudio/uni-app'
import { getCurrentInstance, onMounted, onUnmounted, ref } from 'vue'
import { bound } from '@/platform/presence'
import { silently } from '@/platform/silence'
import { updateTask } from '@/services/api/common'
import { quietly } from '@/services/clients/failure'

/** Counts down in seconds and ends with the page. A second start begins anew. */
export function useCountdown(onEnd: () => void = () => {}) {
  const left = ref(0)
  const end = bound(onEnd)
  let timer: ReturnType<typeof setInterval> | undefined

  const stop = () => clearInterval(timer)

  function start(seconds: number) {
    stop()
    left.value = seconds
    // Against the clock: a phone that slept has not stopped the time.
    const moment = Date.now() + seconds * 1000
    timer = setInterval(() => {
      left.value = Math.max(0, Math.round((moment - Date.now()) / 1000))
      if (left.value)
        return
      stop()
      end()
    }, 1000)
  }

  onUnmounted(stop)
  return { left, start, stop }
}

/** Asks again and again until told to stop; a slow answer is waited for. */
export function usePoll(ask: () => Promise<unknown>, wait: number) {
  // What repeats by itself has another try, and nobody is told of this one.
  const next = silently(() => bound(ask))
  const page = getCurrentInstance()?.proxy
  // In a browser a page whose script has come too late is shown to nobody, and is told of no end.
  // One below another page is out of the document as well, but has been in it.
  const away = () => page?.$el?.isConnected === false
  let late = false
  onMounted(() => late = away())
  const nowhere = () => late && away()
  let round = 0
  let over = false

  function stop() {
    round++
  }

  function start() {
    // A page may still be shown for a moment when those above it go with it.
    if (over)
      return
    const mine = ++round
    const again = () => setTimeout(() => {
      if (mine === round && !nowhere())
        quietly(() => next().finally(again))
    }, wait)
    again()
  }

  onUnmounted(() => {
    over = true
    stop()
  })
  return { start, stop }
}

/** ms after which nobody waits any more for what should have come in a moment */
const PATIENCE = 300_000

/**
 * Waits for what a back end hears of only a moment later: asks again, as long as the page shows, until `ask` says that
 * it is there. A page that opens behind another app shows without being seen, so the waiting ends by itself too.
 */
export function useAwaited(ask: () => Promise<boolean>) {
  let end = 0
  const { start, stop } = usePoll(async () => (Date.now() > end || await ask()) && stop(), 3000)
  onShow(() => {
    end = Date.now() + PATIENCE
    start()
  })
  onHide(stop)
}

/** Runs once the user has stayed on the page for so many seconds; what fails there changes nothing. */
export function useStay(seconds: number, run: () => Promise<unknown>, endsOnHide = false) {
  const stayed = bound(run)
  let timer: ReturnType<typeof setTimeout>
  onLoad(() => timer = setTimeout(() => quietly(stayed), seconds * 1000))
  const end = () => clearTimeout(timer)
  onUnload(end)
  if (endsOnHide)
    onHide(end)
}

/** Ten seconds on a page of the shop are a part of the daily task. */
export const useMallTask = () => useStay(10, () => updateTask({ dailyType: 98531006, objectType: 97011018 }), true)

/** Pauses that end with the page: what waits for one then never goes on. */
export function useWait() {
  const timers = new Set<ReturnType<typeof setTimeout>>()
  onUnmounted(() => timers.forEach(clearTimeout))
  return (ms: number) => new Promise<void>(done => timers.add(setTimeout(done, ms)))
}
