/*
 * Prepares a Vitest run in which source is first cut down to its h5 and APP-WEB conditional
 * blocks, then compiled by the Vue plugin with two local build plugins alongside. Aliases pin Vue,
 * uni-app and the test utilities to exact builds. Isolation is off, so test files run by one
 * worker share loaded modules.
 */
import { createRequire } from 'node:module'
import { resolve } from 'node:path'
import process from 'node:process'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { hooks } from './scripts/build/hooks'
import { presence } from './scripts/build/presence'

// A platform already set in the environment wins. Static imports run before this assignment, so
// the package below is loaded through require to see the value.
process.env.UNI_PLATFORM ??= 'h5'
const { initPreContext, preHtml, preJs } = createRequire(import.meta.url)('@dcloudio/uni-cli-shared')
initPreContext('h5', { 'APP-WEB': true })

const packages = (path: string) => resolve(import.meta.dirname, 'node_modules', path)

/** The rules' tests: the app's real modules and components, on a small stand-in of the framework's `uni`. */
export default defineConfig({
  plugins: [
    {
      name: 'conditional-comments',
      enforce: 'pre',
      // Runs before the Vue plugin, while the markers are still in the source. Dropping the query
      // makes `Card.vue?vue&type=script` count as `.vue`, so both passes run; files without
      // `#endif` pass through unchanged.
      transform: (code, id) => code.includes('#endif') ? { code: id.split('?')[0].endsWith('.vue') ? preJs(preHtml(code)) : preJs(code), map: null } : undefined,
    },
    vue({
      script: { propsDestructure: true },
      template: { compilerOptions: { isCustomElement: tag => ['view', 'text', 'image', 'scroll-view', 'rich-text'].includes(tag) } },
    }),
    hooks,
    presence,
  ],
  define: {
    TARGET: '"app-web"',
    __UNI_FEATURE_WXS__: 'false',
    __VUE_OPTIONS_API__: 'true',
    __VUE_PROD_DEVTOOLS__: 'false',
  },
  resolve: {
    alias: [
      { find: /^@\//, replacement: `${resolve(import.meta.dirname, 'src')}/` },
      { find: /^vue$/, replacement: packages('@dcloudio/uni-h5-vue/dist/vue.runtime.esm.js') },
      { find: /^@dcloudio\/uni-app$/, replacement: packages('@dcloudio/uni-app/dist/uni-app.es.js') },
      { find: /^@vue\/test-utils$/, replacement: packages('@vue/test-utils/dist/vue-test-utils.esm-bundler.mjs') },
    ],
  },
  test: {
    environment: 'happy-dom',
    testTimeout: 20_000,
    include: ['src/**/*.test.ts', 'backend/**/*.test.ts', 'scripts/**/*.test.ts'],
    isolate: false,
    setupFiles: ['src/test/fresh.ts', 'src/test/uni.ts'],
    server: { deps: { inline: [/@vue\/test-utils/, /@dcloudio/, /pinia/, /vue-demi/] } },
  },
})
