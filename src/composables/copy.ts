import { phone } from '@/platform'
import { showToast } from '@/services/notices/messages'
import { useAction } from './use-action'

export const copy = useAction(async (text: string) => {
  await phone.copy(text)
  showToast('复制成功')
})

/** A row of an `<info-card>` whose value can be copied. */
export const copyRow = (label: string, value = '') => ({ label, value, icon: 'qurofuzhi' as const, tap: () => copy(value) })
