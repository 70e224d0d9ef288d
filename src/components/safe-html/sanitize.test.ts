/*
 * Feeds the sanitizer hostile, ordinary and endlessly repeated HTML. It looks at the tree that
 * comes back, either node by node or as JSON text.
 */
import { expect, it } from 'vitest'
import { sanitize } from './sanitize'

/** Names, attributes and words of everything that is left. */
const left = (html: string) => JSON.stringify(sanitize(html))

it.each([
  '<img src=x onerror="alert(1)">',
  '<a href="javascript:alert(1)">x</a>',
  '<a href="&#106;ava&Tab;script&colon;alert(1)">x</a>',
  '<a href=" jav\tascript:alert(1)">x</a>',
  '<p onclick=alert(1)>x</p>',
  '<svg><script>alert(1)</script></svg>',
  '<script>alert(1)',
  '<scr<script>ipt>alert(1)</scr</script>ipt>',
  '<p style="background:url(javascript:alert(1))">x</p>',
  '<img src="data:text/html,<script>alert(1)</script>">',
  '<iframe srcdoc="alert(1)"></iframe>',
  '<a title=">" onmouseover="alert(1)" href="x">',
])('%s runs nothing', (html) => {
  const tree = sanitize(html)
  // Gathers the attributes of every depth into one flat list of pairs, since a listed tag may sit
  // inside one that was dropped.
  const attributes = (nodes: typeof tree): [string, string][] => nodes.flatMap(node => [...Object.entries(node.attrs ?? {}), ...attributes(node.children ?? [])])
  // Only attributes are searched for these words: as text they may stay, for text is merely drawn.
  expect(attributes(tree).filter(([name, value]) => name.startsWith('on') || /script|alert/i.test(value))).toEqual([])
  expect(left(html)).not.toMatch(/"name":"(?:script|iframe|svg)"/)
})

it('keeps words, pictures, links and looks', () => {
  // position is no listed style and goes. Entities in text stay as written, and the pieces around
  // them are joined into one text node.
  expect(sanitize('<p style="color:red;position:fixed">川<b>西</b>&nbsp;&lt;环线<br></p>尾')).toEqual([
    { type: 'node', name: 'p', attrs: { style: 'color:red' }, children: [
      { type: 'text', text: '川' },
      { type: 'node', name: 'b', attrs: {}, children: [{ type: 'text', text: '西' }] },
      { type: 'text', text: '&nbsp;&lt;环线' },
      { type: 'node', name: 'br', attrs: {}, children: [] },
    ] },
    { type: 'text', text: '尾' },
  ])
  // The backslashes come from JSON; the address itself holds plain quotes.
  expect(left('<a href="/pages/mall/index?a=&quot;1&quot;">x</a>')).toContain('a=\\"1\\"')
  expect(left('<a href="/pages/mall/index?a=1&amp;b=2">x</a><img src="https://x.cn/a.png">')).toMatch(/"href":"\/pages\/mall\/index\?a=1&b=2".*"src":"https:\/\/x.cn\/a.png"/)
})

it.each(['<a ', '<b>', '<!--', '<p a="'])('20,000 times %s is read at once, into a tree that can be drawn', (piece) => {
  // The path starts with the root, so of 20,000 nested b elements 99 become nodes, and the text
  // stays short.
  expect(left(piece.repeat(20_000)).length).toBeLessThan(10_000)
})
