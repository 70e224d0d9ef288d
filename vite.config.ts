import type { OutputOptions } from 'rollup'
import type { Plugin } from 'vite'
import { readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import uni from '@dcloudio/vite-plugin-uni'
import { defineConfig, transformWithEsbuild } from 'vite'
import { frameworkParts } from './scripts/build/framework-parts'
import { hooks } from './scripts/build/hooks'
import { olderStyles } from './scripts/build/older-styles'
import { pictureViewer } from './scripts/build/picture-viewer'
import { plainElements } from './scripts/build/plain-elements'
import { presence } from './scripts/build/presence'
import { quickStart } from './scripts/build/quick-start'
import { sharedFiles } from './scripts/build/shared-files'
import { wantedPage } from './scripts/build/wanted-page'
import { webScripts } from './scripts/build/web-scripts'
import manifest from './src/manifest.json'

// The framework knows both browser targets as "h5"; the script's name tells them apart.
const target = process.env.UNI_CUSTOM_SCRIPT || process.env.UNI_PLATFORM

/** The oldest engines that the app runs on. The manifest has its user renew a web view that is older. */
const engines = [`chrome${Number.parseInt(manifest['app-plus'].webView.minUserAgentVersion)}`, 'safari12']

/** What these lack is added before anything else runs: in a page's head, and in the phone's one script. */
async function additions() {
  const file = resolve(__dirname, 'scripts/build/older-engines.js')
  return (await transformWithEsbuild(readFileSync(file, 'utf8'), file, { minify: true, target: engines })).code
}

const additionsFirst: Plugin = {
  name: 'additions-first',
  transformIndexHtml: async () => [{ tag: 'script', children: await additions(), injectTo: 'head' }],
}

/** Phones take one script; only browsers load parts when they are needed. */
const oneScript: Plugin = {
  name: 'one-script',
  enforce: 'post',
  // Natively rendered pages are built after it, each to a script of its own.
  apply: () => target === 'app' && process.env.UNI_COMPILER !== 'nvue',
  config({ build }) {
    const output = build!.rollupOptions!.output as OutputOptions
    delete output.manualChunks
    output.inlineDynamicImports = true
    output.banner = additions
  },
}

/** That one script runs at every start. The chat's SDK, a third of it, waits in a function for the first login. */
const chatWaits: Plugin = {
  name: 'chat-waits',
  apply: () => target === 'app',
  transform: (code, id) => id.endsWith('@tencentcloud/chat/index.es.js')
    ? { code: `export default () => { ${code.replace(/export\{(\w+) as default\};?\s*$/, 'return $1')} }`, map: null }
    : undefined,
}

/** WeChat takes fonts only from inside the styles, and the icons' font is larger than what goes there by itself. */
const fontInStyles: Plugin = {
  name: 'font-in-styles',
  enforce: 'post',
  apply: () => target === 'mp-weixin',
  config({ build }) {
    build!.assetsInlineLimit = 64 * 1024
  },
}

const inBrowser = () => target === 'h5' || target === 'app-web'
const isTree = () => target === 'h5'

/** Asked for by the styles, they come after the first words, which then move. */
function fontsAtOnce(): Plugin {
  let base = ''
  return {
    name: 'fonts-at-once',
    apply: 'build',
    configResolved: config => void (base = config.base),
    transformIndexHtml: {
      order: 'post',
      handler: (_, { bundle = {} }) => Object.keys(bundle).filter(file => file.endsWith('.ttf')).map(file =>
        ({ tag: 'link', attrs: { rel: 'preload', as: 'font', type: 'font/ttf', crossorigin: '', href: base + file } })),
    },
  }
}

/** Each page of the page tree starts it anew, so there whatever many pages need is one file; the rest comes with the pages that it serves. */
const fewFiles: Plugin = {
  name: 'few-files',
  enforce: 'post',
  apply: inBrowser,
  config: () => ({ build: { rollupOptions: { output: { manualChunks: sharedFiles(isTree() ? undefined : '/src/pages/index/index.vue') } } } }),
}

/**
 * Of what every page loads, nearly everything runs at once. Told so, browsers compile it beside the page's first steps
 * and not in between. Where the hint means nothing it is a comment.
 */
const allAtOnce: Plugin = {
  name: 'all-at-once',
  apply: 'build',
  generateBundle: {
    // It has to be a file's first line.
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk' && (file.isEntry || ['vue', 'framework'].includes(file.name)))
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      }
    },
  },
}

/**
 * In a browser the framework hands a page its query as attributes of the outermost element, where `innerHTML` runs
 * whatever somebody has put into a link. Pages read their query by `useQuery`.
 */
const noQueryInMarkup: Plugin = {
  name: 'no-query-in-markup',
  apply: inBrowser,
  transform(code, id) {
    if (!id.includes('pages-json-js'))
      return
    const safe = code.replace('extend({},props,{ref: "page"})', '{ref: "page"}')
    if (safe === code)
      this.error('The framework hands the query to its pages in another way.')
    return { code: safe, map: null }
  },
}

export default defineConfig({
  // Two development servers run from one tree, and each target sees other packages.
  cacheDir: `node_modules/.vite-${target}`,
  define: { TARGET: JSON.stringify(target) },
  // What only the app itself may know stays out of pages that anybody can fetch.
  envPrefix: target?.startsWith('app') ? ['VITE_', 'VEHICLE_'] : 'VITE_',
  // A package found only when its page opens would reload the page under the user's hands.
  optimizeDeps: {
    include: ['crypto-es', 'dayjs', 'es-toolkit', 'htmlparser2', 'lossless-json', 'modern-screenshot', 'uqr'],
  },
  resolve: { alias: { '@': resolve(__dirname, 'src'), 'entities/decode': resolve(__dirname, 'src/components/safe-html/entities.ts') } },
  ...target !== 'mp-weixin' && { build: { target: engines } },
  css: {
    preprocessorOptions: { scss: { quietDeps: true } },
    // Natively rendered pages and WeChat have engines of their own.
    postcss: { plugins: process.env.UNI_COMPILER === 'nvue' || target === 'mp-weixin' ? [] : [olderStyles] },
  },
  plugins: [
    noQueryInMarkup,
    hooks,
    presence,
    additionsFirst,
    oneScript,
    fewFiles,
    chatWaits,
    fontInStyles,
    // Components read their properties by destructuring them.
    uni({ vueOptions: { script: { propsDestructure: true }, template: { compilerOptions: { nodeTransforms: inBrowser() ? [plainElements] : [] } } } }),
    inBrowser() && [pictureViewer, quickStart, frameworkParts(), fontsAtOnce(), allAtOnce],
    isTree() && [wantedPage('pages/startup/startup'), webScripts(engines)],
  ],
})
