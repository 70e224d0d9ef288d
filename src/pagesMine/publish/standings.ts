import type { Code } from '@/services/records'
import { constant, same } from '@/services/words/constant'

export type WritingAction = 'edit' | 'withdraw' | 'delete'

/** How far a text has come, and what its author can do with it there */
interface Standing {
  label: string
  look: 'green' | 'grey2'
  /** Its page can be read. */
  opens: boolean
  actions: WritingAction[]
}

const UNPUBLISHED = 97071004

const special: Record<number, Partial<Standing>> = {
  [constant.roadBookPublish]: { actions: ['withdraw', 'delete'] },
  [UNPUBLISHED]: { opens: false },
  [constant.rejected]: { look: 'grey2', actions: ['edit', 'delete'] },
  // Its reviewers are reading it.
  [constant.roadBookExternal]: { actions: [] },
}

export function standingOf(status: Code): Standing {
  const label = constant.publishStatusList.find(({ code }) => same(code, status))?.label ?? ''
  return { label, look: 'green', opens: true, actions: ['delete'], ...special[Number(status)] }
}
