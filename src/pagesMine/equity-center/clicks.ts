import { useTabClicks } from '@/composables/use-tab-clicks'

/** Taps in the benefits centre: `click('权益卡包', '权益列表')` is one in its second tab. */
export const useCentreClicks = () => useTabClicks('权益中心', ['我的', '权益中心']).click
