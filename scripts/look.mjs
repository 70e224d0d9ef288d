// Saves a picture of routes as a phone shows them: npm run look -- ROUTE … [--visitor] [--full] [--to FOLDER] [--width 320]
import { spawn } from 'node:child_process'
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import process from 'node:process'
import { parseArgs } from 'node:util'
import { launch, phone, sessionOf } from './lib/browser.mjs'
import { root } from './lib/install.mjs'

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    visitor: { type: 'boolean' },
    user: { type: 'string', default: '0' },
    full: { type: 'boolean' },
    to: { type: 'string', default: 'dist/look' },
    width: { type: 'string', default: '375' },
    height: { type: 'string', default: '812' },
    wait: { type: 'string', default: '1500' },
  },
})
const port = Number(process.env.PORT ?? 5173)
const app = `http://localhost:${port}`
const api = `http://localhost:${port + 2}`

let server
if (!await fetch(app).then(() => true, () => false)) {
  server = spawn(process.execPath, [join(root, 'scripts/start.mjs')], { stdio: ['ignore', 'pipe', 'inherit'] })
  await new Promise(done => server.stdout.on('data', text => String(text).includes('runs at') && done()))
}

const folder = join(root, values.to)
mkdirSync(folder, { recursive: true })
const browser = await launch()
for (const route of positionals) {
  const storage = values.visitor ? {} : await sessionOf(api, Number(values.user))
  const page = await phone(browser, { storage, width: Number(values.width), height: Number(values.height) })
  page.on('pageerror', error => console.error(`${route}: ${error.message}`))
  page.on('console', message => ['error', 'warning'].includes(message.type()) && console.error(`${route}: ${message.text()}`))
  await page.goto(`${app}/${route.replace(/^\//, '')}`)
  await page.waitForLoadState('networkidle').catch(() => {})
  await page.waitForTimeout(Number(values.wait))
  if (values.full) {
    // The list scrolls inside the page: a window as high as its content shows it whole.
    const height = await page.evaluate(() => Math.max(...[...document.querySelectorAll('.uni-scroll-view, uni-page-body')].map(area => area.scrollHeight)))
    await page.setViewportSize({ width: Number(values.width), height: Math.min(6000, Math.max(Number(values.height), height + 160)) })
    await page.waitForTimeout(500)
  }
  const file = join(folder, `${route.replace(/^\//, '').replace(/[^\w-]+/g, '_')}.png`)
  await page.screenshot({ path: file })
  console.log(file)
  await page.context().close()
}
await browser.close()
server?.kill()
