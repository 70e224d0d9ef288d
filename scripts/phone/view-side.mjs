/**
 * What a page in a web view sees of the phone. It runs there, before the page's own scripts, and reaches nothing of this file.
 * @param {{ id: string, parent?: string, system: object }} about the web view
 * @param {Record<string, any>} drawn what the phone draws above it
 */
export function viewSide({ id, parent, system }, drawn) {
  const tell = (...message) => window.__phone(...message)
  /** Takes every call, and answers nothing. */
  const silent = new Proxy(class {}, { get: (_, key) => key === 'then' ? undefined : key === Symbol.toPrimitive ? () => '' : silent, apply: () => silent, construct: () => silent })
  const module = known => new Proxy(known, { get: (target, key) => key in target ? target[key] : silent })

  /** What pages write there: pictures that they have drawn. */
  const folder = path => module({
    getDirectory: (name, _, done) => done(folder(`${path}/${name}`)),
    getFile: (name, _, done) => done(module({
      createWriter(ready) {
        const writer = module({ seek() {}, writeAsBinary: data => tell('write', `${path}/${name}`, data).then(() => writer.onwrite()) })
        ready(writer)
      },
    })),
  })

  document.addEventListener('click', ({ target }) => {
    const { href = '' } = target.closest('a') ?? {}
    if (/^(?!https?:|file:|javascript:)\w+:/.test(href))
      tell('leave', href)
  })

  let style = { locale: 'zh-Hans' }
  window.__style = more => void (style = { ...style, ...more })
  const current = module({ id, getStyle: () => style, getTitleNView: () => style.titleNView?.type === 'default' ? {} : undefined, parent: () => parent && { id: parent } })
  window.plus = module({
    os: { name: system.name, version: system.version },
    screen: { scale: 2, getCurrentSize: () => ({ resolutionWidth: system.width, resolutionHeight: system.height }) },
    navigator: { isImmersedStatusbar: () => true, getStatusbarHeight: () => system.top, getSafeAreaInsets: () => ({ top: system.top }), getUIStyle: () => 'light' },
    io: module({
      convertLocalFileSystemURL: path => path.replace(/^_www/, system.www).replace(/^_doc/, system.files),
      resolveLocalFileSystemURL: (path, done) => done(folder(path)),
    }),
    nativeObj: { View: drawn.Words, Bitmap: silent },
    video: module({ createVideoPlayer: (_, style) => new drawn.Film(style) }),
    maps: module({ create: (_, style) => module(new drawn.Map(style)) }),
    webview: {
      currentWebview: () => current,
      getWebviewById: id => ({ id }),
      postMessageToUniNView: message => tell('post', JSON.parse(JSON.stringify(message))),
      create(url, child, style) {
        tell('create', url, child, JSON.parse(JSON.stringify(style)))
        return module({ id: child, loadURL: next => tell('load', child, next), close: () => tell('close', child) })
      },
    },
  })
}
