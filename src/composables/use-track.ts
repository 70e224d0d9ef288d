import type { Properties } from '@/services/analytics'
import dayjs from 'dayjs'
import { phone } from '@/platform'
import { umengInvoke } from '@/services/analytics'
import { getCurrentPagesId, getCurrentPath, getCurrentPathUrl } from '@/services/navigation'
import { user } from '@/services/session'

const now = () => dayjs().format('YYYY-MM-DD HH:mm:ss')

/**
 * Page views and clicks of one page or of a part of it.
 * Every event carries the page's name, its place in the app's columns (`levels`) and who is looking.
 */
export function useTrack(pageName = '', levels: Properties = {}) {
  let page: Properties | undefined
  let begun = Date.now()
  let beginName = ''

  // Taken with the first event: by then the page is on top of the stack, later another may be.
  function common(): Properties {
    page ??= {
      page_url: getCurrentPath(),
      page_id: getCurrentPagesId(),
      parameter_page_url: getCurrentPathUrl(),
    }
    const os = phone.os()
    return { page_name: pageName, ...levels, operation_system: os, platform: os, oneID: user.value.oneId, page_type: '原生', ...page }
  }

  return {
    trackViewBeginEvent(event: string, properties: Properties = {}) {
      beginName = event
      begun = Date.now()
      umengInvoke(event, { ...properties, new_start_time: now(), ...common() })
    },
    trackViewEndEvent() {
      umengInvoke(beginName.includes('view_begin') ? beginName.replace('view_begin', 'view_end') : 'page_view_end', {
        end_time: now(),
        viewTime_var: ((Date.now() - begun) / 1000).toFixed(2),
        ...common(),
      })
    },
    trackButtonEvent(event: string, properties: Properties = {}) {
      umengInvoke(event, { ...properties, ...common() })
    },
  }
}
