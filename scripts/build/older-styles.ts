/** Styles for web views that know no gaps in rows and columns, and no insets of the screen. */
import type { Plugin, Rule } from 'postcss'

/** Gaps came together with one of these two. */
const WITHOUT_GAPS = 'not ((inset: 0) or (appearance: none))'

type Said = Record<string, string>

/** Margins that stand for a gap: between the children, and in rows that wrap also behind the last. */
function margins({ 'gap': both = '', 'column-gap': across, 'row-gap': down, 'flex-direction': direction, 'flex-wrap': wrap }: Said) {
  const [first, second = first] = both.match(/(?:\([^)]*\)|[^\s(])+/g) ?? ['']
  const right = across ?? second
  const bottom = down ?? first
  if (wrap === 'wrap')
    return ['*', `${right && `margin-right: ${right};`} ${bottom && `margin-bottom: ${bottom};`}`]
  return ['* + *', direction === 'column' ? `margin-top: ${bottom}` : `margin-left: ${right}`]
}

export const olderStyles: Plugin = {
  postcssPlugin: 'older-styles',
  Once(root, { parse }) {
    /** What a file says of elements, by the last part of their selectors: variants name only what differs. */
    const known: Record<string, Said> = {}

    function replaceGap(rule: Rule) {
      const said: Said = {}
      rule.each(node => node.type === 'decl' && void (said[node.prop] = node.value))
      const keys = rule.selectors.map(selector => selector.split(/[\s>+~]+/).pop()!)
      keys.forEach(key => known[key] = { ...known[key], ...said })
      if (!said.gap && !said['column-gap'] && !said['row-gap'])
        return
      if (known[keys[0]].display === 'grid')
        return rule.walkDecls('gap', gap => void gap.cloneBefore({ prop: 'grid-gap' }))
      const [children, margin] = margins(known[keys[0]])
      const selector = rule.selectors.map(parent => `${parent} > :deep(${children})`).join(', ')
      // Ahead of the rule, so that what a child says of its own margins wins.
      rule.before(parse(`@supports ${WITHOUT_GAPS} { /* autoprefixer: off */ ${selector} { ${margin} } }`, { from: rule.source?.input.from }))
    }
    root.walkRules(replaceGap)

    root.walkDecls((declaration) => {
      if (declaration.value.includes('env('))
        declaration.cloneBefore({ value: declaration.value.replace(/env\([^()]*\)/g, '0px') })
    })
  },
}
