/** What the user reads when the back end has said nothing. */
export const noAnswer = '网络异常，请稍后再试'

/** Why a call gave no answer. */
export class Failure extends Error {
  /**
   * @param message what the server said, for the user to read
   * @param shown whether the user has read it already
   * @param detail the whole answer or the transport's record
   */
  constructor(message: string, readonly shown = false, readonly detail?: any) {
    super(message)
    this.name = 'Failure'
  }
}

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

/** The answer, or the default when the call failed; nothing follows the end of the session. */
export async function orElse<T, D>(answer: Promise<T>, byDefault: D): Promise<T | D> {
  try {
    return await answer
  }
  catch (reason) {
    if (reason instanceof SessionEnded)
      throw reason
    return byDefault
  }
}

/** The answer, or a failure when it takes longer than the user should wait. */
export function within<T>(ms: number, answer: T | Promise<T>): Promise<T> {
  return Promise.race([answer, new Promise<never>((_, fail) => setTimeout(fail, ms, new Failure(noAnswer)))])
}

/** For calls that nobody waits for and whose failure changes nothing. */
export function inBackground(call: Promise<unknown> | (() => Promise<unknown>)) {
  Promise.resolve().then(() => typeof call === 'function' ? call() : call).catch(() => {})
}
