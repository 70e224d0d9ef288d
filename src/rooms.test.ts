import { readdirSync, readFileSync } from 'node:fs'
import { basename, dirname, join, relative, sep } from 'node:path'
import { expect, it } from 'vitest'
import { isOwn } from './platform/routes'

/** The folders of `services`, and those beside it. Pages are one: nobody imports them. */
function roomOf(file: string): string {
  const [top, next] = relative(__dirname, file).split(sep)
  return top === 'services' ? `services/${next.replace('.ts', '')}` : /^(?:pages|TUIKit)/.test(top) ? 'pages' : top
}

const files = readdirSync(__dirname, { recursive: true, encoding: 'utf8' }).filter(file => /\.(?:ts|n?vue)$/.test(file) && !/\.test\.ts$|^test/.test(file))
const texts = new Map(files.map(file => [join(__dirname, file), readFileSync(join(__dirname, file), 'utf8')]))

/** The files that each one imports */
const imports = new Map([...texts].map(([file, text]) => [file, [...text.matchAll(/(?:from|import\()\s*'([@.][^']*)'/g)].map(([, wanted]) => {
  const path = wanted.startsWith('@/') ? join(__dirname, wanted.slice(2)) : join(dirname(file), wanted)
  return ['', '.ts', '/index.ts'].map(end => path + end).find(name => texts.has(name)) ?? path
})]))

it('no two rooms need each other', () => {
  /** The rooms that each one imports, with a file that does */
  const found: Record<string, Record<string, string>> = {}
  for (const [file, others] of imports) {
    for (const room of others.map(roomOf).filter(room => room !== roomOf(file)))
      (found[roomOf(file)] ??= {})[room] ??= relative(__dirname, file)
  }
  const circles = Object.entries(found).flatMap(([room, others]) => Object.keys(others).filter(other => room < other && found[other]?.[room]).map(other => [others[other], found[other][room]]))
  expect(circles).toEqual([])
  expect(found.pages).toHaveProperty('composables')
})

/** Files that import it, or have it as a tag */
function usersOf(part: string): string[] {
  const tag = part.includes('/components/') && new RegExp(`<${basename(part, '.vue')}\\b`)
  return [...texts].filter(([file, text]) => imports.get(file)!.includes(part) || (tag && tag.test(text))).map(([file]) => file)
}

it('whoever orders or books does so in the app, but for the coupon on an activity\'s page', () => {
  const sending = [...texts].filter(([file, text]) => /\bsendOnce\(/.test(text) && !/small: true|function sendOnce/.test(text) && !file.endsWith('/coupon.vue'))
  const parts = new Set(sending.map(([file]) => file))
  // The set grows while it is gone through, up to the pages.
  for (const part of parts)
    usersOf(part).forEach(user => parts.add(user))
  const pages = [...parts].filter(part => !usersOf(part).length).map(file => `/${relative(__dirname, file).replace('.vue', '')}`)
  expect(pages).toContain('/pagesCar/maintenance/index')
  expect(pages.filter(page => !isOwn(page))).toEqual([])
})
