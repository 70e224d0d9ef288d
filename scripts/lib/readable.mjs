// Whether the oldest web view that the manifest names can read what was built. It knows ECMAScript 2018.
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parse } from 'acorn'

/** Syntax of styles that came later, and that no build step has replaced */
const laterStyles = /(?<!-webkit-sticky;\s*)position:\s*sticky|[;{](?:inset|aspect-ratio)[\w-]*:|[\s:(,](?:min|max|clamp)\(|\d[dls]v[hw]\b|:(?:is|where|has|focus-visible)\b|[\w)\]]\s*&/

function fault(file, text) {
  if (file.endsWith('.css'))
    return laterStyles.exec(text)?.[0]
  try {
    // Modules are loaded by what the parser counts among later versions.
    parse(text.replace(/\bimport(?=[(.])/g, '_'), { ecmaVersion: 2018, sourceType: /^(?:import|export)\b|[;}](?:import|export)[{"*\s]/m.test(text) ? 'module' : 'script' })
    // iPhones learned this in 2023.
    return /\(\?<[=!]/.exec(text)?.[0]
  }
  catch ({ message, pos }) {
    return `${message}: ${text.slice(pos - 40, pos + 40)}`
  }
}

/** Scripts and styles below a folder that are too new, each with the place */
export function unreadable(folder) {
  return readdirSync(folder, { recursive: true })
    .filter(file => /\.(?:js|css)$/.test(file))
    .map(file => [join(folder, file), fault(file, readFileSync(join(folder, file), 'utf8'))])
    .filter(([, place]) => place)
    .map(([file, place]) => `${file}: ${place}`)
}
