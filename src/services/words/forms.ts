import { showToast } from '../notices/messages'
import { isEmpty, isMobile } from './texts'

export interface FormRule<F> {
  key: keyof F
  /** What the user reads when the field does not pass */
  message: string
  type?: 'string' | 'mobile'
}

/** Whether the form passes its rules; the first one that it breaks is told to the user. */
export function formValid<F extends object>(form: F, rules: FormRule<F>[]): boolean {
  const broken = rules.find(({ key, type }) => type === 'mobile' ? !isMobile(String(form[key] ?? '')) : isEmpty(form[key]))
  if (broken)
    showToast(broken.message)
  return !broken
}
