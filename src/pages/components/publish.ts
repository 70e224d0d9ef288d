/** What the "+" of the feeds offers. */
import type { IconName } from '@/components/app-icons/glyphs'
import { queryDraftListApi, queryIsHasDraft } from '@/services/api/feeds'
import { orElse } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { checkPermission } from '@/services/navigation/restrictions'
import { withLoading } from '@/services/notices/mask'
import { ask } from '@/services/notices/messages'
import { constant, isYes } from '@/services/words/constant'

export interface Publishing {
  label: string
  icon: IconName
  page: string
  /** The label that starts anew in spite of a draft */
  anew: string
  kind: number
  hasDraft: () => Promise<boolean>
}

export const publishings: Publishing[] = [
  {
    label: '发文章',
    icon: 'qurowenzhang',
    page: '/pagesCommunity/article/create',
    anew: '新建文章',
    kind: constant.article,
    hasDraft: async () => (await queryDraftListApi()).length > 0,
  },
  {
    label: '发路书',
    icon: 'qurolushu',
    page: '/pagesIndex/road/new',
    anew: '新建路书',
    kind: constant.roadBook,
    hasDraft: async () => isYes((await queryIsHasDraft())?.isHasDraft),
  },
]

/** For a user whose real name is known: his right to publish, his drafts, and then the editor. */
export async function publish({ page, anew, kind, hasDraft }: Publishing, from: string) {
  const [allowed, draft] = await withLoading(Promise.all([checkPermission('disablePush'), orElse(hasDraft(), false)]))
  if (!allowed)
    return
  if (draft && await ask({ text: '当前草稿箱存在草稿，是否继续编辑？', confirm: '继续编辑', cancel: anew, align: 'center', closable: true }))
    open('/pagesMine/roadbook-draft/index', { type: kind })
  else
    open(page, { from })
}
