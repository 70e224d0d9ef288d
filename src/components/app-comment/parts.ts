import type { Uploaded } from '@/services/upload'

/** A comment while it is written: words, and the users whom it calls by "@name". */
export interface Part {
  text: string
  /** The id of the user who is called */
  user?: string
}

/** What is written to somebody, until it is sent. */
export interface Draft {
  parts: Part[]
  picture?: Uploaded
}

/** By their places on the phone, for all pages together: what was sent from one shall not wait on another. */
export const drafts = new Map<string, Draft>()

export const LIMIT = 300

export const plain = (parts: Part[]) => parts.map(({ text }) => text).join('')
export const mentions = (parts: Part[]) => parts.flatMap(({ user }) => user ? [{ aiteUser: user }] : [])

export interface Edited {
  parts: Part[]
  /** Where the writer goes on */
  caret: number
}

/** Puts something in the place of what stood from `start` to `end`. A mention that loses a sign goes whole. */
export function replace(parts: Part[], start: number, end: number, inserted: Part[]): Edited {
  const before: Part[] = []
  const after: Part[] = []
  let from = 0
  for (const part of parts) {
    const to = from + part.text.length
    if (!part.user || to <= start || from >= end) {
      before.push({ ...part, text: part.text.slice(0, Math.max(0, start - from)) })
      after.push({ ...part, text: part.text.slice(Math.max(0, end - from)) })
    }
    else if (start === end) {
      // What is typed inside a mention stands behind it.
      before.push(part)
    }
    from = to
  }
  const written = [...before, ...inserted]
  return { parts: join([...written, ...after]), caret: plain(written).length }
}

/** Words that stand side by side are one part. */
function join(parts: Part[]): Part[] {
  const joined: Part[] = []
  for (const part of parts) {
    const last = joined[joined.length - 1]
    if (last && !last.user && !part.user)
      last.text += part.text
    else if (part.text)
      joined.push({ ...part })
  }
  return joined
}

/** Takes over what the field holds after a change that ended at the caret. */
export function edit(parts: Part[], now: string, caret: number): Edited {
  const old = plain(parts)
  let tail = 0
  while (tail < Math.min(now.length - caret, old.length) && now[now.length - 1 - tail] === old[old.length - 1 - tail])
    tail++
  let start = 0
  while (start < Math.min(now.length, old.length) - tail && now[start] === old[start])
    start++
  return replace(parts, start, old.length - tail, [{ text: now.slice(start, now.length - tail) }])
}

/** Calls a user at the caret; a blank that does not break the line follows. */
export function call(parts: Part[], caret: number, id: string, name: string): Edited {
  return replace(parts, caret, caret, [{ text: `@${name}`, user: id }, { text: '\u00A0' }])
}
