/** What a user writes, and how each kind of it is edited, withdrawn and deleted. */
import type { DraftRecord } from '@/services/api/publications'
import { queryDraftListApi } from '@/services/api/feeds'
import { cancelPublish, cancelRoadPublish, deleteMyPublish, delRoadBookDraft, queryRoadBookDraft } from '@/services/api/publications'
import { constant } from '@/services/words/constant'

export interface Kind {
  /** The type of its records */
  key: number
  label: string
  editor: string
  withdraw: (record: { id: string }) => Promise<unknown>
  drafts: () => Promise<DraftRecord[]>
  deleteDraft: (record: { id: string }) => Promise<unknown>
}

export const kinds: Kind[] = [
  {
    key: constant.article,
    label: '文章',
    editor: '/pagesCommunity/article/create',
    withdraw: ({ id }) => cancelPublish({ id }),
    drafts: queryDraftListApi,
    deleteDraft: ({ id }) => deleteMyPublish({ id, objectType: constant.article }),
  },
  {
    key: constant.roadBook,
    label: '路书',
    editor: '/pagesIndex/road/new',
    withdraw: ({ id }) => cancelRoadPublish({ id }),
    drafts: queryRoadBookDraft,
    deleteDraft: ({ id }) => delRoadBookDraft({ id }),
  },
]
