/** Links that the editors configure, and the small rules around them. */
import type { JumpLinkItem } from '../api/missions'
import { config } from '../config'
import { ask, showToast } from '../notices/messages'
import { user } from '../session'
import { constant, isYes, same } from '../words/constant'
import { leaveSubTab } from './hand-over'
import { open, openLink } from './index'
import { checkPermission } from './restrictions'

/** Jump codes, and the part of a tab that each stands for */
const subTabs: Record<string, string> = {
  toIndexPageRoad: 'road',
  toIndexPageAdventure: 'adventure',
  toIndexPageOffroad: 'Offroad',
  toIndexPageRecommend: 'recommend',
  toIndexPageClubCommunity: 'clubCommunity',
  toIndexPageQuro: 'quro',
}

/** Where these parts are; the tab reads the wish from the storage when it shows. */
const indexPageData: Record<string, string[]> = {
  index: ['road', 'adventure', 'Offroad'],
  community: ['recommend', 'clubCommunity'],
  quro: ['quro'],
}

export function showSubTab(part: string) {
  const tab = Object.keys(indexPageData).find(key => indexPageData[key].includes(part))
  if (!tab)
    return
  leaveSubTab(part)
  open(`/pages/${tab}/index`)
}

/** Follows the link of a task; who must own a vehicle first is told so, and how to become an owner. */
export async function openTaskLink({ jumpUrl, isOnlyOwner }: JumpLinkItem) {
  if (isYes(isOnlyOwner) && same(user.value.userType, constant.notOwner)) {
    if (await ask({ text: '您还不是车主，成为车主解锁更多任务', confirm: '去绑定', align: 'center' }))
      showSubTab('quro')
    return
  }
  if (!jumpUrl)
    return showToast('未配置业务链接')
  if (jumpUrl.startsWith('toIndexPage'))
    return showSubTab(subTabs[jumpUrl])
  // The dealer finder of the older site runs in the web view of the page tree.
  if (jumpUrl.includes('/quro_wap/pages/near-shop/index'))
    return open('/pages/webview/index', { url: /^https?:/.test(jumpUrl) ? jumpUrl : config.H5URL + jumpUrl })
  openLink(jumpUrl)
}

/** Whether the user may pass something on; if not, he has been told. */
export const mayShare = () => checkPermission('disableTranspond')
