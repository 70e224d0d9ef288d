/*
 * Runs `useForm` on a small order form and checks what `valid` returns, which toasts it shows and
 * which fields it marks. Further tests cover the copy of the initial values, the trimming of typed
 * text and the clearing of marks.
 */
import type { FormRow } from './use-form'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { isMobile } from '@/services/words/texts'
import { useForm } from './use-form'

interface Order { kind: string, firm: string, mobile: string, mail: string }
/**
 * The firm's row exists only while `kind` is "firm", so the rules change with the values.
 */
function rows({ kind }: Order): FormRow<Order>[] {
  return [
    ...kind === 'firm' ? [{ key: 'firm', label: '企业', message: '请输入企业名称' } as const] : [],
    { key: 'mobile', label: '手机号', message: '请输入手机号', check: text => !isMobile(text) && '手机号有误' },
    { key: 'mail', label: '邮箱', message: '请输入邮箱' },
  ]
}
/**
 * The whole list of toasts is compared, so each case has to start with no recorded calls.
 */
const told = () => vi.mocked(uni.showToast).mock.calls.map(([options]) => (options as { title: string }).title)

// With `order: ['mail']` mail ranks 0 and mobile 1, so the blank mail is the one told, though its
// row comes second; `below` puts the message in `wrong` and shows no toast.
it.each([
  ['the first', {}, { mobile: '123' }, ['手机号有误'], { mobile: true }],
  ['rows that depend on what is filled in', {}, { kind: 'firm' }, ['请输入企业名称'], { firm: true }],
  ['all of it', { tell: 'all' }, { mobile: '123' }, ['手机号有误，请输入邮箱'], { mobile: true, mail: true }],
  ['the first in an order of its own, below its row', { tell: 'below', order: ['mail'] }, {}, [], { mail: '请输入邮箱' }],
  ['nothing of blanks that the keyboard has added', {}, { mobile: ' 13800138000', mail: 'a@b.cn ' }, [], {}],
  ['nothing when all is well', {}, { mobile: '13800138000', mail: 'a@b.cn' }, [], {}],
] as const)('a form tells what is wrong: %s', (_, options, values, words, wrong) => {
  const form = useForm<Order>({ kind: '', firm: '', mobile: '', mail: '', ...values }, rows, options as object)
  // `valid` runs first, so `complete` is read from the trimmed values.
  expect([form.valid(), form.complete]).toEqual(Object.keys(wrong).length ? [false, false] : [true, true])
  expect([told(), form.wrong]).toEqual([words, wrong])
})

// The push into `pictures` is what needs a deep copy: a shallow one would share that array with
// `blank`.
it('what is filled in stays in the form', () => {
  const blank = { kind: '', firm: '', mobile: '', mail: '', pictures: [] as string[] }
  const form = useForm(blank, () => [])
  form.set({ mail: 'a@b.cn' })
  form.values.pictures.push('key')
  expect(blank).toEqual({ kind: '', firm: '', mobile: '', mail: '', pictures: [] })
})

// Trimming " 123" is itself a change to `mobile`. The form's watcher must see it before the mark
// is set, or it would remove the mark by the next tick.
it('what was typed is handed on without the blanks around it, and stays marked when it is wrong', async () => {
  const form = useForm<Order>({ kind: '', firm: '', mobile: ' 123', mail: 'a b@c.cn ' }, rows)
  form.valid()
  await nextTick()
  expect(form.values).toEqual({ kind: '', firm: '', mobile: '123', mail: 'a b@c.cn' })
  expect(form.wrong).toEqual({ mobile: true })
})

// Any change lifts the mark, even to "1", which is still wrong; mail was not touched and keeps its
// own.
it('a row is no longer marked once it changes', async () => {
  const form = useForm<Order>({ kind: '', firm: '', mobile: '', mail: '' }, rows, { tell: 'all' })
  form.valid()
  form.set({ mobile: '1' })
  await nextTick()
  expect(form.wrong).toEqual({ mail: true })
})
