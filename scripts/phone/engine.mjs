/** The engine that runs the app's script: ECMAScript of an older phone, timers, a console and the native modules. */
import { createRequire } from 'node:module'
import { fileURLToPath } from 'node:url'
import vm from 'node:vm'
import { buildSync } from 'esbuild'

/** What the engines of the oldest phones lack. The app brings what it needs of it. */
export const tooNew = [
  ...['fromAsync', 'prototype.at', 'prototype.findLast', 'prototype.findLastIndex', 'prototype.toReversed', 'prototype.toSorted', 'prototype.toSpliced', 'prototype.with'].map(name => `Array.${name}`),
  ...['groupBy', 'hasOwn'].map(name => `Object.${name}`),
  ...['any', 'try', 'withResolvers'].map(name => `Promise.${name}`),
  ...['at', 'replaceAll'].map(name => `String.prototype.${name}`),
]

/** The framework's runtime is part of the container. */
function runtime() {
  const vue = createRequire(import.meta.url).resolve('@dcloudio/uni-app-vue/dist/vue.runtime.esm.prod.js')
  const { outputFiles: [{ text }] } = buildSync({
    entryPoints: [fileURLToPath(new URL('runtime.js', import.meta.url))],
    alias: { vue },
    define: { 'process.env.NODE_ENV': '"production"', 'process.env.UNI_APP_X': 'false', '__VUE__': 'Vue' },
    bundle: true,
    write: false,
    logLevel: 'error',
  })
  return text
}

const words = value => value?.stack ?? (typeof value === 'object' ? JSON.stringify(value) : String(value))

export function startEngine({ script, native: { plus, weex }, faults }) {
  let running = true
  const timer = start => (run, ms, ...rest) => +start(() => running && run(...rest), ms)
  const log = level => (...all) => level === 'error' && faults.push(all.map(words).join(' '))
  const context = vm.createContext({
    plus,
    weex,
    exports: { platform: weex.config.env.platform },
    console: Object.fromEntries(['log', 'info', 'debug', 'warn', 'error'].map(level => [level, log(level)])),
    setTimeout: timer(setTimeout),
    setInterval: timer(setInterval),
    clearTimeout: id => clearTimeout(id),
    clearInterval: id => clearInterval(id),
  })
  const run = (code, filename) => vm.runInContext(code, context, { filename })
  const global = run('globalThis.global = globalThis')
  // The runtime knows its global object by this name; the app's scripts don't.
  const runApp = name => run(`(function (global) {${script(name)}\n})()`, name)
  run(tooNew.map(name => `delete ${name}`).join(';'))

  /** What the app has asked for in vain: parts of a browser. Asking is no fault while libraries find out where they are. */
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
  runApp('app-service.js')
  for (const { path, meta } of global.__uniRoutes.filter(({ meta }) => meta.isNVue)) {
    meta.isNVue = false
    runApp(`${path.slice(1)}.js`)
  }
  missed.length = 0
  return { global, missed, stop: () => running = false }
}
