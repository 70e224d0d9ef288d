// Templates find the widgets of `src/components` by their tags. The type-check does so by this, and in an editor, too.
const { readdirSync } = require('node:fs')
const { join } = require('node:path')

const folder = join(__dirname, '../../src/components')
const nameOf = tag => tag.replace(/(?:^|-)(\w)/g, (_, first) => first.toUpperCase())

module.exports = () => ({
  version: 2.1,
  resolveEmbeddedCode(file, _, { id, content }) {
    // It has to stand in one file.
    if (!file.endsWith('src/App.vue') || !id.startsWith('script_'))
      return
    const widgets = readdirSync(folder).map(tag => `${nameOf(tag)}: typeof import('./components/${tag}/${tag}.vue')['default']`)
    content.push(`
declare module 'vue' {
  interface ComponentCustomProps { id?: string, onClick?: (event: any) => any }
  interface GlobalComponents { ${widgets.join(', ')} }
}`)
  },
})
