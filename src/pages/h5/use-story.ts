import type { AnnualReportRecord } from '@/services/api/year'
import { ref } from 'vue'
import { useWait } from '@/composables/timers'
import { useAction } from '@/composables/use-action'
import { pause } from '@/platform/pause'
import { myReport } from '@/services/api/year'
import { needed } from '@/services/clients/failure'
import { goBack } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { pages } from './lines'

/** The way through the report: its first page, the ten that tell of the year, the card at the end, and back. */
export function useStory(touched: () => void) {
  const report = ref<AnnualReportRecord>({})
  const agreed = ref(false)
  const revealed = ref(false)
  const index = ref(0)
  const ending = ref(false)
  /** The picture between the first page and the others closes over the screen, then opens. */
  const mask = ref<'' | 'closing' | 'opening'>('')
  const wait = useWait()

  const lightUp = useAction(async () => {
    if (!agreed.value)
      return showToast('请先同意授权协议')
    touched()
    mask.value = 'closing'
    const covered = wait(1500)
    try {
      report.value = await needed(myReport({ year: '2025' }))
      await covered
      index.value = 0
      revealed.value = true
    }
    finally {
      await covered
      mask.value = 'opening'
      await wait(1000)
      mask.value = ''
    }
  }, { failure: '报告加载失败，请重试' })

  const finish = useAction(async () => {
    await withLoading(pause(1000), '正在生成报告...')
    ending.value = revealed.value
  })

  /** A double tap is one step, and does not leave the story. */
  const back = useAction(() => {
    if (ending.value) {
      ending.value = false
      index.value = pages.length - 1
    }
    else if (revealed.value) {
      revealed.value = false
      wait(1000).then(() => index.value = 0)
    }
    else {
      goBack()
    }
  })

  return { report, agreed, revealed, index, ending, mask, lightUp, finish, back }
}
