import type { Plugin } from 'vite'

/**
 * The router prepares a pattern for each route before it looks at the address, and with hundreds of routes the first
 * page waits for that. Here it prepares the route that is wanted; an address that it does not know has it prepare all.
 */
const changes = [
  ['routes.forEach(route => addRoute(route));', `
    const known = new Map(routes.flatMap(route => [[route.path, route], [route.alias, route]]));
    const ready = new Set();
    function prepare(path) {
      for (const route of known.has(path) ? [known.get(path)] : routes) {
        if (!ready.has(route)) {
          ready.add(route);
          addRoute(route);
        }
      }
    }`],
  ['path = location.path;', 'path = location.path; prepare(path);'],
]

export const routesWhenWanted: Plugin = {
  name: 'routes-when-wanted',
  apply: 'build',
  transform(code, id) {
    if (!id.endsWith('vue-router.mjs'))
      return
    if (changes.some(([text]) => code.split(text).length !== 2))
      this.error('The router prepares its routes in another way.')
    return { code: changes.reduce((code, [text, instead]) => code.replace(text, () => instead), code), map: null }
  },
}
