import { resolve } from 'node:path'
import { defineConfig } from 'vitest/config'

/** The roads that users take, in a real browser on the built app. Each file has its own servers and its own world. */
export default defineConfig({
  root: resolve(import.meta.dirname, '..'),
  define: { TARGET: '"app-web"' },
  resolve: { alias: { '@': resolve(import.meta.dirname, '../src') } },
  test: {
    include: ['e2e/**/*.test.ts'],
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // A busy machine may show a page later than a test waits for it.
    retry: 2,
    pool: 'forks',
    maxWorkers: 4,
    minWorkers: 1,
  },
})
