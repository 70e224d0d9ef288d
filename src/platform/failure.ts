import { stillThere } from './presence'
import { isSilent } from './silence'

/** What the user reads when nobody has said why. */
export const noAnswer = '网络异常，请稍后再试'

/** Why something did not come that a back end or the phone was asked for. Whoever waits for it tells the user; nobody else does. */
export class Failure extends Error {
  /**
   * @param message what the server said, for the user to read; it may have said nothing
   * @param shown whether the user has read it already
   * @param detail the whole answer or the transport's record
   */
  constructor(message: string, public shown = false, readonly detail?: any) {
    super(message)
    this.name = 'Failure'
  }

  /** A back end has answered, and refused. Without that nobody knows what has become of the request. */
  get answered(): boolean {
    const { resultCode, code, errMsg } = this.detail ?? {}
    // The main back end's envelope has a text of its own under the name that the framework gives to a lost request.
    return typeof resultCode === 'number' || (Boolean(code) && !errMsg)
  }

  /** It may have been done all the same. Whoever fails for another reason says which. */
  get unheard(): boolean {
    return !this.answered && !this.shown && ['', noAnswer].includes(this.message)
  }

  /** Why, for its user to read, if anybody has said so */
  get why(): string {
    return this.message === noAnswer ? '' : this.message
  }

  /** Lets the user read it, once, if he still waits for it. `text` stands in where the server has said nothing. */
  tell(text = noAnswer) {
    // Somebody else may wait for the same call, and misses it.
    if (isSilent())
      return
    if (!this.shown && stillThere())
      uni.showToast({ title: this.message || text, icon: 'none' })
    this.shown = true
  }
}

/** The same for whoever need not be told. */
export const untold = (reason: Failure): Failure => Object.assign(Object.create(reason), { shown: true })

/** It ended before anything was sent: nobody has to look what has become of it. */
export class Unsent extends Failure {
  constructor() {
    super(noAnswer)
    this.name = 'Unsent'
  }

  get unheard() {
    return false
  }
}

/** The user would not, which he need not be told; the message is the system's. */
export class Refused extends Failure {
  constructor(message: string) {
    super(message, true)
    this.name = 'Refused'
  }

  get why() {
    return ''
  }
}

/** The app asks for a permission first. The tap ends here, nothing follows it, and the user repeats it. */
export class Postponed extends Refused {
  /** How the framework's calls end then */
  static readonly reason = 'fail permission'
}

/** There is no app to ask: the page was shared, and stands in somebody's browser. */
export class NoApp extends Failure {
  constructor() {
    super('请在 Quro APP 中使用此功能')
    this.name = 'NoApp'
  }
}

/** What a call of the framework has ended with. */
export function callFailure(reason?: { errMsg?: string, message?: string }): Error {
  const text = reason?.errMsg ?? reason?.message ?? 'cancelled'
  if (text.endsWith(Postponed.reason))
    return new Postponed(text)
  return /cancel|deny|denied/i.test(text) ? new Refused(text) : new Error(text)
}

export class NoWechat extends Failure {
  constructor() {
    super('请先安装微信')
    this.name = 'NoWechat'
  }
}
