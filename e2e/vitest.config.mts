import { availableParallelism } from 'node:os'
import { resolve } from 'node:path'
import { defineConfig } from 'vitest/config'
import { BaseSequencer } from 'vitest/node'

/** What opens many pages takes longest, however short it is to read, and begins first: nobody waits for it at the end. */
const longest = /(?:answers|between|double-taps|foreign|phone|phone-native|routes)\.test/
class LongestFirst extends BaseSequencer {
  override async sort(files: Parameters<BaseSequencer['sort']>[0]) {
    const sorted = await super.sort(files)
    return [...sorted.filter(file => longest.test(file.moduleId)), ...sorted.filter(file => !longest.test(file.moduleId))]
  }
}

/** The roads that users take, in a real browser on the built app. Each file has its own servers and its own world. */
export default defineConfig({
  root: resolve(import.meta.dirname, '..'),
  define: { TARGET: '"app-web"' },
  resolve: { alias: { '@': resolve(import.meta.dirname, '../src') } },
  test: {
    include: ['e2e/**/*.test.ts'],
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // As long as for what a page shows
    expect: { poll: { timeout: 15_000 } },
    sequence: { sequencer: LongestFirst },
    pool: 'forks',
    // Most of the time a test waits as its user does, and leaves its core to others.
    maxWorkers: Math.ceil(availableParallelism() * 1.5),
    minWorkers: 1,
  },
})
