import type { OutputOptions } from 'rollup'
import type { Plugin } from 'vite'
import { resolve } from 'node:path'
import uni from '@dcloudio/vite-plugin-uni'
import { defineConfig } from 'vite'

// The framework knows both browser targets as "h5"; the script's name tells them apart.
const target = process.env.UNI_CUSTOM_SCRIPT || process.env.UNI_PLATFORM

/** Phones take one script; only browsers load parts when they are needed. */
const oneScript: Plugin = {
  name: 'one-script',
  enforce: 'post',
  apply: () => target === 'app',
  config({ build }) {
    const output = build!.rollupOptions!.output as OutputOptions
    delete output.manualChunks
    output.inlineDynamicImports = true
  },
}

export default defineConfig({
  // Two development servers run from one tree, and each target sees other packages.
  cacheDir: `node_modules/.vite-${target}`,
  define: { TARGET: JSON.stringify(target) },
  // A package found only when its page opens would reload the page under the user's hands.
  optimizeDeps: {
    include: ['crypto-es', 'dayjs', 'dayjs/locale/zh-cn', 'dayjs/plugin/relativeTime', 'es-toolkit', 'lossless-json', 'uqr'],
  },
  resolve: { alias: { '@': resolve(__dirname, 'src') } },
  css: { preprocessorOptions: { scss: { quietDeps: true } } },
  // Components read their properties by destructuring them.
  plugins: [oneScript, uni({ vueOptions: { script: { propsDestructure: true } } })],
})
