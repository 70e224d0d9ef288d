/*
 * Cuts a small module into parts with `partsOf`, bundles an entry that imports its three exports
 * straight from them, and runs the result. The answer must be what the whole module would give,
 * and `unused` must not reach the bundle.
 */
import type { Program } from 'acorn'
import { parse } from 'acorn'
import { rollup } from 'rollup'
import { expect, it } from 'vitest'
import { partsOf } from './framework-parts'

/**
 * Holds what makes cutting hard: `add` assigns `count`, `even` and `odd` call each other, and one
 * statement changes `Spring` twice.
 */
const whole = `
  let count = 0, unused = () => count
  const add = (n = 1) => { count += n }
  function Spring(k) { this.k = k }
  Spring.prototype.pull = function () { return even(this.k) }, Spring.prototype.pair = { add: 7 }
  function even(n) { return n === 0 || odd(n - 1) }
  function odd(n) { return n !== 0 && even(n - 1) }
  export { add as more, count, Spring }`

it('the parts of a module do together what it did, and only those that are wanted come', async () => {
  const { parts, exported } = partsOf(whole, parse(whole, { ecmaVersion: 2022, sourceType: 'module' }) as Program, part => `part${part}`)
  const entry = ['more', 'count', 'Spring'].map(name => `import ${exported.get(name)!.replace(/ as \S+ /, ` as ${name} `)}`).join('\n')
  // more(2) and more() take `count` from 0 to 3, which the entry sees because imports are live.
  const files: Record<string, string> = { entry: `${entry}\nmore(2); more()\nexport default [count, new Spring(4).pull(), new Spring(3).pull(), new Spring(0).pair]` }
  const bundle = await rollup({ input: 'entry', plugins: [{ name: 'parts', resolveId: id => ({ id, moduleSideEffects: false }), load: id => files[id] ?? parts[Number(id.slice(4))] }] })
  const { output: [{ code }] } = await bundle.generate({ format: 'iife', name: 'answer' })
  // eslint-disable-next-line no-new-func
  expect(new Function(`${code}; return answer`)()).toEqual([3, true, false, { add: 7 }])
  expect(code).not.toContain('unused')
})
