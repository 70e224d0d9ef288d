/** The engine that runs the app's script: ECMAScript of an older phone, timers, a console and the native modules. */
import { createRequire } from 'node:module'
import { fileURLToPath } from 'node:url'
import vm from 'node:vm'
import { buildSync } from 'esbuild'

/** What engines of the oldest phones lack, as a script that takes it away. The app brings what it needs of it. */
export const later = [
  ...['at', 'findLast', 'findLastIndex', 'flat', 'flatMap', 'toReversed', 'toSorted', 'toSpliced', 'with'].map(name => `Array.prototype.${name}`),
  ...['fromEntries', 'groupBy', 'hasOwn'].map(name => `Object.${name}`),
  ...['allSettled', 'any', 'try', 'withResolvers'].map(name => `Promise.${name}`),
  ...['at', 'matchAll', 'replaceAll', 'trimEnd', 'trimStart'].map(name => `String.prototype.${name}`),
].map(name => `delete ${name}`).join(';')

/** The framework's runtime is part of the container. */
function runtime() {
  const { outputFiles: [{ text }] } = buildSync({
    entryPoints: [fileURLToPath(new URL('runtime.js', import.meta.url))],
    alias: { vue: createRequire(import.meta.url).resolve('@dcloudio/uni-app-vue/dist/vue.runtime.esm.prod.js') },
    define: { 'process.env.NODE_ENV': '"production"', 'process.env.UNI_APP_X': 'false', '__VUE__': 'Vue' },
    bundle: true,
    write: false,
    logLevel: 'error',
  })
  return text
}

const words = value => value?.stack ?? (typeof value === 'object' ? JSON.stringify(value) : String(value))

/** Runs the app. `script` reads a file of it; one that `sleeps` stands still in the background. */
export function startEngine({ script, native: { plus, weex }, events, faults, sleeps }) {
  let running = true
  /** What has become due meanwhile */
  let due
  const wake = (run, ...rest) => running && (due ? due.push(() => wake(run, ...rest)) : run(...rest))
  const timer = start => (run, ms, ...rest) => +start(wake, ms, run, ...rest)
  if (sleeps) {
    events.addEventListener('pause', () => due ??= [])
    events.addEventListener('resume', () => {
      const waiting = due ?? []
      due = undefined
      waiting.forEach(run => run())
    })
  }
  const silent = () => {}
  // The chat's SDK finds no server here, and says so.
  const error = (...all) => String(all[0]).startsWith('Chat ') || faults.push(all.map(words).join(' '))
  const context = vm.createContext({
    plus,
    weex,
    exports: { platform: weex.config.env.platform },
    console: { log: silent, info: silent, debug: silent, warn: silent, error },
    setTimeout: timer(setTimeout),
    setInterval: timer(setInterval),
    clearTimeout: id => clearTimeout(id),
    clearInterval: id => clearInterval(id),
  })
  const run = (code, filename) => vm.runInContext(code, context, { filename })
  const global = run('globalThis.global = globalThis')
  // The runtime knows its global object by this name; the app's scripts don't.
  const runApp = name => run(`(function (global) {${script(name)}\n})()`, name)

  /** Parts of a browser that were asked for. That is no fault while libraries find out where they are. */
  const missed = []
  let instance
  global.service = { register: (_, { create }) => ({ instance } = create(0, { weex }, 0)) }
  run(script('app-config-service.js'), 'app-config-service.js')
  for (const [name, value] of Object.entries(instance)) {
    if (value !== undefined)
      global[name] = value
    else if (name !== 'global')
      Object.defineProperty(global, name, { configurable: true, get: () => void missed.push(name) })
  }

  run(runtime(), 'runtime.js')
  run(later)
  runApp('app-service.js')
  for (const { path, meta } of global.__uniRoutes.filter(({ meta }) => meta.isNVue)) {
    meta.isNVue = false
    runApp(`${path.slice(1)}.js`)
  }
  return { global, missed, stop: () => running = false }
}
