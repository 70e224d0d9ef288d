/**
 * What builds for a browser change in the framework. Ahead of the first page it prepares all others and their routes,
 * and lays out again and again what is half built; here this waits until somebody asks for it.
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
  // Reading the window's size lays out whatever has been built until then.
  ['uni-h5.es.js', 'function getWindowWidth$1() {', `let windowSize;
    function sizeOfWindow() {
      if (windowSize === undefined)
        window.addEventListener('resize', () => windowSize = null);
      return windowSize?.width ? windowSize : (windowSize = { width: measureWidth(), height: window.innerHeight });
    }
    function getWindowWidth$$1() {
      return sizeOfWindow().width;
    }
    function measureWidth() {`],
  ['uni-h5.es.js', 'function getWindowWidth() {', '$& return getWindowWidth$$1();'],
  ['uni-h5.es.js', 'let windowHeight = window.innerHeight;', 'let windowHeight = sizeOfWindow().height;'],
  // So does reading the size of an element. Without its picture an `<image>` has no proportions to keep.
  ['uni-h5.es.js', /state2\.origWidth = rootEl\.clientWidth \|\| 0;\s+state2\.origHeight = rootEl\.clientHeight \|\| 0;/, ''],
  ['uni-h5.es.js', 'rootEl.offsetParent !== rootEl.parentElement', 'getComputedStyle(rootEl.parentElement).position === "static"'],
  // An error collects where it happened, for which browsers read the whole script once more. So nothing is thrown for
  // what is not stored, nor for texts, which are stored as they are.
  ['uni-h5.es.js', 'return getStorageOrigin(key);', 'return localStorage.getItem(key) === null ? "" : getStorageOrigin(key);'],
  ['uni-h5.es.js', 'const object = JSON.parse(value);', 'if (value[0] !== "{") return value; $&'],
  // A list or a picture may go in the moment in which its page comes back to the front.
  ['uni-h5.es.js', /realScroll([XY])\.value && \(main\.value\.scroll(Left|Top) = state2/g, 'main.value && $&'],
  ['uni-h5.es.js', 'onActivated(reset);', 'onActivated(() => rootRef.value && reset());'],
  // Nothing here is moved by an `animation` attribute, for which each element would be watched.
  ['uni-h5.es.js', '(mixins || (options.mixins = [])).push(animation);', ''],
  // What a `<text>` does with its lines, for those that are plain elements.
  ['vue.runtime.esm.js', 'el.textContent = text;', `if (el.localName === 'span' && /[\\n\\\\]/.test(text))
      el.innerText = text.replace(/\\\\([\\\\n])/g, (_, letter) => letter === 'n' ? '\\n' : letter);
    else
      $&`],
  // In development elements that never change keep their place in the page. The framework may look at them again: once
  // its own `<scroll-view>` has drawn what stands in it anew, whatever lies deeper is compared whole.
  ['vue.runtime.esm.js', /if \(!!\(process\.env\.NODE_ENV !== "production"\)\) \{(?=\s+traverseStaticChildren)/g, 'if (true) {'],
  // What finds the phone's notch also watches it. That may begin later.
  ['uni-h5.es.js', /\bparentReady\(\)(?=[;,]\s*inited)/, 'setTimeout(parentReady)'],
  ['pages-json-js', /^ *const (\w+)Loader = \(\)=>(import\(.+?\))\.then\(.+\nconst \1 = defineAsyncComponent\(.+$/gm, 'const $1 = pageOf(() => $2)'],
  ['pages-json-js', /component:\{setup\(\)\{.+renderPage\((\w+),query\)\}\},\s+loader: \w+,/g, '...$1,'],
  ['pages-json-js', 'function renderPage(', `function pageOf(load) {
      const loader = () => load().then(page => setupPage(page.default))
      let component
      return { loader, component: { setup: () => () => renderPage(component ||= defineAsyncComponent(extend({ loader }, AsyncComponentOptions))) } }
    }
    $&`],
]

const left = new Set(changes)

/** A file's code with the changes that are meant for it */
export function quicker(code: string, id: string) {
  return changes.filter(([file]) => id.endsWith(file)).reduce((code, change) => {
    const next = code.replace(change[1], change[2])
    if (next !== code)
      left.delete(change)
    return next
  }, code)
}

export const quickStart: Plugin = {
  name: 'quick-start',
  apply: 'build',
  transform: (code, id) => ({ code: quicker(code, id), map: null }),
  buildEnd(error) {
    if (!error && left.size)
      this.error(`The framework does this in another way now: ${[...left].map(([file, from]) => `${file}: ${from}`)}`)
  },
}
