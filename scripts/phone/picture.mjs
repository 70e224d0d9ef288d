/** A picture of the whole screen: the web views, each where it stands, and what the phone draws around them. */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { TABS, TITLE } from './views.mjs'

const source = bytes => `data:image/png;base64,${bytes.toString('base64')}`

export async function takePicture(view, { system, www, tabBar, context, light }, path) {
  // The page comes first and the views within it after, so they are painted over it: everything in
  // the body is positioned absolutely, and later elements lie on top.
  const shown = [view, ...view.children()]
  // A view gets its `page` only in the first step of `ready`, so no picture can be taken before
  // this. Steps queued later are not waited for.
  await Promise.all(shown.map(({ ready }) => ready))
  const { width, height, top, bottom } = system

  // On natively rendered pages a web page keeps to its place among the others.
  const frame = await view.page.evaluate(() => document.querySelector('uni-web-view')?.getBoundingClientRect().toJSON())
  async function layer({ page, parent, place }) {
    // The frame counts from the top of the page around it, hence the sum: a page at 64 with a
    // frame at 100 puts the inner view at 164. It never gets higher than its own place, and a
    // frame without height leaves it there.
    const area = parent && frame.height ? { top: view.place().top + frame.top, height: Math.min(frame.height, place().height) } : place()
    // Where the area is lower than the picture, `object-fit: cover` from the top cuts off the
    // lower end instead of squeezing it.
    return `<img style="top: ${area.top}px; height: ${area.height}px" src="${source(await page.screenshot())}">`
  }
  const layers = await Promise.all(shown.map(layer))

  const { titleNView: title } = view.style
  // The same test as in `placeOf`, which then starts the page at `top + TITLE`. Padding and height
  // of `.title` fill just that: 20 + 44 = 64.
  const head = title?.type === 'default'
    ? `<div class="title" style="background: ${title.backgroundColor}">${title.autoBackButton ? '<b>‹</b>' : ''}${title.titleText}</div>`
    : ''
  const tab = ({ pagePath, iconPath, selectedIconPath, text }) =>
    `<div><img src="${source(readFileSync(join(www, pagePath === view.__uniapp_route ? selectedIconPath : iconPath)))}">${text}</div>`
  const foot = view.tab ? `<div class="tabs">${tabBar.list.map(tab).join('')}</div>` : ''

  const own = `<div class="status" style="color: ${light ? 'white' : 'black'}"><span>9:41</span><span>82%</span></div>${bottom ? '<div class="home"></div>' : ''}`

  const screen = await context.newPage()
  // The context's own viewport is lower by `system.strip`; this one covers the whole screen.
  await screen.setViewportSize({ width, height })
  await screen.setContent(`
    <meta name="viewport" content="width=device-width">
    <style>
      body { margin: 0; font: 10px sans-serif; }
      body > * { position: absolute; left: 0; }
      body > img { width: 100%; object-fit: cover; object-position: top; }
      .title, .tabs { right: 0; text-align: center; }
      .title { top: 0; height: ${TITLE}px; padding-top: ${top}px; font-size: 17px; line-height: ${TITLE}px; }
      .title b { position: absolute; left: 12px; font-size: 30px; }
      .tabs { bottom: ${bottom}px; display: flex; height: ${TABS}px; border-top: 1px solid #eeeeee; box-sizing: border-box; }
      .tabs div { flex: 1; padding-top: 6px; }
      .tabs img { display: block; width: 24px; margin: 0 auto 3px; }
      .status { display: flex; right: 0; justify-content: space-between; align-items: center; height: ${top}px; padding: 0 24px; font-size: 13px; font-weight: 600; }
      .home { bottom: 8px; left: calc(50% - 67px); width: 134px; height: 5px; border-radius: 3px; background: black; }
    </style>
    ${layers.join('')}${head}${foot}${own}`)
  await screen.screenshot({ path })
  await screen.close()
}
