/** What a user writes, and how each kind of it is edited, withdrawn and deleted. */
import type { DraftRecord } from '@/services/api/publications'
import { kinds as pages } from '@/components/content-page/kinds'
import { queryDraftListApi } from '@/services/api/feeds'
import { cancelPublish, cancelRoadPublish, deleteMyPublish, delRoadBookDraft, queryRoadBookDraft } from '@/services/api/publications'
import { constant } from '@/services/words/constant'

/**
 * Lets a page handle each kind of writing alike, though the requests behind them differ.
 */
export interface Kind {
  /** The type of its records */
  key: number
  label: string
  editor: string
  /**
   * Takes any record with an id, so a whole list entry can be passed.
   */
  withdraw: (record: { id: string }) => Promise<unknown>
  drafts: () => Promise<DraftRecord[]>
  deleteDraft: (record: { id: string }) => Promise<unknown>
}

/**
 * Noun and editor come from the content page's own kinds, so both places name them alike.
 */
export const kinds: Kind[] = [
  {
    key: constant.article,
    label: pages.article.noun,
    editor: pages.article.editor,
    // Only the id is handed on, not the other fields of the record.
    withdraw: ({ id }) => cancelPublish({ id }),
    drafts: queryDraftListApi,
    // This request needs the type beside the id; the one for road books does without.
    deleteDraft: ({ id }) => deleteMyPublish({ id, objectType: constant.article }),
  },
  {
    key: constant.roadBook,
    label: pages.roadBook.noun,
    editor: pages.roadBook.editor,
    withdraw: ({ id }) => cancelRoadPublish({ id }),
    drafts: queryRoadBookDraft,
    deleteDraft: ({ id }) => delRoadBookDraft({ id }),
  },
]
