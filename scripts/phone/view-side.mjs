/**
 * What a page in a web view sees of the phone. It runs there, before the page's own scripts, and reaches nothing of this file.
 * @param {{ id: string, parent?: string, system: object }} about the web view
 */
export function viewSide({ id, parent, system }) {
  const tell = (...message) => window.__phone(...message)
  /** Takes every call, and answers nothing: maps, films, bitmaps. */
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

  /** Text that the phone draws over the page, above films too */
  class View {
    constructor(_, style, tags) {
      this.element = document.body.appendChild(document.createElement('div'))
      this.setStyle(style)
      this.draw(tags)
    }

    setStyle = ({ top, left, width, height }) => Object.assign(this.element.style, { position: 'absolute', top, left, width, height })
    draw(tags) {
      for (const { rectStyles, textStyles, text } of tags) {
        if (rectStyles)
          Object.assign(this.element.style, { background: rectStyles.color, borderRadius: rectStyles.radius })
        if (textStyles)
          Object.assign(this.element.style, { display: 'grid', placeContent: 'center', color: textStyles.color, fontSize: textStyles.size })
        if (text)
          this.element.textContent = text
      }
    }

    reset() {}
    show = () => this.element.hidden = false
    hide = () => this.element.hidden = true
    close = () => this.element.remove()
    addEventListener = (name, run) => this.element.addEventListener(name, run)
  }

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
    nativeObj: { View, Bitmap: silent },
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
