export type StepCode = 'chooseModel' | 'chooseColor' | 'chooseTrim' | 'chooseOptional'

interface Step {
  key: StepCode
  label: string
  /** What the user reads who wants to go on without a choice */
  missing?: string
}

const steps: Step[] = [
  { key: 'chooseModel', label: '车款', missing: '请先选择车款' },
  { key: 'chooseColor', label: '外观', missing: '请先选择外观' },
  { key: 'chooseTrim', label: '内饰', missing: '请先选择内饰' },
  { key: 'chooseOptional', label: '选装' },
]

/** Options are a step of their own where a model has any that can be ordered. */
export const stepsOf = (optional: boolean) => optional ? steps : steps.slice(0, 3)
