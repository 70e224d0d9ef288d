/*
 * Compares the pages declared in src/pages.json with the snapshots beside this test: those found
 * in no snapshot must be exactly the ones in `others`. So a new page without a record fails, and
 * so does an exception that has got one.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'

/** They begin the app, lie above it, or show what only the page before them knows. */
const others = [
  '/pages/startup/startup',
  '/pages/login/bind-mobile',
  '/pages/webview/index',
  '/pages/global-popup/global-popup',
  '/pages/global-popup/demo',
  '/pages/startup/startup-h5',
  '/pagesCar/store/pay-webview',
  '/pagesCommunity/article/cut-imgage/index',
  '/pagesIndex/cut-image/index',
  '/pages/gallery/index',
]

it('every page is on record', () => {
  const folder = join(__dirname, '__snapshots__')
  const records = readdirSync(folder).map(file => readFileSync(join(folder, file), 'utf8')).join('\n')
  // Matches come in file order, so a root holds for the paths after it, until the next root.
  let root = ''
  const missing = [...readFileSync('src/pages.json', 'utf8').matchAll(/"(root|path)": "([^"]+)"/g)].flatMap(([, kind, path]) => {
    if (kind === 'root')
      root = `${path}/`
    return kind === 'path' && !records.includes(`exports[\`/${root}${path} `) ? [`/${root}${path}`] : []
  })
  expect(missing.sort(), 'Name what is missing in a table beside this file, and run that one with -u').toEqual(others.sort())
})
