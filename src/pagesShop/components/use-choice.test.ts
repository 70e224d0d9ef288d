/*
 * With no id wanted, the size marked 2 wins over the first, as number or text.
 */
import { expect, it } from 'vitest'
import { useChoice } from './use-choice'

it.each([2, '2'])('a product begins with its main size, marked by %j', (mainSku) => {
  const choice = useChoice()
  choice.take([{ id: 1, quroProductSkuList: [{ id: 11, mainSku: 1 }, { id: 12, mainSku }] }] as any)
  expect(choice.sku?.id).toBe(12)
})
