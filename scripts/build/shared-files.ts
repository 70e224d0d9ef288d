import type { GetManualChunk } from 'rollup'

type Info = Parameters<GetManualChunk>[1]['getModuleInfo']

/** Modules with everything that they load at once */
function reached(from: string[], info: Info) {
  const found = new Set(from)
  // The set grows while it is gone through.
  for (const id of found)
    info(id)?.importedIds.forEach(next => found.add(next))
  return found
}

/**
 * A page with forty small files spends more time on asking for them than on running them. So what the start needs comes
 * together, with the `first` page where it is always the same one, and so does what one page in eight needs.
 */
export function sharedFiles(first?: string): GetManualChunk {
  let files: [name: string, Set<string>][] | undefined

  function sort(info: Info, ids: string[]): typeof files {
    const of = (part: string) => reached(ids.filter(id => id.includes(part)), info)
    const pages = info(ids.find(id => id.endsWith('pages-json-js'))!)!.dynamicallyImportedIds
    const users = new Map<string, number>()
    for (const page of pages)
      reached([page], info).forEach(id => users.set(id, (users.get(id) ?? 0) + 1))
    const shared = new Set([...users].filter(([, count]) => count * 8 >= pages.length).map(([id]) => id))
    const start = reached(ids.filter(id => info(id)!.isEntry), info)
    const begin = new Set([...start, ...first ? of(first) : shared])
    const always = (part: string) => new Set([...of(part)].filter(id => begin.has(id)))
    // The start in three files, each on those before it: browsers read them side by side.
    return [['vue', always('/vue-router/')], ['framework', always('/@dcloudio/uni-h5/')], ['kit', begin], ['shared', shared]]
  }

  return (id, { getModuleInfo, getModuleIds }) => {
    files ??= sort(getModuleInfo, [...getModuleIds()])
    return files!.find(([, ids]) => ids.has(id))?.[0]
  }
}
