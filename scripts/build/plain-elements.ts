import type { NodeTransform } from '@vue/compiler-core'

/** What only the framework's components know */
const special = /^(?:ref|is|animation|hover.*|change:.*|selectable|user-?select|space|decode)$/i

/**
 * In a browser each `<view>` and each `<text>` is a component of its own, and hundreds of them make a page. Those that
 * only draw their element are built as that element.
 */
export const plainElements: NodeTransform = (node) => {
  // 1: an element, 2: text, 5: text from the script, 6: an attribute, 7: a directive
  if (node.type !== 1 || !/^(?:view|text)$/.test(node.tag) || process.env.NODE_ENV !== 'production')
    return
  const isSpecial = node.props.some(prop => prop.type === 6
    ? special.test(prop.name)
    : prop.name === 'bind' && (prop.arg?.type !== 4 || special.test(prop.arg.content)))
  if (isSpecial)
    return
  if (node.tag === 'view')
    Object.assign(node, { tag: 'uni-view', tagType: 0 })
  else if (node.children.every(({ type }) => type === 2 || type === 5))
    Object.assign(node, { tag: 'uni-text', tagType: 0, children: [{ ...node, tag: 'span', tagType: 0, props: [] }] })
}
