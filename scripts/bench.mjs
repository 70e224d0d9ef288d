// Compares the app with an empty page of the same framework and as many routes: bytes of code and time to the first
// content, on a processor slowed four times. All are built anew.
import { execFileSync } from 'node:child_process'
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { extname, join } from 'node:path'
import process from 'node:process'
import { gzipSync } from 'node:zlib'
import { launch, phone } from './lib/browser.mjs'
import { install, root } from './lib/install.mjs'

install()
const uni = join(root, 'node_modules/@dcloudio/vite-plugin-uni/bin/uni.js')
const app = join(root, 'dist/build/app-web')
const tree = join(root, 'dist/build/h5')
const treeBase = 'quro_new_h5'
const empty = join(root, 'dist/bench')

/**
 * A `target` passed in replaces the default platform arguments. Output is discarded, but a build
 * that fails still throws and ends the run.
 */
const build = (folder, out, target = ['-p', 'app-web']) => execFileSync(process.execPath, [uni, 'build', ...target, '--outDir', out], { cwd: folder, stdio: 'ignore' })

/** The framework alone, with the app's route table. */
function writeEmpty() {
  rmSync(empty, { recursive: true, force: true })
  const put = (path, content) => {
    mkdirSync(join(empty, path, '..'), { recursive: true })
    writeFileSync(join(empty, path), content)
  }
  const pages = readFileSync(join(root, 'src/pages.json'), 'utf8')
  let folder = ''
  const routes = []
  // A root sets the folder for the paths after it: root pagesMine, then path settings/index, gives
  // pagesMine/settings/index. The folder is never reset, so top-level pages have to stand before
  // the first root.
  for (const [, kind, name] of pages.matchAll(/"(root|path)": "([^"]+)"/g))
    kind === 'root' ? folder = `${name}/` : routes.push(folder + name)
  for (const file of ['package.json', 'index.html', 'src/manifest.json'])
    put(file, readFileSync(join(root, file)))
  put('vite.config.ts', 'import uni from \'@dcloudio/vite-plugin-uni\'\nexport default { plugins: [uni()] }\n')
  put('src/main.ts', `import * as Pinia from 'pinia'
import { createSSRApp } from 'vue'
import App from './App.vue'
export const createApp = () => ({ app: createSSRApp(App).use(Pinia.createPinia()), Pinia })
`)
  put('src/App.vue', '<script setup lang="ts">const empty = true</script>\n')
  put('src/pages.json', JSON.stringify({ pages: routes.map(path => ({ path, style: { navigationStyle: 'custom' } })) }))
  for (const route of routes)
    put(`src/${route}.vue`, '<template><view>Quro</view></template>\n')
  return routes
}

function serve(folder) {
  // Port 0 has the system pick a free one, so the three servers can run side by side; `open` asks
  // the server which it got.
  return new Promise((done) => {
    const server = createServer((request, response) => {
      const path = request.url.split('?')[0]
      const type = { '.js': 'text/javascript', '.css': 'text/css', '.ttf': 'font/ttf' }[extname(path)] ?? 'text/html'
      try {
        // A path without an extension is a route and gets index.html. For files the base is cut
        // off: /quro_new_h5/a.js is read as /a.js. The file is read before anything is sent, so
        // the catch can still answer 404.
        response.setHeader('content-type', type).end(readFileSync(join(folder, extname(path) ? path.replace(`/${treeBase}`, '') : 'index.html')))
      }
      catch {
        response.writeHead(404).end()
      }
    }).listen(0, 'localhost', () => done(server))
  })
}

/** Whoever reads the files that arrive holds the page up, so they are weighed on a visit of its own. */
async function open(browser, server, route, weigh) {
  const page = await phone(browser)
  let bytes = 0
  page.on('response', async (response) => {
    if (!weigh || !/\.(?:js|css)$/.test(response.url()))
      return
    // The server sends files uncompressed, so their gzip size is worked out here. A body that
    // cannot be read must not reject the handler.
    const { length } = gzipSync(await response.body().catch(() => ''))
    bytes += length
  })
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // Has to be registered before `goto`, as it runs ahead of the page's own scripts.
  await page.addInitScript(() => {
    // The page's own content, not the mark that stands there before it.
    window.drawn = new Promise((done) => {
      // Looks once a frame. After the content is found one more frame begins before the time is
      // read, in milliseconds since the navigation started.
      const look = () => document.querySelector('uni-page-body > *') ? requestAnimationFrame(() => done(performance.now())) : requestAnimationFrame(look)
      look()
    })
  })
  await page.goto(`http://localhost:${server.address().port}/${route}`)
  const time = await page.evaluate(() => window.drawn)
  // Leaves time for late files and their weighing before the context closes and `bytes` is
  // returned.
  await page.waitForTimeout(500)
  await page.context().close()
  return { bytes, time }
}

const routes = writeEmpty()
build(root, app)
build(root, tree, ['--base', `/${treeBase}/`])
build(empty, join(empty, 'out'))

const browser = await launch()
const servers = await Promise.all([join(empty, 'out'), tree, app].map(serve))
const inTree = 'pagesMine/settings/index'
/**
 * Order counts: each row takes the server at its own index, and the first row is what the others
 * are divided by.
 */
const rows = [
  { name: `empty page, ${routes.length} routes`, route: 'pages/index/index' },
  { name: inTree, route: `${treeBase}/${inTree}` },
  { name: 'pages/index/index', route: 'pages/index/index' },
].map((row, at) => ({ ...row, server: servers[at], runs: [] }))
// In turns, so that whatever else the machine does slows all of them.
for (let run = 0; run < 8; run++) {
  // One visit at a time, so that pages do not compete for the processor. `!run` is true for run 0
  // alone, which weighs the files.
  for (const { server, route, runs } of rows)
    runs.push(await open(browser, server, route, !run))
}
await browser.close()
servers.forEach(server => server.close())

console.log(`${'page'.padEnd(34)}${'code, gzip'.padStart(12)}${'first content'.padStart(15)}${'× empty page'.padStart(14)}`)
/**
 * Run 0 is left out because weighing holds it up. Seven times remain, and index 3 of them in order
 * is the median; another number of runs needs another index.
 */
const middle = ({ runs }) => runs.slice(1).map(({ time }) => time).sort((a, b) => a - b)[3]
for (const row of rows)
  console.log(row.name.padEnd(34) + `${(row.runs[0].bytes / 1024).toFixed(0)} kB`.padStart(12) + `${middle(row).toFixed(0)} ms`.padStart(15) + (middle(row) / middle(rows[0])).toFixed(2).padStart(14))
