/** Passing things on: what is counted, and the pictures and codes that go with it. */
import type { CampaignImageRecord } from '@/services/api/sharing'
import { main, privately, Refusal } from '../../server'
import { picture, world } from '../../world'

main.post('/roadbook/v1/forward', () => true)
privately.post('/track/share/report', () => ({}))

const campaigns: Record<string, () => CampaignImageRecord> = {
  97061007: () => ({ id: 1, fileName: picture('banner', 'camp|精品商城|积分可抵现金，也能直接换好物', 670, 240), url: '/pages/mall/index' }),
  97061008: () => ({ id: 2, fileName: picture('banner', 'lake|车商城|给爱车添点什么', 670, 240), url: '/pagesCar/store/index' }),
  97061009: () => ({ id: 3, fileName: picture('banner', 'dune|活动日历|用积分报名，一起出发', 670, 240), url: '/pagesEvent/calendar/index' }),
  97061013: () => ({ id: 4, fileName: picture('poster', 'forest-suv-green', 750, 620) }),
}

main.get('/app/common/queryCampaignImg', ({ query }) => {
  const campaign = campaigns[query.campaignCode]
  if (!campaign)
    throw new Refusal(500, '活动不存在')
  return campaign()
})

/** Whoever scans it registers as a friend of its user. */
main.get('/userAccount/v1/queryMyQRCode', ({ me, query }) =>
  picture('code', `${world.origin}/quro_wap/pages/quroRegister/index?inviteCode=${me.inviteCode}&from=${query.objectType}`, 360, 360))
