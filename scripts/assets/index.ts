/** Draws what ships with the app: icon font, digit font and pictures. Run it with `npm run assets` after a change here. */
import { Buffer } from 'node:buffer'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { Readable } from 'node:stream'
import { chromium as browser } from 'playwright-core'
import subset from 'subset-font'
import svg2ttf from 'svg2ttf'
import { SVGIcons2SVGFontStream } from 'svgicons2svgfont'
import { chromium } from '../lib/chromium.mjs'
import { first, second } from './icons.mjs'
import { operatorPage } from './operator-page'
import { badges, channels, pictures, signIns, tabs, vectors } from './pictures'

const root = join(__dirname, '../..')
const find = createRequire(__filename)
const drawings = JSON.parse(readFileSync(find.resolve('@iconify-json/ph/icons.json'), 'utf8')).icons

function save(path: string, content: string | Uint8Array) {
  const file = join(root, path)
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, content)
  console.log(path, `${(content.length / 1024).toFixed(1)} kB`)
}

/**
 * A code comes from the position in icons.mjs: the first entry of first is E600, the third E602,
 * and second starts at E69A. An entry put in the middle moves the codes after it, so the font and
 * glyphs.ts belong together. first has room for 154 entries before it runs into second.
 */
const glyphs = [...Object.entries(first).map(([name, drawing], i) => ({ name, drawing, code: 0xE600 + i })), ...Object.entries(second).map(([name, drawing], i) => ({ name, drawing, code: 0xE69A + i }))]

async function iconFont() {
  const stream = new SVGIcons2SVGFontStream({ fontName: 'iconfont', fontHeight: 1024, descent: 128, normalize: true })
  // The listeners are in place before the first glyph is written, and the promise settles on the
  // end that stream.end() brings about. Awaiting text above that call would wait for good.
  const text: Promise<string> = new Promise((done, fail) => {
    let font = ''
    stream.on('data', (piece: string) => font += piece).on('end', () => done(font)).on('error', fail)
  })
  for (const { name, drawing, code } of glyphs) {
    // The font stream reads name and code point from metadata on the readable itself. A drawing
    // that the icon set lacks stops the run here, on reading body.
    const glyph = Object.assign(Readable.from([`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256">${drawings[drawing].body.replaceAll('currentColor', '#000')}</svg>`]), {
      metadata: { unicode: [String.fromCodePoint(code)], name: `quro${name}` },
    })
    stream.write(glyph)
  }
  stream.end()
  // A fixed time keeps the file the same as long as the drawings are.
  save('src/static/font/iconfont.ttf', Buffer.from(svg2ttf(await text, { ts: 0 }).buffer))
  // Comes from the same glyphs as the font, so names and codes agree after a run.
  save('src/components/app-icons/glyphs.ts', `// Written by \`npm run assets\` from scripts/assets/icons.mjs.
export const glyphs = {
${glyphs.map(({ name, code }) => `  'quro${name}': '\\u${code.toString(16).toUpperCase()}',`).join('\n')}
}

export type IconName = keyof typeof glyphs
`)
}

async function digitFont() {
  const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ'
  const roboto = readFileSync(find.resolve('@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf'))
  // Keeps 62 characters, ten digits and 26 letters in both cases; a comma or a colon has no glyph
  // in this file.
  save('src/static/font/Roboto-Regular.ttf', await subset(roboto, `0123456789${letters}${letters.toLowerCase()}`, { targetFormat: 'truetype' }))
}

async function drawPictures() {
  const chrome = await browser.launch({ executablePath: chromium() })
  const page = await chrome.newPage()
  const draw = async (path: string, picture: string) => {
    // The first width and height in the text set the size. They must stand side by side, in this
    // order and in whole numbers; a drawing without them stops the run.
    const [, width, height] = picture.match(/width="(\d+)" height="(\d+)"/)!.map(Number)
    await page.setViewportSize({ width, height })
    await page.setContent(`<style>body{margin:0}svg{display:block}</style>${picture}`)
    // omitBackground keeps the unpainted parts of a PNG transparent. JPEG has no transparency, so
    // a .jpg is taken with the page's background.
    save(path, await page.screenshot(path.endsWith('.jpg') ? { type: 'jpeg', quality: 90 } : { omitBackground: true }))
  }
  for (const [name, picture] of Object.entries(pictures))
    await draw(`src/static/${name}.png`, picture)
  for (const [file, picture] of Object.entries(badges))
    await draw(`src/${file}`, picture)
  for (const [file, picture] of Object.entries(operatorPage))
    await draw(`src/static/${file}`, picture)
  for (const [name, { drawing, color }] of Object.entries(signIns)) {
    // The icon takes 256 units; 96 more on either side make 448. The circle around (128, 128)
    // reaches 218 + 3 = 221 of the 224 there are, so its border is not cut.
    await draw(`src/static/images/login/${name}.png`, `<svg xmlns="http://www.w3.org/2000/svg" width="144" height="144" viewBox="-96 -96 448 448">
      <circle cx="128" cy="128" r="218" fill="#fff" stroke="#ebebeb" stroke-width="6"/>${drawings[drawing].body.replaceAll('currentColor', color)}</svg>`)
  }
  for (const [name, { drawing, color }] of Object.entries(channels))
    await draw(`src/static/icons/${name}.png`, `<svg xmlns="http://www.w3.org/2000/svg" width="112" height="112" viewBox="0 0 256 256">${drawings[drawing].body.replaceAll('currentColor', color)}</svg>`)
  for (const [name, drawing] of Object.entries(tabs)) {
    const icon = (body: string, color: string) => `<svg xmlns="http://www.w3.org/2000/svg" width="81" height="81" viewBox="0 0 256 256">${body.replaceAll('currentColor', color)}</svg>`
    await draw(`src/static/images/tabbar/${name}.png`, icon(drawings[drawing].body, '#666666'))
    // Needs a filled twin in the icon set for a name in tabs: compass also calls for compass-fill.
    await draw(`src/static/images/tabbar/${name}-selected.png`, icon(drawings[`${drawing}-fill`].body, '#1E4544'))
  }
  // A browser left open would keep the script from ending.
  await chrome.close()
}

async function all() {
  Object.entries(vectors).forEach(([path, drawing]) => save(`src/${path}`, drawing))
  await iconFont()
  await digitFont()
  await drawPictures()
}
all()
