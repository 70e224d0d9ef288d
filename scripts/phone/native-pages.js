/** Phones draw `.nvue` pages without a web view. Here one draws them, with the same styles and from the same elements. */

const kebab = name => name.replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`)
const unitless = /flex|opacity|index|weight/i
const value = (field, given) => typeof given === 'number' && !unitless.test(field) ? `${given}px` : String(given).replace(/([\d.]+)rpx/g, 'calc($1 * 100vw / 750)')
const rule = ([name, { '': fields = {} }]) => `.${name}{${Object.entries(fields).map(([field, given]) => `${kebab(field)}:${value(field, given)}`).join(';')}}`

const ground = `
  uni-view, #app, .uni-scroll-view-content { display: flex; flex-direction: column; position: relative; box-sizing: border-box; }
  #app { height: 100vh; }
  #app > *, .uni-scroll-view-content { flex: 1; height: 100%; }
  uni-web-view { position: static; }`

/** Such components carry their styles as records. */
export function drawStyles() {
  const { styles } = this.$.type
  const { id } = getCurrentPages().slice(-1)[0]?.$page ?? {}
  if (!styles)
    return
  const text = JSON.stringify(ground + Object.entries(Object.assign({}, ...styles)).map(rule).join(''))
  plus.webview.getWebviewById(String(id)).evalJS(`document.head.appendChild(document.createElement('style')).textContent = ${text}`)
}

/** Their elements have names of their own, and so has what a web page says to them. */
export function asWebPage(vue) {
  const creators = ['createBlock', 'createElementBlock', 'createElementVNode', 'createVNode']
  const heard = props => props?.onOnPostMessage ? { ...props, onMessage: props.onOnPostMessage } : props
  return Object.fromEntries(creators.map(create => [create, (type, props, ...rest) => vue[create](typeof type === 'string' ? type.replace(/^u-/, '') : type, heard(props), ...rest)]))
}
