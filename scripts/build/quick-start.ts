/**
 * Ahead of the first page the framework prepares all others and their routes, and lays out each list to scroll it to
 * its start. Here this waits until somebody asks for it.
 */
import type { Plugin } from 'vite'

const changes: [file: string, from: string | RegExp, to: string][] = [
  // No address has variable parts, so the first route that fits is the right one.
  ['vue-router.mjs', 'routes.forEach(route => addRoute(route));', ''],
  ['vue-router.mjs', 'path = location.path;', `$&
    if (!matchers.some(({ re }) => re.test(path))) {
      const named = routes.filter(route => route.path === path || route.alias === path);
      const wanted = named.length ? named : routes;
      routes = routes.filter(route => !wanted.includes(route));
      wanted.forEach(route => addRoute(route));
    }`],
  ['uni-h5.es.js', '_scrollTopChanged(scrollTopNumber.value)', '(scrollTopNumber.value && $&)'],
  ['uni-h5.es.js', '_scrollLeftChanged(scrollLeftNumber.value)', '(scrollLeftNumber.value && $&)'],
  ['pages-json-js', /^const (\w+)Loader = \(\)=>(import\(.+?\))\.then\(.+\nconst \1 = defineAsyncComponent\(.+$/gm, 'const $1 = pageOf(() => $2)'],
  ['pages-json-js', /component:\{setup\(\)\{.+renderPage\((\w+),query\)\}\},\s+loader: \w+,/g, '...$1,'],
  ['pages-json-js', 'function renderPage(', `function pageOf(load) {
      const loader = () => load().then(page => setupPage(page.default))
      let component
      return { loader, component: { setup: () => () => renderPage(component ||= defineAsyncComponent(extend({ loader }, AsyncComponentOptions))) } }
    }
    $&`],
]

export function quickStart(): Plugin {
  const left = new Set(changes)
  return {
    name: 'quick-start',
    apply: 'build',
    transform(code, id) {
      const changed = changes.filter(([file]) => id.includes(file)).reduce((code, change) => {
        const next = code.replace(change[1], change[2])
        if (next !== code)
          left.delete(change)
        return next
      }, code)
      return changed === code ? undefined : { code: changed, map: null }
    },
    buildEnd(error) {
      if (!error && left.size)
        this.error(`The framework does this in another way now: ${[...left].map(([file, from]) => `${file}: ${from}`)}`)
    },
  }
}
