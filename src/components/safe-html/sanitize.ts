/**
 * Turns HTML from outside into nodes that hold nothing but listed tags, attributes and address schemes.
 * The tree is built anew from what is recognised, so nothing unexpected comes through.
 */
export interface HtmlNode {
  type: 'node' | 'text'
  name?: string
  attrs?: Record<string, string>
  children?: HtmlNode[]
  text?: string
}

const tags = new Set('a abbr article b blockquote br center code dd del div dl dt em h1 h2 h3 h4 h5 h6 hr i img ins li mark ol p pre q s section small span strong sub sup table tbody td tfoot th thead tr u ul'.split(' '))
const single = new Set(['br', 'hr', 'img'])
/** Their text is not for reading. */
const silent = /<(script|style|iframe|object|template|noscript|title)\b[\s\S]*?(?:<\/\1\s*>|$)/gi

const attributes: Record<string, string[]> = {
  a: ['href', 'data-set'],
  img: ['src', 'alt', 'width', 'height'],
  td: ['colspan', 'rowspan'],
  th: ['colspan', 'rowspan'],
}
const styles = /^(?:color|background-color|font-(?:size|weight|style)|text-(?:align|decoration|indent)|line-height|letter-spacing|(?:margin|padding)(?:-\w+)?|(?:max-)?width|vertical-align|border(?:-\w+)*)$/

const entities: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: '\'', colon: ':', tab: '\t', newline: '\n', sol: '/' }

function decode(text: string) {
  return text.replace(/&(?:#x([\da-f]+)|#(\d+)|([a-z]+));?/gi, (whole, hex, number, name) => {
    const code = hex ? Number.parseInt(hex, 16) : Number(number)
    return name ? entities[name.toLowerCase()] ?? whole : code <= 0x10FFFF ? String.fromCodePoint(code) : ''
  })
}

/** Browsers skip blanks and control signs inside a scheme, so they are taken out before it is read. */
function address(value: string): string | undefined {
  // eslint-disable-next-line no-control-regex
  const url = decode(value).replace(/[\u0000-\u0020\u007F-\u009F]/g, '')
  const scheme = /^([^/?#]*?):/.exec(url)?.[1].toLowerCase()
  return !scheme || ['http', 'https', 'tel', 'mailto'].includes(scheme) || /^data:image\/(?:png|jpe?g|gif|webp);/i.test(url) ? url : undefined
}

function style(value: string): string {
  return decode(value).split(';').map(rule => rule.split(':').map(part => part.trim())).filter(([name, wanted, ...more]) => styles.test(name.toLowerCase()) && wanted && !more.length && /^[\w\s#.,%()-]+$/.test(wanted) && !/url|expression/i.test(wanted)).map(([name, wanted]) => `${name}:${wanted}`).join(';')
}

/** Of other attributes only words are left. */
const word = (value: string) => value.replace(/[^\w\s%.\u4E00-\u9FFF-]/g, '')
const kept: Record<string, (value: string) => string | undefined> = { 'href': address, 'src': address, 'data-set': decode }

function attrsOf(name: string, text: string): Record<string, string> {
  const attrs: Record<string, string> = {}
  for (const [, key, double, simple, bare] of text.matchAll(/([^\s"'<>/=]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'=<>`]+)))?/g)) {
    const attribute = key.toLowerCase()
    const value = double ?? simple ?? bare ?? ''
    if (attribute === 'style')
      attrs.style = style(value)
    else if (attributes[name]?.includes(attribute))
      attrs[attribute] = (kept[attribute] ?? word)(value) ?? ''
  }
  if (name === 'a')
    attrs.style = `color:#487f70;text-decoration:none;${attrs.style ?? ''}`
  if (name === 'img')
    attrs.style = `max-width:100%;height:auto;vertical-align:middle;${attrs.style ?? ''}`
  return attrs
}

export function sanitize(html: string): HtmlNode[] {
  const root: HtmlNode = { type: 'node', children: [] }
  const path = [root]
  const inside = () => path[path.length - 1].children!
  const words = (text: string) => text && inside().push({ type: 'text', text })

  const source = html.replace(/<!--[\s\S]*?(?:-->|$)/g, '').replace(silent, '')
  let read = 0
  for (const found of source.matchAll(/<(\/?)([a-z][a-z\d]*)(?![a-z\d])((?:"[^"]*"|'[^']*'|[^'">])*)>/gi)) {
    words(source.slice(read, found.index))
    read = found.index! + found[0].length
    const name = found[2].toLowerCase()
    if (!tags.has(name))
      continue
    if (found[1]) {
      const open = path.map(node => node.name).lastIndexOf(name)
      if (open > 0)
        path.length = open
      continue
    }
    const node: HtmlNode = { type: 'node', name, attrs: attrsOf(name, found[3]), children: [] }
    inside().push(node)
    if (!single.has(name))
      path.push(node)
  }
  words(source.slice(read))
  return root.children!
}
