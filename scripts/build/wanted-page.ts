/**
 * Which page is wanted stands in the address: its files are asked for before anything else runs. The table for this is
 * a file of its own, which browsers keep, while they fetch the document anew for each page.
 */
import type { OutputBundle, OutputChunk } from 'rollup'
import type { Plugin } from 'vite'

/** The files of each page, apart from those that the document names. */
function filesOf(bundle: OutputBundle) {
  const chunks = Object.values(bundle).filter((file): file is OutputChunk => file.type === 'chunk')
  const pages: Record<string, string[]> = {}
  for (const chunk of chunks) {
    const route = chunk.isDynamicEntry && chunk.facadeModuleId?.match(/\/src\/(pages\w*\/.+)\.vue$/)?.[1]
    if (!route)
      continue
    const files = new Set([chunk.fileName])
    // The set grows while it is gone through.
    for (const file of files) {
      const { imports = [], viteMetadata } = (bundle[file] ?? {}) as Partial<OutputChunk>
      viteMetadata?.importedCss.forEach(css => files.add(css))
      imports.forEach(next => (bundle[next] as OutputChunk).isEntry || files.add(next))
    }
    pages[route] = [...files]
  }
  return pages
}

/** Runs in the browser. The page tree's start page has the wanted one in its query. */
function ask(base: string, files: string[], pages: Record<string, number[]>, first: string) {
  const modules = document.createElement('link').relList.supports('modulepreload') ? 'modulepreload' : 'preload'
  for (const route of unescape(location.href).match(/pages\w*\/[\w/-]+/g) || [first]) {
    for (const at of pages[route] || []) {
      const link = document.createElement('link')
      const style = files[at].endsWith('css')
      link.rel = style ? 'preload' : modules
      link.as = style ? 'style' : 'script'
      if (!style)
        link.crossOrigin = ''
      link.href = base + files[at]
      document.head.appendChild(link)
    }
  }
}

export function wantedPage(first: string): Plugin {
  let base = ''
  let table = ''
  return {
    name: 'wanted-page',
    apply: 'build',
    configResolved: config => void (base = config.base),
    generateBundle(_, bundle) {
      const pages = filesOf(bundle)
      const files = [...new Set(Object.values(pages).flat())]
      const places = Object.fromEntries(Object.entries(pages).map(([route, names]) => [route, names.map(name => files.indexOf(name))]))
      const source = `(${ask})(...JSON.parse(${JSON.stringify(JSON.stringify([base, files, places, first]))}))`
      table = this.getFileName(this.emitFile({ type: 'asset', name: 'wanted.js', source }))
    },
    transformIndexHtml: {
      order: 'post',
      handler: () => [
        { tag: 'meta', attrs: { charset: 'UTF-8' }, injectTo: 'head-prepend' },
        { tag: 'script', attrs: { async: true, fetchpriority: 'high', src: base + table }, injectTo: 'head-prepend' },
      ],
    },
  }
}
