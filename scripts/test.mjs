// All checks, as CI runs them: lint, types, rules, the four builds, and the app in a browser.
// Names of browser tests as arguments run only those, on fresh builds: npm test -- start
import { spawn } from 'node:child_process'
import { existsSync, readdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import process from 'node:process'
import { chromium } from './lib/chromium.mjs'
import { install, root } from './lib/install.mjs'

install()
chromium()
// Reads with an installed package, so a fresh clone has it only from here on.
const { unreadable } = await import('./lib/readable.mjs')
const only = process.argv.slice(2)

/** Runs a package's command and tells how it ended, with its words. */
function run(name, command, refuses = () => false) {
  const began = Date.now()
  const [file, ...rest] = command
  return new Promise((done) => {
    const child = spawn(process.execPath, [join('node_modules', file), ...rest], { cwd: root, env: { ...process.env, NO_COLOR: '1' } })
    let words = ''
    child.stdout.on('data', text => words += text)
    child.stderr.on('data', text => words += text)
    child.on('exit', (code) => {
      const failed = code !== 0 || refuses(words)
      console.log(`${failed ? 'FAILED' : 'ok    '} ${name} (${((Date.now() - began) / 1000).toFixed(0)} s)`)
      if (failed)
        console.log(words)
      else if (name.endsWith('tests'))
        console.log(words.split('\n').filter(line => /^ *(?:Test Files|Tests) /.test(line)).join('\n'))
      done(!failed)
    })
  })
}

const uni = '@dcloudio/vite-plugin-uni/bin/uni.js'
// A missing page or a style that phones cannot read is printed, and the build still ends with 0.
const broken = words => /not found|\bERROR\b|Could not resolve/.test(words)
const builds = [
  ['build of the app in a browser', [uni, 'build', '-p', 'app-web', '--outDir', 'dist/build/app-web']],
  ['build of the page tree', [uni, 'build', '--base', '/quro_new_h5/']],
  ['build of the phone app', [uni, 'build', '-p', 'app']],
  ['build of the mini program', [uni, 'build', '-p', 'mp-weixin']],
]
const checks = [
  ['lint', ['eslint/bin/eslint.js', '.', '--cache', '--cache-location', 'node_modules/.cache/eslint/']],
  ['types of the app', ['vue-tsc/bin/vue-tsc.js', '--noEmit']],
  ['types of back end and tests', ['typescript/bin/tsc', '-p', 'backend']],
  ['rule tests', ['vitest/vitest.mjs', 'run']],
]
const browserTests = ['browser tests', ['vitest/vitest.mjs', 'run', '--config', 'e2e/vitest.config.mts', ...only]]

rmSync(join(root, 'dist/build'), { recursive: true, force: true })
// These play the phone app.
const onPhones = ['double-taps', 'phone.test', 'phone-native', 'phone-wechat']
const needed = only.some(name => onPhones.some(file => file.includes(name) || name.includes(file))) ? 3 : 2
// Neither builds nor checks keep all cores busy for as long as they take.
const [built, checked] = await Promise.all([
  Promise.all((only.length ? builds.slice(0, needed) : builds).map(build => run(...build, broken))),
  Promise.all((only.length ? [] : checks).map(check => run(...check))),
])
// The phone app's build ends well without them, too.
const missing = only.length ? [] : readdirSync(join(root, 'src'), { recursive: true }).filter(file => file.endsWith('.nvue') && !existsSync(join(root, 'dist/build/app', file.replace('.nvue', '.js'))))
if (missing.length)
  console.log(`FAILED natively rendered pages that the phone app lacks: ${missing.join(', ')}`)
const unread = ['app', 'h5'].flatMap(target => existsSync(join(root, 'dist/build', target)) ? unreadable(join(root, 'dist/build', target)) : [])
if (unread.length)
  console.log(`FAILED built files that the oldest web view cannot read:\n${unread.join('\n')}`)
const browsed = built.every(Boolean) && await run(...browserTests)

process.exitCode = [...built, ...checked, !missing.length, !unread.length, browsed].every(Boolean) ? 0 : 1
