/**
 * What the phone itself draws above a page: films, maps, and words over them. It keeps the finger to itself, and stands
 * where it was put last, whatever moves below. This runs in the page, and reaches nothing of this file.
 */
export function nativeViews() {
  class NativeView {
    constructor(style, tag = 'div') {
      this.element = document.body.appendChild(document.createElement(tag))
      this.element.className = 'native-view'
      this.element.style.zIndex = 2 ** 30
      this.setStyles(style)
    }

    // One in a part of the page that does not scroll with it has a place in the window.
    setStyles({ top, left, width, height, position }) {
      Object.assign(this.element.style, { position: position === 'absolute' ? 'fixed' : 'absolute', top, left, width, height })
    }

    show = () => this.element.style.visibility = ''
    hide = () => this.element.style.visibility = 'hidden'
    close = () => this.element.remove()
    addEventListener = (name, tell) => this.element.addEventListener(name, ({ target: { currentTime, duration } }) => tell({ detail: { currentTime, duration } }))
  }

  class Film extends NativeView {
    constructor(style) {
      super(style, 'video')
      // A browser plays nothing aloud that nobody has tapped.
      this.element.muted = true
      this.element.style.background = 'black'
    }

    setStyles({ src, poster, autoplay, loop, controls, 'object-fit': objectFit, ...place }) {
      super.setStyles(place)
      if (src && src !== this.source)
        Object.assign(this.element, { src: this.source = src, poster, autoplay, loop, controls }).style.objectFit = objectFit
    }

    play = () => void this.element.play().catch(() => {})
    pause = () => this.element.pause()
    stop = this.pause
    seek = second => this.element.currentTime = second
  }

  class Map extends NativeView {
    constructor(style) {
      super(style)
      this.element.style.background = '#dfe8e3'
    }
  }

  class Words extends NativeView {
    constructor(_, style, tags) {
      super(style)
      this.draw(tags)
    }

    setStyle = this.setStyles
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
  }

  return { Film, Map, Words }
}
