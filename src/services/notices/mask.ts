/**
 * The loading mask. It lies over the page that waits while something works there, and never over a question or a
 * picker. `<page-front>` draws it, so it comes and goes with its page.
 */
import { shallowReactive } from 'vue'
import { begunOn } from '@/platform/presence'
import { rest } from '@/platform/rest'

interface Work {
  page: string
  /** A word about it; a question has none. */
  doing?: string
}

const works = shallowReactive(new Set<Work>())

/** What the mask of a page says; without one there is no mask. */
export function maskOf(page: string | undefined): string | undefined {
  const here = [...works].filter(work => work.page === page)
  return here.every(({ doing }) => doing !== undefined) ? here.pop()?.doing : undefined
}

/** Shows the mask until the answer or the failure is there, with a word about what is done if there is one. */
export async function withLoading<T>(work: Promise<T>, doing = ''): Promise<T> {
  const mine = { page: begunOn(), doing }
  works.add(mine)
  try {
    return await work
  }
  finally {
    works.delete(mine)
    // It uncovers what may have changed below it.
    rest()
  }
}

/** Whether something is asked of the user on the page for which this runs */
export const isAsked = () => [...works].some(({ page, doing }) => page === begunOn() && doing === undefined)

/** Lets the user answer something: the mask makes way as long as that takes. */
export async function aside<T>(question: () => Promise<T>): Promise<T> {
  const mine = { page: begunOn() }
  works.add(mine)
  try {
    return await question()
  }
  finally {
    // Where nothing follows the answer the mask would only flash, and take the next tap.
    setTimeout(() => works.delete(mine))
  }
}
