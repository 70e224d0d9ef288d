import type { PagedList } from '@/composables/use-paged-list'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'

/** Takes a row out of its list once the server has agreed, and says so. */
export async function takeOut<T extends object>(list: PagedList<T>, row: T, request: Promise<unknown>, toast: string) {
  await withLoading(request)
  list.drop(row)
  showToast(toast)
}
