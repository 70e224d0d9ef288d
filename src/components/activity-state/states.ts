export interface ActivityState {
  text: string
  look: 'action' | 'ongoing' | 'end'
}

/** By the codes of `getState`. An area with other codes or words has a table of its own. */
export const activityStates: Record<string, ActivityState> = {
  0: { text: '即将开始', look: 'action' },
  1: { text: '进行中', look: 'ongoing' },
  2: { text: '已结束', look: 'end' },
}
