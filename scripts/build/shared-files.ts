import type { GetManualChunk } from 'rollup'

type Info = Parameters<GetManualChunk>[1]['getModuleInfo']

/** A module with everything that it loads at once */
function reached(from: string, info: Info) {
  const found = new Set([from])
  // The set grows while it is gone through.
  for (const id of found)
    info(id)?.importedIds.forEach(next => found.add(next))
  return found
}

/**
 * A page with forty small files spends more time on asking for them than on running them: what the start or one page
 * in `oneIn` needs becomes one file.
 */
export function sharedFiles(oneIn: number): GetManualChunk {
  let kit: Set<string> | undefined

  function shared(info: Info, ids: string[]) {
    const pages = info(ids.find(id => id.endsWith('pages-json-js'))!)!.dynamicallyImportedIds
    const users = new Map<string, number>()
    for (const page of pages)
      reached(page, info).forEach(id => users.set(id, (users.get(id) ?? 0) + 1))
    const start = reached(ids.find(id => info(id)?.isEntry)!, info)
    return new Set([...start, ...[...users].filter(([, count]) => count * oneIn >= pages.length).map(([id]) => id)])
  }

  return (id, { getModuleInfo, getModuleIds }) => {
    kit ??= shared(getModuleInfo, [...getModuleIds()])
    return kit.has(id) ? 'kit' : undefined
  }
}
