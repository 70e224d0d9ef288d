import type { Properties } from '@/services/analytics'
import type { UserRecord } from '@/services/session'
import { useTrack } from '@/composables/use-track'
import { isLogged, user } from '@/services/session'

/** The columns that lead to a homepage, from what its opener says: "探享-推荐" names both. */
function columnsOf(from?: string): [string, string] {
  if (!from)
    return ['我的', '个人主页']
  const [first, second = '头像'] = from.split('-')
  return [first, second]
}

/** Taps on a homepage, with who looks at whom and where he came from */
export function useClicks(from: () => string | undefined, viewed: () => UserRecord) {
  const { trackButtonEvent } = useTrack('个人主页')

  function track(event: string, properties: Properties) {
    const reader = isLogged() ? user.value : {}
    trackButtonEvent(event, {
      browse_users_oneID_var: reader.oneId ?? '',
      // What they are called here: their real names are nobody's business.
      browse_users_userName_var: reader.nickName ?? '',
      viewed_user_oneID_var: viewed().oneId ?? '',
      viewed_user_userName_var: viewed().nickName ?? '',
      request_source_var: from() || '我的',
      ...properties,
    })
  }

  function btnClick(properties: Properties) {
    const [column_level_1, column_level_2] = columnsOf(from())
    track('personal_home_page_btn_click', { column_level_1, column_level_2, ...properties })
  }

  return {
    btnClick,
    /** Some taps are also told by their place in the columns. */
    handlerClick(label: string, properties?: Properties) {
      track('tab3_btn_click', { column_level_1: '我的', column_level_2: '头像', column_level_3: label, tab3Name_var: label })
      if (properties)
        btnClick(properties)
    },
  }
}
