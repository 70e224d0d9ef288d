/** Banners and entries lead to what their operators have set; the link's type decides how it opens. */
import { umengInvoke } from '../analytics'
import { same } from '../words/constant'
import { openLink } from './index'

const CHANNEL = 97471001
const ONLINE_ACTIVITY = 97471008

const ways: Record<string, Parameters<typeof openLink>[1]> = {
  97471006: { web: 'app' },
  97471012: { page: 'app' },
  97471014: { page: 'app' },
  97471015: { web: 'none' },
}

/** Adds a field to a link, in place of one of the same name. */
export function withField(link: string, name: string, value: string): string {
  const [path, ...query] = link.split('?')
  const others = query.join('?').split('&').filter(pair => pair && pair.split('=')[0] !== name)
  return `${path}?${[...others, `${name}=${value}`].join('&')}`
}

interface Place {
  /** For the page that opens */
  channel: 'banner' | 'vajra_position'
  /** For analytics */
  source: 'Banner' | '金刚位'
  activity?: string
}

export function jumpDetail(link: string | undefined, type: number | string, { channel, source, activity }: Place) {
  if (same(type, ONLINE_ACTIVITY))
    umengInvoke('line_activity_btn_click', { column_level_1: '探享', column_level_2: '路书', button_name: '线上活动点击', activityName_var: activity, request_source: source })
  openLink(link && same(type, CHANNEL) ? withField(link, 'channel', channel) : link, ways[type])
}
