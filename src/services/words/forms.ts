import { isMobile } from './texts'

export interface FormRule<F> {
  key: keyof F & string
  /** What the user reads when the field is empty; without it the field may stay empty. */
  message?: string
  /** A mobile number of another kind counts as empty. */
  type?: 'string' | 'mobile'
  /** What is wrong with a filled field, in words; nothing when it is good. */
  check?: (text: string, form: F) => string | false | undefined
}

export interface Wrong<F> { key: keyof F & string, message: string }

/** The fields that do not pass, in the order of the rules. */
export function wrongFields<F extends object>(form: F, rules: readonly FormRule<F>[]): Wrong<F>[] {
  return rules.flatMap(({ key, message, type, check }) => {
    const value: unknown = form[key]
    // A yes that has not been given
    const text = String(value === false ? '' : value ?? '').trim()
    const missing = !text || (type === 'mobile' && !isMobile(text))
    const word = missing ? message : check?.(text, form)
    return word ? [{ key, message: word }] : []
  })
}
