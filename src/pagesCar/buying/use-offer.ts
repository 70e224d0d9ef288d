import { reactive } from 'vue'
import { Failure } from '@/services/clients/failure'

export type Offer<T> = ReturnType<typeof useOffer<T>>

/** What a model may be had with. Another model empties it at once, and a late list of the former one changes nothing. */
export function useOffer<T>(ask: (configModelCode: string) => Promise<T[]>, take: (rows: T[]) => void = () => {}) {
  let model = ''
  let round = 0
  let asking: Promise<void> | undefined

  async function run() {
    const mine = ++round
    offer.rows = []
    offer.state = 'loading'
    try {
      const rows = await ask(model)
      if (mine !== round)
        return
      offer.rows = rows as typeof offer.rows
      offer.state = 'ready'
      take(rows)
    }
    catch (reason) {
      if (!(reason instanceof Failure))
        throw reason
      if (mine === round)
        offer.state = 'failed'
    }
  }

  const again = () => asking = run()

  const offer = reactive({
    rows: [] as T[],
    state: 'loading' as 'loading' | 'ready' | 'failed',
    load(of: string) {
      model = of
      return again()
    },
    again,
    /** Asks anew after a failure. */
    mend: () => offer.state === 'failed' ? again() : asking,
  })
  return offer as Omit<typeof offer, 'rows'> & { rows: T[] }
}
