/*
 * Follows one click from the composable to a stubbed analytics plugin, with the requests on the
 * way answered by the test itself.
 */
import { expect, it, vi } from 'vitest'
import { script } from '@/platform/browser'
import { answerRequests, ok } from '@/test/uni'
import { useTabClicks } from './use-tab-clicks'

// One level and two clicked names make a path of three, hence `tab3`. The event may arrive after
// `click` has returned, so the test waits for it.
it('a tap is reported by its way through the columns', async () => {
  const onEventObject = vi.fn()
  script.plugins['YY-Umeng'] = { onEventObject }
  answerRequests(({ url }) => ok(url.includes('quickLogin') ? { token: 't', user: { expireTime: Date.now() + 86400_000 } } : []))
  useTabClicks('探享', ['探享']).click('+', '发路书')
  await vi.waitFor(() => expect(onEventObject).toHaveBeenCalledWith('tab3_btn_click', expect.objectContaining({
    page_name: '探享',
    column_level_1: '探享',
    column_level_2: '+',
    column_level_3: '发路书',
    tab3Name_var: '发路书',
    button_name: '发路书',
  })))
  delete script.plugins['YY-Umeng']
})
