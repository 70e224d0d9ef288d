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
 * A page with forty small files spends more time on asking for them than on running them. What the start or one page
 * in `oneIn` needs becomes one file, and what a tab shares with other pages a second one.
 */
export function sharedFiles(oneIn: number, tabs: string[]): GetManualChunk {
  const files = new Map<string, string>()

  function divide(info: Info, ids: string[]) {
    const pages = info(ids.find(id => id.endsWith('pages-json-js'))!)!.dynamicallyImportedIds.map(page => ({ page, needs: reached(page, info) }))
    const users = new Map<string, string[]>()
    for (const { page, needs } of pages)
      needs.forEach(id => users.set(id, [...users.get(id) ?? [], page]))
    for (const [id, by] of users) {
      const tab = tabs.find(tab => by.some(page => page.endsWith(`${tab}.vue`)))
      if (by.length * oneIn >= pages.length)
        files.set(id, 'kit')
      else if (tab && by.length > 1)
        files.set(id, `with${tab.replace(/\W/g, '-')}`)
    }
    reached(ids.find(id => info(id)?.isEntry)!, info).forEach(id => files.set(id, 'kit'))
  }

  return (id, { getModuleInfo, getModuleIds }) => {
    if (!files.size)
      divide(getModuleInfo, [...getModuleIds()])
    return files.get(id)
  }
}
