import type { Ref } from 'vue'
import type { IconName } from '@/components/app-icons/glyphs'
import type { FormRule, Wrong } from '@/services/words/forms'
import { cloneDeep } from 'es-toolkit'
import { computed, reactive, ref, watch } from 'vue'
import { showToast } from '@/services/notices/messages'
import { wrongFields } from '@/services/words/forms'

/** As dictionaries and `constant` name what there is to choose from */
export interface FormOption { code: string | number, value?: string, label?: string }
export const nameOf = (option?: FormOption) => option?.value ?? option?.label ?? ''

/** A line of a form, with what it asks for. `<form-rows>` draws it; a slot under its key takes the place of its field. */
export interface FormRow<F> extends FormRule<F> {
  label: string
  /** Begins a card of its own with this title. */
  card?: string
  /** `line` when not given */
  as?: 'line' | 'area' | 'plate' | 'chips' | 'switch'
  /** To choose from: in a wheel, as chips, or for a switch, first what it means when it is on */
  options?: readonly FormOption[]
  /** Above the wheel, in place of the label's own */
  title?: string
  /** A tap opens a choice of the page's own; of a row with options that are still missing, it first asks for them. */
  open?: () => unknown
  /** Tells what the tap does; an arrow when left out */
  icon?: IconName
  /** What stands there for the value, a name for its code */
  text?: string
  placeholder?: string
  keyboard?: 'text' | 'number' | 'digit' | 'tel' | 'idcard' | 'nickname'
  maxlength?: number
  /** A line below the row */
  note?: string
  readonly?: boolean
  /** Checked, but not drawn */
  hidden?: boolean
  /** The user has left the field. */
  left?: () => unknown
}

export interface Form<F extends object> {
  values: F
  set: (fields: Partial<F>) => void
  readonly rows: FormRow<F>[]
  /** The fields that the user has been told of, with the text below the row where there is one; gone once the field changes */
  wrong: Partial<Record<string, string | true>>
  /** Whether it would pass, without a word about it */
  readonly complete: boolean
  /** Whether it passes; what was typed loses the blanks around it. What is wrong is told, and `<form-rows>` shows the first row of it. */
  valid: () => boolean
}

interface FormOptions<F> {
  /** What is told: the first message, all in one text, or the first below its row */
  tell?: 'first' | 'all' | 'below'
  /** Fields that are checked before the others, which follow as they stand */
  order?: (keyof F & string)[]
}

/** A form as data, beginning with a copy of `initial`. The rows may depend on what is filled in and on whatever else the page knows. */
export function useForm<F extends object>(initial: F, rowsOf: (values: F) => FormRow<F>[], { tell = 'first', order = [] }: FormOptions<F> = {}): Form<F> {
  const values = ref(cloneDeep(initial)) as Ref<F>
  const wrong = ref<Form<F>['wrong']>({})
  const rows = computed(() => rowsOf(values.value))
  const rank = ({ key }: FormRow<F>) => order.includes(key) ? order.indexOf(key) : order.length
  const found = computed(() => wrongFields(values.value, [...rows.value].sort((a, b) => rank(a) - rank(b))))

  // At once: what `valid` changes is not marked yet.
  watch(() => ({ ...values.value }), (now, before) => {
    for (const key of Object.keys(wrong.value) as (keyof F & string)[]) {
      if (now[key] !== before[key])
        delete wrong.value[key]
    }
  }, { flush: 'sync' })

  const set = (fields: Partial<F>) => void Object.assign(values.value, fields)

  function valid() {
    // Keyboards add a blank behind a word.
    for (const { key } of rows.value) {
      const value: unknown = values.value[key]
      if (typeof value === 'string')
        set({ [key]: value.trim() } as Partial<F>)
    }
    const told: Wrong<F>[] = tell === 'all' ? found.value : found.value.slice(0, 1)
    wrong.value = Object.fromEntries(told.map(({ key, message }) => [key, tell === 'below' ? message : true]))
    if (told.length && tell !== 'below')
      showToast(told.map(({ message }) => message).join('，'))
    return !told.length
  }

  return reactive({ values, set, rows, wrong, complete: computed(() => !found.value.length), valid }) as unknown as Form<F>
}
