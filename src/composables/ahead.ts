import { quietly } from '@/services/clients/failure'

/** ms after which a page that has not told how it ended has closed */
const PATIENCE = 10_000

/**
 * Tells at once what a request is to bring about, wherever it shows: the page, and with it the web view, may have closed
 * before the answer comes. It is told again once it is so, for lists that have to ask, and taken back after a failure.
 */
export async function ahead<T>(tell: (done: boolean, open: boolean) => void, request: () => Promise<T>): Promise<T> {
  tell(true, true)
  try {
    const answer = await request()
    tell(true, false)
    return answer
  }
  catch (reason) {
    tell(false, false)
    throw reason
  }
}

/** For whoever hears of it: where nobody tells how an open change has ended, `ask` does. */
export function openEnd(ask: () => Promise<unknown>) {
  let waits: ReturnType<typeof setTimeout> | undefined
  return (open?: boolean) => {
    clearTimeout(waits)
    waits = open ? setTimeout(() => quietly(ask), PATIENCE) : undefined
  }
}
