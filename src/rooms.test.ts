import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join, relative, sep } from 'node:path'
import { expect, it } from 'vitest'

/** The folders of `services`, and those beside it. Pages are one: nobody imports them. */
function roomOf(file: string): string {
  const [top, next] = relative(__dirname, file).split(sep)
  return top === 'services' ? `services/${next.replace('.ts', '')}` : /^(?:pages|TUIKit)/.test(top) ? 'pages' : top
}

/** The rooms that each one imports, with a file that does */
function imports() {
  const found: Record<string, Record<string, string>> = {}
  const files = readdirSync(__dirname, { recursive: true, encoding: 'utf8' }).filter(file => /\.(?:ts|n?vue)$/.test(file) && !/\.test\.ts$|^test/.test(file))
  for (const file of files.map(file => join(__dirname, file))) {
    for (const [, wanted] of readFileSync(file, 'utf8').matchAll(/(?:from|import\()\s*'([@.][^']*)'/g)) {
      const path = wanted.startsWith('@/') ? join(__dirname, wanted.slice(2)) : join(dirname(file), wanted)
      const room = roomOf(['', '.ts'].map(end => path + end).find(existsSync) ?? path)
      if (room !== roomOf(file))
        (found[roomOf(file)] ??= {})[room] ??= relative(__dirname, file)
    }
  }
  return found
}

it('no two rooms need each other', () => {
  const found = imports()
  const circles = Object.entries(found).flatMap(([room, others]) => Object.keys(others).filter(other => room < other && found[other]?.[room]).map(other => [others[other], found[other][room]]))
  expect(circles).toEqual([])
  expect(found.pages).toHaveProperty('composables')
})
