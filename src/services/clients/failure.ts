import { Failure, noAnswer, Postponed, Unsent, untold } from '@/platform/failure'
import { pause } from '@/platform/pause'
import { begunOn, bound } from '@/platform/presence'

export { Failure, noAnswer, NoApp, Postponed, Refused, Unsent, untold } from '@/platform/failure'

/**
 * The session has ended, the user has been told and is taken to a tab.
 * It ends loading states and nothing else: no text, retry, default or jump follows it.
 */
export class SessionEnded extends Failure {
  constructor() {
    super('', true)
    this.name = 'SessionEnded'
  }
}

/** Whoever waited reads why it failed; anything else is a fault and stays one. */
export function tell(reason: unknown, text?: string) {
  if (!(reason instanceof Failure))
    throw reason
  reason.tell(text)
}

/** Pages that draw a failure now, once for each place where they do */
const drawing: string[] = []

/** A page draws a failure from now on, until the answer is called. */
export function drawFailure(page: string) {
  drawing.push(page)
  return () => void drawing.splice(drawing.indexOf(page), 1)
}

/** ms in which a page that has heard of a failure draws it, and in which those of its other calls follow */
const DRAWS = 100

/** The same for what no tap has asked for: where the page draws a failure, nobody else tells one. */
export async function tellUndrawn(reason: unknown) {
  if (!(reason instanceof Failure))
    throw reason
  await pause(DRAWS)
  if (!drawing.includes(begunOn()))
    reason.tell()
}

/** What a page cannot do without: an answer that holds nothing is a failure too. */
export async function needed<T>(answer: Promise<T | null | undefined>): Promise<T> {
  const found = await answer
  if (found === null || found === undefined)
    throw new Failure('')
  return found
}

/** The same of the shop, whose single records stand first in a list. */
export const single = <T>(answer: Promise<{ queryResult: { list: T[] } }>) => needed(answer.then(({ queryResult }) => queryResult.list[0]))

/** The same of a list: without a row there is nothing to go on with. */
export async function neededRows<T>(answer: Promise<T[]>): Promise<T[]> {
  const rows = await answer
  if (!rows.length)
    throw new Failure('')
  return rows
}

type Call<T> = Promise<T> | (() => Promise<T>)
const started = <T>(call: Call<T>) => Promise.resolve().then(bound(() => typeof call === 'function' ? call() : call))

/** Where a default does not do: the user is led elsewhere, or asked for a permission. */
const ends = (reason: unknown) => reason instanceof SessionEnded || reason instanceof Postponed

/** The answer, or the default when the call has failed, which the user is told. */
export async function orElse<T, D>(answer: Promise<T>, byDefault: D): Promise<T | D> {
  try {
    return await answer
  }
  catch (reason) {
    if (ends(reason))
      throw reason
    inBackground(Promise.reject(reason))
    return byDefault
  }
}

/**
 * For what nobody misses: its failure is told by nobody. With a default that stands in for the answer; without one the
 * call may fail unheard, and whoever waits for it learns that it has.
 */
export function quietly<P extends Promise<unknown>>(call: P | (() => P)): P
export function quietly<T, D>(call: Call<T>, byDefault: D): Promise<T | D>
export function quietly(call: Call<unknown>, ...defaults: unknown[]) {
  const answer = started(call).catch((reason) => {
    if (defaults.length && !ends(reason))
      return defaults[0]
    throw reason instanceof Failure ? untold(reason) : reason
  })
  answer.catch(() => {})
  return answer
}

/** The answer, or a failure that reads as its user knows it; the end of the session stays one. */
export async function orSay<T>(text: string, answer: Promise<T>): Promise<T> {
  try {
    return await answer
  }
  catch (reason) {
    throw reason instanceof SessionEnded ? reason : new Failure(text, false, reason)
  }
}

/** What an action has to read before it sends anything: where that is lost, nothing can have been done. */
export async function readFirst<T>(answer: Promise<T>): Promise<T> {
  try {
    return await answer
  }
  catch (reason) {
    throw reason instanceof Failure && reason.unheard ? new Unsent() : reason
  }
}

/** Requests that each change something. Only when all of them have ended is one that has failed thrown, and can be read what is true. */
export async function allDone(changes: Promise<unknown>[]) {
  await Promise.allSettled(changes)
  await Promise.all(changes)
}

/** All lists in one. Those that have failed are told of, unless nothing else has come. */
export async function together<T>(lists: Promise<T[]>[]): Promise<T[]> {
  const answers = await Promise.allSettled(lists)
  const rows = answers.flatMap(answer => answer.status === 'fulfilled' ? answer.value : [])
  const reasons = answers.flatMap(answer => answer.status === 'rejected' ? [answer.reason] : [])
  if (reasons.length && !rows.length)
    throw reasons[0]
  reasons.forEach(reason => tell(reason))
  return rows
}

/** The answer, or a failure when it takes longer than the user should wait. */
export function within<T>(ms: number, answer: T | Promise<T>): Promise<T> {
  return Promise.race([answer, new Promise<never>((_, fail) => setTimeout(fail, ms, new Failure(noAnswer)))])
}

/** For calls that nobody waits for. Their failure is told all the same. */
export const inBackground = (call: Call<unknown>) => void started(call).catch(bound(tellUndrawn))
