/**
 * Turns HTML from outside into nodes that hold nothing but listed tags, attributes and address schemes.
 * The tree is built anew from what is recognised, so nothing unexpected comes through.
 */
import { Parser } from 'htmlparser2'
import { decodeEntities } from './entities'

export interface HtmlNode {
  type: 'node' | 'text'
  name?: string
  attrs?: Record<string, string>
  children?: HtmlNode[]
  text?: string
}

const tags = new Set('a abbr article b blockquote br center code dd del div dl dt em h1 h2 h3 h4 h5 h6 hr i img ins li mark ol p pre q s section small span strong sub sup table tbody td tfoot th thead tr u ul'.split(' '))
/** Their text is not for reading. */
const silent = new Set('script style iframe object template noscript title'.split(' '))
/** Whatever lies deeper would be too much for those who draw the tree. */
const DEPTH = 100

const attributes: Record<string, string[]> = {
  a: ['href', 'data-set'],
  img: ['src', 'alt', 'width', 'height'],
  td: ['colspan', 'rowspan'],
  th: ['colspan', 'rowspan'],
}
const styles = /^(?:color|background-color|font-(?:size|weight|style)|text-(?:align|decoration|indent)|line-height|letter-spacing|(?:margin|padding)(?:-\w+)?|(?:max-)?width|vertical-align|border(?:-\w+)*)$/

/** Browsers skip blanks and control signs inside a scheme, so they are taken out before it is read. */
function address(value: string): string | undefined {
  // eslint-disable-next-line no-control-regex
  const url = decodeEntities(value).replace(/[\u0000-\u0020\u007F-\u009F]/g, '')
  const scheme = /^([^/?#]*?):/.exec(url)?.[1].toLowerCase()
  return !scheme || ['http', 'https', 'tel', 'mailto'].includes(scheme) || /^data:image\/(?:png|jpe?g|gif|webp);/i.test(url) ? url : undefined
}

/** Nothing that would load an address or run a script */
const isPlain = (value: string) => /^[\w\s#.,%()-]+$/.test(value) && !/url|expression/i.test(value)

function style(value: string): string {
  const rules = decodeEntities(value).split(';').map(rule => rule.split(':').map(part => part.trim()))
  return rules
    .filter(([name, wanted = '', ...more]) => styles.test(name.toLowerCase()) && isPlain(wanted) && !more.length)
    .map(rule => rule.join(':'))
    .join(';')
}

/** Of other attributes only words are left. */
const word = (value: string) => value.replace(/[^\w\s%.\u4E00-\u9FFF-]/g, '')
const kept: Record<string, (value: string) => string | undefined> = { 'href': address, 'src': address, 'data-set': decodeEntities }

function attrsOf(name: string, found: Record<string, string>): Record<string, string> {
  const attrs: Record<string, string> = {}
  for (const [attribute, value] of Object.entries(found)) {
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
  const root: HtmlNode[] = []
  /** The children of each element that is open; one that is not listed leaves its place to its content. */
  const path = [root]
  let hidden = 0
  const inside = () => path[path.length - 1]

  const parser = new Parser({
    onopentag(name, found) {
      hidden += Number(silent.has(name))
      const children: HtmlNode[] = []
      const shown = !hidden && tags.has(name) && path.length < DEPTH
      if (shown)
        inside().push({ type: 'node', name, attrs: attrsOf(name, found), children })
      path.push(shown ? children : inside())
    },
    onclosetag(name) {
      hidden -= Number(silent.has(name))
      path.pop()
    },
    // The parser hands words over in pieces.
    ontext(text) {
      const last = inside()[inside().length - 1]
      if (hidden)
        return
      if (last?.type === 'text')
        last.text += text
      else
        inside().push({ type: 'text', text })
    },
  }, { decodeEntities: false })
  parser.end(html)
  return root
}
