import { phone } from '@/platform'
import { always, bound, stillThere } from '@/platform/presence'
import { Failure, inBackground, quietly, Unsent, within } from './clients/failure'
import { digest } from './clients/signing'
import { open } from './navigation'
import { ask } from './notices/messages'
import { user } from './session'

type Words = Parameters<typeof ask>[0]

/**
 * `show` is the address of the page on which the user sees what he has. His form gives way to it: from below it could be
 * sent once more. Where there is no such page, `look` closes a sheet, goes back, or calls somebody.
 */
type Sight<T> = { show: string | ((answer?: T) => string), look?: undefined } | { look: () => unknown, show?: undefined }

type Sending<T> = Sight<T> & {
  /** Runs once it is there, with its answer, or may be, without one. */
  sent?: (answer?: T) => void
  /** What he reads where the answer is lost */
  unheard?: Words
  /** What he reads where it has come, but he has left */
  made?: Words
  /** One after the other: what is being ordered must not be ordered again among other things. */
  queue?: string
  /** The page is no form: it stays below the one that shows what he has. */
  stays?: boolean
  /** The way back from the payment leads to the form again, which then asks before it orders the same once more. */
  asksAgain?: boolean
  /** Small enough that nobody has to hear of it once he has left. */
  small?: boolean
}

const unheardWords: Words = { title: '没有收到下单结果', text: '订单可能已经生成，请先到我的订单中查看，以免重复下单。', confirm: '查看订单' }
const madeWords: Words = { text: '您的订单已提交', confirm: '查看订单' }
const againWords: Words = { title: '订单已经生成', text: '请到我的订单中查看或支付，以免重复下单。', confirm: '查看订单' }

/** On its way now */
const underway = new Set<string>()

/**
 * What each user has sent without having seen what became of it. It lies on the phone, which may end the app before an
 * answer comes, and names nothing that was sent.
 */
const placeOf = () => `sent_${user.value.id ?? ''}`
const kept = (place: string): Record<string, 'unheard' | 'made'> => uni.getStorageSync(place) || {}

/** For what no page of the app lists: the customer service knows of it. */
export function askService(title: string, text: string, made: string): Sending<unknown> {
  return {
    show: '/pagesMine/contact/index',
    unheard: { title, text, confirm: '联系客服' },
    made: { text: made, confirm: '联系客服' },
  }
}

const nameOf = (what: unknown) => digest(JSON.stringify(what))

function keep(place: string, about: string, state?: 'unheard' | 'made') {
  const { [about]: _, ...others } = kept(place)
  uni.setStorageSync(place, state ? { ...others, [about]: state } : others)
}

/** He has seen by himself what became of it. */
export const seen = (what: unknown) => keep(placeOf(), nameOf(what))

/** Then nothing can have been sent. */
const offline = async () => await quietly(within(1000, phone.network()), 'unknown') === 'none'

/**
 * Sends what nobody wants twice: an order, a booking, whatever costs points. `what` tells one from the other, and names
 * what is wanted and nothing else: the vehicle, the goods, the day. Never hand over the whole request: who orders, his
 * notes, pictures, balances and ways to pay may be others at the second try, which would then be sent. Where its answer
 * is lost it may be there all the same: the user is told, nothing comes back, and the same is not sent again before he
 * has looked. Pages that send so belong to the app (`platform/routes.ts`), unless it is something small.
 */
export async function sendOnce<T>(what: unknown, send: () => Promise<T>, { show, look, sent, unheard = {}, made, stays, asksAgain, small, queue }: Sending<T>): Promise<T | undefined> {
  const about = nameOf(what)
  // The user may be another one when the answer comes.
  const place = placeOf()
  const formStands = bound(stillThere)

  const mark = (state?: 'unheard' | 'made') => keep(place, about, state)

  /** Whoever leaves the question open has not looked either. */
  async function question(words: Words, answer?: T) {
    if (place !== placeOf())
      return
    // "取消" would read as cancelling what was sent.
    const looks = await quietly(ask({ cancel: '知道了', ...words }), undefined)
    // Whoever has read that it is made need not look for it, unless his form still lies below.
    if (looks || (looks === false && kept(place)[about] === 'made' && !asksAgain))
      mark()
    if (!looks)
      return
    const page = typeof show === 'function' ? show(answer) : show
    page ? open(page, {}, { replace: !stays && formStands() }) : look?.()
  }
  /** Wherever the user is by now */
  const lead: typeof question = (...about) => small ? question(...about) : always(() => question(...about))

  async function attempt() {
    mark('unheard')
    try {
      const answer = await send()
      sent?.(answer)
      const there = small || stillThere()
      mark(asksAgain || !there ? 'made' : undefined)
      if (!there)
        inBackground(lead({ ...madeWords, ...made }, answer))
      // What follows is about its buyer, and the phone may have another user by now.
      return place === placeOf() ? answer : undefined
    }
    catch (reason) {
      if (reason instanceof Failure && reason.unheard) {
        sent?.()
        return void await lead({ ...unheardWords, ...unheard })
      }
      mark()
      // Who has left would think that he has it.
      if (reason instanceof Failure && !small && !stillThere() && place === placeOf())
        always(() => reason.tell())
      throw reason
    }
  }

  const turns = (queue ? [about, queue] : [about]).map(turn => place + turn)
  if (turns.some(turn => underway.has(turn)))
    throw new Failure('正在提交，请稍候')
  const before = kept(place)[about]
  if (before)
    return void await lead(before === 'unheard' ? { ...unheardWords, ...unheard } : made ? { ...madeWords, ...made } : againWords)
  turns.forEach(turn => underway.add(turn))
  try {
    if (await offline())
      throw new Unsent()
    return await attempt()
  }
  finally {
    turns.forEach(turn => underway.delete(turn))
  }
}
