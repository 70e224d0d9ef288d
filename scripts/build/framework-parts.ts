/**
 * The framework's components and calls are one module, so that a page with two words on it loads the map and the video
 * player, too. Built for a browser, each of its declarations is a module, and comes with the pages that use it.
 */
import type { Node, Program } from 'acorn'
import type { Plugin } from 'vite'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { transformWithEsbuild } from 'vite'
import { quicker } from './quick-start'

const FRAMEWORK = '@dcloudio/uni-h5'
const IMPORTS = /\bimport\s*\{([^}]*)\}\s*from\s*['"]@dcloudio\/uni-h5['"];?/g
const PART = '?part='
const framework = createRequire(__filename).resolve(`${FRAMEWORK}/dist/uni-h5.es.js`)

type Tree = Node & Record<string, any>

function walk(node: any, see: (node: Tree) => void) {
  if (Array.isArray(node))
    return node.forEach(child => walk(child, see))
  if (!node || typeof node !== 'object')
    return
  if (node.type)
    see(node)
  for (const key in node) {
    // What stands behind a dot or before a colon is no variable.
    const isName = (node.type === 'MemberExpression' && key === 'property') || (/^(?:Property|MethodDefinition)$/.test(node.type) && key === 'key')
    if (node.computed || !isName)
      walk(node[key], see)
  }
}

/** The variable that a statement changes: `list` in `list.first.name = 1` */
function changed({ type, expression, left, argument, object, callee }: Tree): string | undefined {
  const inner = expression ?? left ?? (type === 'UpdateExpression' ? argument : undefined) ?? object ?? callee
  return inner && (inner.type === 'Identifier' ? inner.name : changed(inner))
}

/** Names that a statement needs, local ones among them, and those that have to stand in the same module. */
function namesOf(statement: Tree) {
  const needs = new Set<string>()
  const binds = new Set<string>()
  const bind = (name?: string) => name && binds.add(name)
  if (statement.type === 'ExpressionStatement')
    bind(changed(statement))
  walk(statement, (node) => {
    if (node.type === 'Identifier')
      needs.add(node.name)
    // A module cannot assign what it imports.
    else if (node.type === 'UpdateExpression' || (node.type === 'AssignmentExpression' && node.left.type === 'Identifier'))
      bind(changed(node))
  })
  return { needs, binds }
}

/** Statements that need each other in a circle, each group with what it needs ahead of it (Tarjan's algorithm). */
function groupsOf(needs: Set<number>[]) {
  const groupOf: number[] = []
  const groups: number[][] = []
  const order: number[] = []
  const low: number[] = []
  const open: number[] = []
  let count = 0
  function visit(at: number) {
    order[at] = low[at] = count++
    open.push(at)
    for (const next of needs[at]) {
      if (order[next] === undefined)
        visit(next)
      if (groupOf[next] === undefined)
        low[at] = Math.min(low[at], low[next])
    }
    if (low[at] !== order[at])
      return
    const group = open.splice(open.indexOf(at)).sort((a, b) => a - b)
    group.forEach(member => groupOf[member] = groups.length)
    groups.push(group)
  }
  needs.forEach((_, at) => order[at] === undefined && visit(at))
  return { groups, groupOf }
}

/** One statement for each variable and each change */
function single(statement: Tree): Tree[] {
  const { type, kind, declarations = [], expression } = statement
  if (type === 'VariableDeclaration')
    return declarations.map((declaration: Tree) => ({ ...declaration, type, declarations: [declaration], before: `${kind} ` }))
  return expression?.type === 'SequenceExpression' ? expression.expressions.map((expression: Tree) => ({ ...expression, type, expression })) : [statement]
}

/** The modules that a module falls into, and where each name that it exported is imported from. */
export function partsOf(code: string, { body }: Program, nameOf: (part: number) => string) {
  const imports = new Map<string, string>()
  const owner = new Map<string, number>()
  const statements: Tree[] = []
  const exported: [string, string][] = []
  for (const statement of (body as Tree[]).flatMap(single)) {
    if (statement.type === 'ImportDeclaration') {
      for (const { imported, local } of statement.specifiers)
        imports.set(local.name, `import { ${imported.name} as ${local.name} } from ${statement.source.raw}`)
    }
    else if (statement.type === 'ExportNamedDeclaration') {
      statement.specifiers.forEach(({ local, exported: { name } }: Tree) => exported.push([local.name, name]))
    }
    else {
      for (const { id } of statement.declarations ?? (statement.id ? [statement] : []))
        owner.set(id.name, statements.length)
      statements.push(statement)
    }
  }

  const names = statements.map(namesOf)
  const owners = (found: Set<string>) => [...found].flatMap(name => owner.get(name) ?? [])
  const needs = names.map(({ needs }) => new Set(owners(needs)))
  names.forEach(({ binds }, at) => owners(binds).forEach(changed => needs[changed].add(at)))
  const { groups, groupOf } = groupsOf(needs)

  const from = (name: string) => `{ ${name} as ${name} } from '${nameOf(groupOf[owner.get(name)!])}'`
  const parts = groups.map((group, part) => {
    const used = new Set(group.flatMap(at => [...names[at].needs]))
    const own = [...owner].filter(([, at]) => groupOf[at] === part).map(([name]) => name)
    return [
      ...[...used].flatMap(name => imports.get(name) ?? (owner.has(name) && !own.includes(name) ? `import ${from(name)}` : [])),
      ...group.map(at => (statements[at].before ?? '') + code.slice(statements[at].start, statements[at].end)),
      `export { ${own} }`,
    ].join('\n')
  })
  return { parts, exported: new Map(exported.map(([local, name]) => [name, imports.get(local)?.slice('import '.length) ?? from(local)])) }
}

export function frameworkParts(): Plugin {
  let define: Record<string, string> = {}
  let parts: string[] = []
  let exported = new Map<string, string>()

  /** `{ local as name } from 'part'` under another name */
  const named = (from: string, name: string) => from.replace(/ as \S+ /, ` as ${name} `)
  const direct = (names: string) => names.split(',').map(name => name.trim()).filter(Boolean).map((name) => {
    const [imported, local = imported] = name.split(/\s+as\s+/)
    return `import ${named(exported.get(imported)!, local)};`
  }).join('')

  return {
    name: 'framework-parts',
    apply: 'build',
    // The framework adds imports of its own at the end.
    enforce: 'post',
    configResolved: config => void (define = Object.fromEntries(Object.entries(config.define ?? {}).map(([name, value]) => [name, typeof value === 'string' ? value : JSON.stringify(value)]))),
    async buildStart() {
      // What the app has switched off needs nothing.
      const { code } = await transformWithEsbuild(quicker(readFileSync(framework, 'utf8'), framework), framework, { define, minifySyntax: true, target: 'esnext' })
      const split = partsOf(code, this.parse(code) as Program, part => framework + PART + part)
      parts = split.parts
      exported = split.exported
    },
    load(id) {
      if (id.startsWith(framework + PART))
        return parts[Number(id.split(PART)[1])]
      if (id === framework)
        return [...exported].map(([name, from]) => `export ${named(from, name)}`).join('\n')
    },
    // Straight to the part: through the whole, everybody would know every other one.
    transform: code => code.includes(FRAMEWORK) ? { code: code.replace(IMPORTS, (_, names: string) => direct(names)), map: null } : undefined,
  }
}
