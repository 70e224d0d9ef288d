// Saves a picture of routes as a phone shows them: npm run look -- ROUTE … [--user 3 | --visitor] [--full] [--to FOLDER] [--width 320]
// Pages of the page tree open in the app's web view with --host; each --tap TEXT is tapped before the picture is taken.
// With --phone they open in the phone app's own build, or in its web view; --os android takes another phone.
import { execFileSync, spawn } from 'node:child_process'
import { mkdirSync, readdirSync, statSync } from 'node:fs'
import { join, resolve } from 'node:path'
import process from 'node:process'
import { parseArgs } from 'node:util'
import { tsImport } from 'tsx/esm/api'
import { launch, phone, sessionOf } from './lib/browser.mjs'
import { root } from './lib/install.mjs'
import { startPhone } from './phone/index.mjs'

const { isOwn, isTab } = await tsImport('../src/platform/routes.ts', import.meta.url)
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    visitor: { type: 'boolean' },
    user: { type: 'string', default: '0' },
    full: { type: 'boolean' },
    host: { type: 'boolean' },
    tap: { type: 'string', multiple: true, default: [] },
    phone: { type: 'boolean' },
    os: { type: 'string', default: 'ios' },
    to: { type: 'string', default: 'dist/look' },
    width: { type: 'string', default: '375' },
    height: { type: 'string', default: '812' },
    wait: { type: 'string', default: '1500' },
  },
})
const port = Number(process.env.PORT ?? 5173)
const app = `http://localhost:${port}`
const api = `http://localhost:${port + 2}`
const size = { width: Number(values.width), height: Number(values.height) }
const pause = ms => new Promise(done => setTimeout(done, ms))

const browser = await launch()
let server
if (!await fetch(app).then(() => true, () => false)) {
  server = spawn(process.execPath, [join(root, 'scripts/start.mjs')], { stdio: ['ignore', 'pipe', 'inherit'] })
  await new Promise(done => server.stdout.on('data', text => String(text).includes('runs at') && done()))
}

const hosted = route => `/pages/webview/index?url=${encodeURIComponent(`http://localhost:${port + 1}/quro_new_h5${route}`)}`

/** Taps the last place that shows this text, in one of these pages or in a web view of them. */
async function tap(pages, text) {
  for (let tries = 0; tries < 50; tries++) {
    for (const frame of pages().flatMap(page => page.frames()).reverse()) {
      const place = frame.getByText(text).filter({ visible: true }).last()
      if (await place.count().catch(() => 0))
        return place.tap()
    }
    await pause(100)
  }
  throw new Error(`Nothing shows "${text}".`)
}

async function inBrowser(route, storage, file) {
  const page = await phone(browser, { storage, ...size })
  page.on('pageerror', error => console.error(`${route}: ${error.message}`))
  page.on('console', message => ['error', 'warning'].includes(message.type()) && console.error(`${route}: ${message.text()}`))
  await page.goto(app + (values.host && !isOwn(route) ? hosted(route) : route))
  await page.waitForLoadState('networkidle').catch(() => {})
  await page.waitForTimeout(Number(values.wait))
  for (const text of values.tap) {
    await tap(() => [page], text)
    await page.waitForTimeout(Number(values.wait))
  }
  if (values.full) {
    // The list scrolls inside the page: a window as high as its content shows it whole.
    const height = await page.evaluate(() => Math.max(...[...document.querySelectorAll('.uni-scroll-view, uni-page-body')].map(area => area.scrollHeight)))
    await page.setViewportSize({ width: size.width, height: Math.min(6000, Math.max(size.height, height + 160)) })
    await page.waitForTimeout(500)
  }
  await page.screenshot({ path: file })
  await page.context().close()
}

async function onPhone(route, storage, file) {
  const device = await startPhone(browser, { os: values.os, port, storage, ...size })
  try {
    await device.until('/pages/startup/startup')
    await device.settled()
    await device.jump('switchTab', '/pages/index/index')
    await device.settled()
    if (isTab(route)) {
      await device.jump('switchTab', route)
    }
    else if (isOwn(route)) {
      await device.jump('navigateTo', route)
    }
    else {
      await device.jump('navigateTo', hosted(route))
      while (!device.view().children().length)
        await pause(50)
    }
    await device.settled()
    await pause(Number(values.wait))
    for (const text of values.tap) {
      await tap(device.shown, text)
      await device.settled()
      await pause(Number(values.wait))
    }
    if (values.full)
      await device.unroll()
    await device.picture(file)
    device.faults.forEach(fault => console.error(`${route}: ${fault}`))
  }
  finally {
    await device.stop()
  }
}

/** The phone's build, where something has changed since the last one */
function build() {
  const changed = file => statSync(join(root, file), { throwIfNoEntry: false })?.mtimeMs ?? 0
  const newest = Math.max(...['src', ...readdirSync(join(root, 'src'), { recursive: true }).map(file => join('src', file))].map(changed))
  if (newest > changed('dist/build/app/app-service.js'))
    execFileSync('npm', ['run', 'build:app'], { cwd: root, stdio: 'ignore', shell: process.platform === 'win32' })
}

const folder = resolve(root, values.to)
mkdirSync(folder, { recursive: true })
if (values.phone)
  build()
try {
  for (const name of positionals) {
    const route = `/${name.replace(/^\//, '')}`
    // Where the user has said no already, the question for the place lies over nothing.
    const storage = { isFirst: 'no', ...(values.visitor ? {} : await sessionOf(api, Number(values.user))) }
    const file = join(folder, `${[route.slice(1), ...values.tap].join('-').replace(/[^\w\u4E00-\u9FA5-]+/g, '_')}${values.phone ? `-${values.os}` : ''}.png`)
    await (values.phone ? onPhone : inBrowser)(route, storage, file)
    console.log(file)
  }
}
finally {
  await browser.close()
  server?.kill()
}
process.exit()
