/**
 * Remembers across each `await` which page has begun what runs: `await x` becomes
 * `resumed(begun(), await settled(x))`, where `begun()` is asked before the work begins.
 */
import type { Plugin } from 'vite'

interface Node { type: string, start: number, end: number }

/** Every `await` in a syntax tree */
function awaits(node: unknown): Node[] {
  if (!node || typeof node !== 'object')
    return []
  const below = Object.values(node).flatMap(awaits)
  return (node as Node).type === 'AwaitExpression' ? [node as Node, ...below] : below
}

const names = 'import { resumed as _resumed, settled as _settled } from "@/platform/async-context"; import { begun as _begun } from "@/platform/presence";'

export function carried(code: string, parse: (code: string) => unknown): string {
  const inserted = awaits(parse(code)).flatMap(({ start, end }) => [
    { at: start, text: '_resumed(_begun(),' },
    { at: start + 'await'.length, text: ' _settled(' },
    { at: end, text: '))' },
  ])
  if (!inserted.length)
    return code
  // On one line with what follows: the lines stay what they were.
  return names + inserted.sort((a, b) => b.at - a.at).reduce((code, { at, text }) => code.slice(0, at) + text + code.slice(at), code)
}

/** Scripts of other sites, and what runs beside the elements, know no pages. */
const others = /\/src\/(?:web-scripts|test)\/|\/platform\/(?:presence|async-context)|\.test\.ts|type=(?:renderjs|style)/

export const presence: Plugin = {
  name: 'presence',
  enforce: 'post',
  transform(code, id) {
    if (/\/src\/.+\.(?:ts|n?vue)(?:$|\?)/.test(id) && !others.test(id) && code.includes('await '))
      return { code: carried(code, text => this.parse(text)), map: null }
  },
}
