import { tell } from '@/services/clients/failure'

/** Something that the page asks for on the way, with nothing in its place: a failure is told to whoever is still there, and ends there. */
export function telling<A extends unknown[]>(ask: (...values: A) => Promise<unknown>) {
  return async (...values: A) => {
    try {
      await ask(...values)
    }
    catch (reason) {
      tell(reason)
    }
  }
}
