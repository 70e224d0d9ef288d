import { onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { useAction } from '@/composables/use-action'
import { isLeaving } from '@/platform/jump'
import { open } from '@/services/navigation'
import { askShop } from '@/services/notices/messages'

const historyKey = 'localWord'
const clearKey = 'clearSearch'

/** The search page empties its field when it shows again. */
export const emptyField = () => uni.setStorageSync(clearKey, true)

/** The field of the search page, and the words that were searched for from this phone, the newest first. */
export function useWordSearch() {
  const text = ref('')
  const history = ref<string[]>([])
  const read = (): string[] => uni.getStorageSync(historyKey) || []

  const search = useAction((wish: string) => {
    const word = wish.trim()
    if (!word)
      return
    text.value = word
    // A word keeps the place of its first search.
    uni.setStorageSync(historyKey, [...new Set([...read(), word])])
    open('/pagesProduct_car/search/searchResult', { str: word })
  })

  const clear = useAction(async () => {
    if (!await askShop('确认清空历史搜索记录吗？'))
      return
    uni.removeStorageSync(historyKey)
    history.value = []
  })

  /** A keyboard may close only after the page has gone or made way, perhaps to another app: the field still loses the focus then, and nobody searches. */
  let away = false
  const goAway = () => void (away = true)
  onHide(goAway)
  onUnload(goAway)

  /** Leaving the field searches, too, unless the tap that took the focus from it is there for something else. */
  const leave = () => setTimeout(() => away || isLeaving() || clear.running.value || search(text.value), 200)

  onShow(() => {
    away = false
    history.value = read().reverse()
    if (uni.getStorageSync(clearKey))
      text.value = ''
    uni.removeStorageSync(clearKey)
  })

  return { text, history, search, clear, leave }
}
