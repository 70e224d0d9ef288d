/*
 * Prepares a campaign's visit: the address to open, with the user's token where the site may have
 * it, and the record of who entered and from where. Both are built from their arguments, but the
 * record also asks the platform about the device and the app.
 */
import type { Campaign } from '@/services/api/campaigns'
import type { UserRecord } from '@/services/session'
import { isCampaignSite } from '@/services/navigation/sites'
import { decode, parse, withQuery } from '@/services/words/address'

export interface CampaignQuery extends Record<string, string | undefined> {
  key?: string
  entrySource?: string
  channel?: string
  from?: string
  shareFromMobile?: string
  fromMobile?: string
  articleId?: string
  articleTitle?: string
}

/** The campaign's own address. Only a listed site gets the token, and only over TLS. */
export function campaignAddress(appUrl: string, token: string): string {
  // Empty for other sites, so that both the placeholder and the added field below stay without a
  // token.
  const handed = /^https:/i.test(appUrl) && isCampaignSite(appUrl) ? token : ''
  // Placeholders are filled before parsing, wherever they stand and however often.
  const { path, fields } = parse(appUrl.split('{token}').join(handed).split('{entrySource}').join('app'))
  // An empty token gives way to the handed one, while source and channel keep even an empty value
  // from the link.
  return withQuery(path, { ...fields, token: fields.token || handed, source: fields.source ?? 'app', channel: fields.channel ?? '2001' })
}

const entrySources: Record<string, string> = { Ap: 'APP文章', app: 'APP文章' }

/** Who has come, by which phone, and from where. */
export function entryReport(query: CampaignQuery, key: string, { name }: Campaign, user: UserRecord) {
  const { deviceId, deviceBrand, deviceModel, platform, system } = uni.getDeviceInfo()
  const { appVersion, SDKVersion } = uni.getAppBaseInfo()
  // A channel hides `from`: channel 7 with from=app counts as '其他渠道', while from=app alone gives
  // 'APP文章'.
  return {
    oneId: String(user.oneId),
    entrySource: query.entrySource || entrySources[query.channel || query.from || ''] || '其他渠道',
    deviceType: 'app',
    deviceId: deviceId || [deviceBrand, deviceModel].filter(Boolean).join('-'),
    registTime: user.registTime ?? user.createTime ?? user.created_at,
    shareFromMobile: query.shareFromMobile || query.fromMobile,
    extraData: {
      appVersion: appVersion ?? '',
      osVersion: system,
      brand: 'pro',
      model: deviceModel ?? '',
      platform: platform ?? '',
      sdkVersion: SDKVersion ?? '',
      scene: '文章',
      entryChannel: key,
      entryScene: name || '文章跳转',
      referrerAppId: '',
      referrerExtraData: '',
      mobile: user.mobile ?? '',
      articleId: query.articleId ?? '',
      // Articles encode it once more.
      articleTitle: decode(query.articleTitle ?? ''),
    },
  }
}
