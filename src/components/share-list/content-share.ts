import type { Channel } from './channels'
import type { ShareRecord } from '@/platform'
import { useTrack } from '@/composables/use-track'
import { TRACK_KEY } from '@/services/activities'
import { addForwardCountApi, processAssistantMission, trackShareReportApi } from '@/services/api/sharing'
import { inBackground, quietly } from '@/services/clients/failure'
import { config } from '@/services/config'
import { mayShare } from '@/services/navigation/links'
import { user } from '@/services/session'
import { isOutside } from '@/services/words/address'
import { constant } from '@/services/words/constant'
import { channels } from './channels'

/** Something of the app's own that users pass on. */
export interface SharedContent {
  /** A route of the page tree with its query, or an address */
  href?: string
  /** What is copied in its place */
  fullPath?: string
  title?: string
  summary?: string
  imageUrl?: string
  id?: number | string
  /** What it is, as below */
  type?: string
  /** A share earns another draw. */
  isLottery?: boolean
  /** The tab on which it is shared */
  at?: string
  contentLabel?: string
  source?: string
  publisherName?: string
}

const { article, roadBook, adventure, offline, online, clubType, routeType, albumType } = constant
const counted: Record<string, number> = { article, roadBook, adventure, offline, online, clubType, routeType, albumType }

const events: Record<string, [event: string, name: string]> = {
  article: ['article', '文章'],
  roadBook: ['roadbook', '路书'],
  adventure: ['video', '冒险视频'],
  routeType: ['lineroad', '越野线路'],
}

/**
 * Makes the record for a `share-list` out of a content, or of a picture of it: the tap is counted and reported,
 * and for WeChat the user is asked after who may not pass anything on.
 */
export function useContentShare() {
  const { trackButtonEvent } = useTrack()

  function track({ id, type = '', title, at, contentLabel = '', source, publisherName }: SharedContent, label: string) {
    // Kept while an activity is open, whose events have fields of their own.
    const activity = uni.getStorageSync(TRACK_KEY)
    if (activity)
      return trackButtonEvent(`${activity.activityType_var === 'online' ? 'line' : 'local'}_activity_share_btn_click`, { ...activity, button_name: '活动分享', share_type: label })
    if (!events[type])
      return
    const [event, name] = events[type]
    trackButtonEvent(`${event}_share_btn_click`, {
      button_name: `${name}分享`,
      articleId_var: id,
      contentLabel_var: contentLabel,
      articleName_var: title,
      shareType_var: at ? `${at}(${label})` : label,
      request_source_var: source,
      publisherName_var: publisherName,
    })
  }

  function report({ id = '', type, title = '', at }: SharedContent, label: string) {
    if (type === 'article')
      quietly(trackShareReportApi({ shareMobile: String(user.value.mobile ?? ''), shareMethod: 'APP分享', shareChannel: at === '分享海报' ? 'APP 海报分享' : label, articleId: id, articleTitle: title }))
  }

  async function ofWechat(content: SharedContent, href: string, picture: string): Promise<ShareRecord | undefined> {
    if (!await mayShare())
      return
    const { id, title, summary, imageUrl, isLottery } = content
    if (isLottery)
      inBackground(processAssistantMission({ missionType: '98991001', shareActivityId: id }))
    return { type: picture ? 2 : 0, href, title, summary, imageUrl: picture || imageUrl }
  }

  return (content: SharedContent, channel: Channel, picture = '') => {
    const { id, type, fullPath, href = '' } = content
    const { label, scene } = channels[channel]
    track(content, label)
    report(content, label)
    const address = isOutside(href) ? href : config.shareUrl + href
    if (!scene)
      return { href: fullPath || address }
    if (id && type)
      quietly(addForwardCountApi({ articleId: id, forwardType: counted[type], forwardOrShare: scene === 'WXSceneSession' ? 97611001 : 97611002 }))
    return ofWechat(content, address, picture)
  }
}
