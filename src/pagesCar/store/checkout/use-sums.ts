/*
 * Turns the question into a string key, asks for its sums when the key changes, and keeps the last
 * answer with the key it belongs to.
 */
import type { CarStoreSumQuestion, CarStoreSums } from '@/services/api/car-store-checkout'
import { computed, shallowRef, watch } from 'vue'
import { getSumPrices, getSumPricesNew2 } from '@/services/api/car-store-checkout'
import { Failure, needed } from '@/services/clients/failure'

type Question = CarStoreSumQuestion & { vin?: string }

/** What an order comes to. The server is asked whenever the question changes, and an answer counts for its own question alone. */
export function useSums(question: () => Question | undefined) {
  // Compared as text, an equal question built anew does not ask again; without a question the key
  // is undefined.
  const key = computed(() => JSON.stringify(question()))
  const answer = shallowRef<{ key: string, sums: CarStoreSums }>()
  const current = computed(() => Boolean(key.value) && answer.value?.key === key.value)
  let asking: { key: string, work: Promise<void> } | undefined

  async function read(mine: string) {
    const { vin, ...body }: Question = JSON.parse(mine)
    const sums = await needed(vin ? getSumPricesNew2({ vin, ...body }) : getSumPrices(body))
    // An answer that comes after the question has changed is dropped.
    if (mine === key.value)
      answer.value = { key: mine, sums }
  }

  function ask(): Promise<void> {
    const mine = key.value
    // Callers with the same question share one request.
    if (asking?.key !== mine) {
      // Clears only its own entry, since a newer question may have taken its place.
      const work = read(mine).finally(() => asking?.work === work && (asking = undefined))
      asking = { key: mine, work }
    }
    return asking.work
  }

  watch(key, (mine) => {
    if (mine && !current.value)
      ask().catch(reason => mine === key.value && reason instanceof Failure && reason.tell())
  })

  // `sums` still holds the former answer while `current` is false.
  return { sums: computed(() => answer.value?.sums), current, ask }
}
