import type { Format } from 'esbuild'
import type { Plugin } from 'vite'
import { resolve } from 'node:path'
import { build } from 'esbuild'

const root = resolve(__dirname, '../..')

/** Modules, and one that runs where it is included */
const scripts = { esm: ['WXpay', 'request', 'time', 'time_V3', 'util'], iife: ['save-picture'] }

/**
 * Adds what other web pages include from `static/shop/` of the page tree. Each script is whole by itself: a share in
 * the tree's own files would start the tree. The framework's `uni` is that of the page.
 */
export function webScripts(target: string[]): Plugin {
  let env = {}
  return {
    name: 'web-scripts',
    apply: 'build',
    configResolved(config) {
      env = config.env
    },
    async generateBundle() {
      for (const [format, names] of Object.entries(scripts)) {
        const { outputFiles } = await build({
          absWorkingDir: root,
          entryPoints: names.map(name => `src/web-scripts/${name}.ts`),
          outdir: 'static/shop',
          bundle: true,
          write: false,
          minify: true,
          format: format as Format,
          charset: 'utf8',
          target,
          alias: { '@': resolve(root, 'src') },
          define: { 'TARGET': '"h5"', 'import.meta.env': JSON.stringify(env) },
        })
        for (const { path, text } of outputFiles)
          this.emitFile({ type: 'asset', fileName: path.slice(root.length + 1).replace(/\\/g, '/'), source: text })
      }
    },
  }
}
