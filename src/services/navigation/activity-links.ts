/** Links to what an online activity offers: its coupon, its lottery, or a call for links to the reader's own posts. */
import { checkCrowdApi, onLineActivityDetailApi } from '../api/online-activity'
import { Failure, needed } from '../clients/failure'
import { ask } from '../notices/messages'
import { isLogged, user } from '../session'
import { constant, isYes } from '../words/constant'
import { timeOf } from '../words/dates'
import { readJson } from '../words/texts'
import { dispatcher } from './dispatcher'
import { open, openLink } from './index'

/** What the links inside an activity's text carry. */
export interface ActivityLinkData {
  type?: 'page' | 'h5' | 'custom'
  /** What a page is, or what the activity itself offers */
  code?: string
  path?: string
  appPath?: string
  /** 20001001: a web page outside */
  linkType?: string | number
  /** 98931001 wheel, 98931002 grid, 98931003 blind box */
  lotteryType?: string
  /** Ids of social-media platforms, with commas between them */
  platform?: string
}

/** The data of one link; nothing where it is broken. */
export const readLink = (data: string) => readJson<ActivityLinkData | undefined>(data.replace(/&quot;/g, '"'), undefined)

export function linkDataOf(html = ''): ActivityLinkData[] {
  return [...html.matchAll(/\sdata-set=(?:"([^"]*)"|'([^']*)')/g)].flatMap(([, double, single]) => readLink(double ?? single) ?? [])
}

export const lotteries: Record<string, string> = {
  98931001: '/pagesEvent/surprise-blind-box/nine-palace-grid-lottery',
  98931002: '/pagesEvent/surprise-blind-box/nine-palace-grid-lottery',
  98931003: '/pagesEvent/surprise-blind-box/index',
}

export type ActivityOffer = 'coupon' | 'lottery' | 'media'

/**
 * Whom an activity is not for reads why, and may be led to where he can change that. Otherwise `refusal` follows, if
 * there is one: then nothing is asked of him where there is nothing to read, and he need not go where he is led.
 */
export async function invited(objectId: string, refusal?: string): Promise<boolean> {
  const { isMatch, noticeConfig, buttonText, jumpUrl } = await needed(checkCrowdApi({ objectId, objectType: constant.online }))
  if (isYes(isMatch))
    return true
  const read = noticeConfig || !refusal
  if (read && await ask({ text: noticeConfig, confirm: buttonText || undefined, cancel: refusal && jumpUrl ? undefined : '' }) && jumpUrl)
    openLink(jumpUrl)
  else if (refusal)
    throw new Failure(refusal)
  return false
}

/**
 * Whether the reader may have the offer now; a lottery opens by itself.
 * A visitor gets the login. A refusal is thrown with its reason.
 */
export async function handlecoupon(activityId: string, offer: ActivityOffer): Promise<boolean> {
  if (!isLogged()) {
    dispatcher()
    return false
  }
  const { activityName, activityStartTime, activityEndTime, activityDetail } = await needed(onLineActivityDetailApi({ id: activityId, userId: user.value.id }))
  if (Date.now() < timeOf(activityStartTime))
    throw new Failure('活动尚未开始')
  if (Date.now() > timeOf(activityEndTime))
    throw new Failure('活动已结束')
  if (!await invited(activityId, '暂时不满足客群条件'))
    return false
  if (offer === 'coupon')
    return true
  const [data] = linkDataOf(activityDetail)
  if (!data)
    throw new Failure('活动信息有误，请稍后再试')
  if (offer === 'media')
    return true
  const page = lotteries[data.lotteryType ?? '']
  if (page)
    open(page, { activityId, preview: 0, activityName })
  return Boolean(page)
}
