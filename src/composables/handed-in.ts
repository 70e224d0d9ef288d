import type { Code } from '@/services/records'
import { Failure, needed } from '@/services/clients/failure'
import { same } from '@/services/words/constant'
import { useEvent } from './use-event'

const eventName = 'handedIn'

/** The reviewers have a text now, or may have it: pages below still edit it. */
export const tellHandedIn = (id: Code | undefined) => uni.$emit(eventName, id)

/** What may be with the reviewers must not become a draft again. */
export function useHandedIn(id: () => Code | undefined, drafts: () => Promise<{ id: string }[]>) {
  const state = {
    unheard: false,
    /** Only what still lies among the drafts may be stored as one. */
    async check() {
      if (state.unheard && (await needed(drafts())).every(draft => !same(draft.id, id())))
        throw new Failure('内容可能已提交审核，请先到我的发布中查看')
    },
  }
  useEvent<Code>(eventName, about => state.unheard ||= same(about, id()))
  return state
}
