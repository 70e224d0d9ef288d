/** A web page of somebody else's, which speaks to the app through its web view by `tell({ … })`. */
export function webPage(title: string, body: string, script = '') {
  // The three texts go in as they stand, so `body` may hold markup. `script` runs after the
  // elements of `body` exist and shares one block with `query` and `tell`: it can use both, but
  // declaring either again with `const` would stop the whole block. `tell` posts to the parent web
  // view where `plus` exists, and to the parent frame elsewhere.
  return `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1,viewport-fit=cover"><title>${title}</title>
<style>
body { margin: 0; padding: 24px 20px 120px; color: #212121; font: 15px/1.8 -apple-system, 'PingFang SC', 'Noto Sans CJK SC', sans-serif }
h1 { font-size: 20px; line-height: 1.4 } h2 { margin: 28px 0 8px; font-size: 16px } p { margin: 8px 0; color: #666 } img { width: 100% }
button { display: block; width: 100%; margin: 16px 0; padding: 14px; border: 1px solid #1e4544; background: #1e4544; color: #fff; font-size: 16px }
button + button { background: #fff; color: #1e4544 }
</style>
<body>${body}<script>
const query = Object.fromEntries(new URLSearchParams(location.search))
function tell(arg) {
  const type = 'WEB_INVOKE_APPSERVICE', data = { name: 'postMessage', arg }
  window.plus ? plus.webview.postMessageToUniNView({ type, args: { data, webviewIds: [plus.webview.currentWebview().parent().id] } }) : parent.postMessage({ type, data }, '*')
}
${script}</script></body></html>`
}
