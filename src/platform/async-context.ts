/**
 * As much of the language's coming `AsyncContext` as the app needs: what a `run` has begun reads the same value after
 * each `await`. No engine does so yet, so the build makes `resumed(snapshot, await settled(x))` of each `await x`.
 */
const nothing: ReadonlyMap<object, unknown> = new Map()
let values = nothing

export class Snapshot {
  constructor(private readonly held = values) {}

  run<R>(work: () => R): R {
    const before = values
    values = this.held
    try {
      return work()
    }
    finally {
      values = before
    }
  }

  /** Holds until the script rests: whatever the phone or the user begins next is another's. */
  enter() {
    values = this.held
    Promise.resolve().then(() => values === this.held && (values = nothing))
  }
}

export class Variable<T> {
  get = () => values.get(this) as T | undefined
  holding = (value: T) => new Snapshot(new Map(values).set(this, value))
  run = <R>(value: T, work: () => R) => this.holding(value).run(work)
}

type Outcome<T> = { value: T } | { reason: unknown }

export const settled = <T>(work: T | PromiseLike<T>): Promise<Outcome<T>> => Promise.resolve(work).then(value => ({ value }), reason => ({ reason }))

export function resumed<T>(before: Snapshot, outcome: Outcome<T>): T {
  before.enter()
  if ('reason' in outcome)
    throw outcome.reason
  return outcome.value
}
