/*
 * Script additions are checked by comparing answers from two separate contexts, style changes by
 * looking for the expected rule in what postcss puts out.
 */
import { readFileSync } from 'node:fs'
import vm from 'node:vm'
import postcss from 'postcss'
import { expect, it } from 'vitest'
import { later } from '../phone/engine.mjs'
import { olderStyles } from './older-styles'

it.each([
  'Object.fromEntries(new Map([["a", 1], ["__proto__", 2]]))',
  '[1, [2, [3, [4]]], []].flat()',
  '[1, [2, [3, [4]]]].flat(2)',
  '[1, 2].flatMap(n => [n, [n]])',
  '[..."a1b22".matchAll(/\\d*/g)].map(({ 0: text, index }) => [text, index])',
  '"a.b.c".replaceAll(".", "[$&]")',
  'Object.hasOwn({ a: undefined }, "a")',
])('an older engine answers %s as a new one does', (call) => {
  const older = vm.createContext()
  // `later` runs first, because the additions look at which names exist at the moment they run.
  vm.runInContext(`${later};${readFileSync('scripts/build/older-engines.js', 'utf8')}`, older)
  // Turned into text inside the context: `toBe` would tell apart equal arrays from two contexts.
  const answer = (context: vm.Context) => vm.runInContext(`JSON.stringify(${call})`, context)
  expect(answer(older)).toBe(answer(vm.createContext()))
})

// In `calc(1px + 2px) 8px` the bracketed part stays whole as the row gap, so it becomes the bottom
// margin and 8px the right one.
it.each([
  ['a row', '.a { display: flex; gap: 4px }', '.a > :deep(* + *) { margin-left: 4px }'],
  ['a column', '.a { flex-direction: column; gap: 4px }', '.a > :deep(* + *) { margin-top: 4px }'],
  ['one that another rule makes a column', '.a, .b { flex-direction: column } .c .a { gap: 4px }', '.c .a > :deep(* + *) { margin-top: 4px }'],
  ['a row that wraps', '.a { flex-wrap: wrap; gap: calc(1px + 2px) 8px }', '.a > :deep(*) { margin-right: 8px; margin-bottom: calc(1px + 2px); }'],
  ['a grid', '.a { display: grid; gap: 4px }', '.a { display: grid; grid-gap: 4px; gap: 4px }'],
])('%s keeps its gaps in an older web view', async (_, given, built) => {
  expect((await postcss([olderStyles]).process(given, { from: undefined })).css).toContain(built)
})
