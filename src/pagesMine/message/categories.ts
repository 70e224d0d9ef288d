import type { IconName } from '@/components/app-icons/glyphs'

/** The categories in the order of the message centre. */
export const messageCategories: { code: number, title: string, icon: IconName }[] = [
  { code: 7, title: '活动消息', icon: 'qurohuodong1' },
  { code: 0, title: '系统消息', icon: 'quroxitong' },
  { code: 2, title: '订单消息', icon: 'qurodingdan1' },
  { code: 1, title: '车联消息', icon: 'qurochelian' },
  { code: 4, title: '评价消息', icon: 'quropingjia' },
]
