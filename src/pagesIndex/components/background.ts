import type { Code } from '@/services/records'
import { onLoad } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { useAction } from '@/composables/use-action'
import { open, useQuery } from '@/services/navigation'
import { recordIn } from '@/services/words/address'

/** What the pages hand on by which a poster gets another background. */
export interface PlacardBackgroundData {
  /** The picture being chosen */
  src?: string
  /** What is shared, and its kind */
  id?: Code
  type?: string
  layoutId?: Code
}

/** The pages take each other's place, so that every way out leads back to the poster. */
export function useBackground() {
  const query = useQuery<{ data: string }>()
  const background = ref<PlacardBackgroundData>({})
  onLoad(() => background.value = recordIn(query.data))

  const goOn = useAction((page: 'choose-image' | 'image-list' | 'cut-image', src?: string) =>
    open(`/pagesIndex/${page}/index`, { data: { ...background.value, src: src ?? background.value.src } }, { replace: true }))
  return { background, goOn }
}
