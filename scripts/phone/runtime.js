// Bundled for the phone's engine: the framework's runtime, as the container brings it.
import runtime from '@dcloudio/uni-app-plus/dist/uni.runtime.esm.js'
import { initApp } from '@dcloudio/uni-app-plus/dist/uni.vue.js'
import * as Vue from 'vue'
import { asWebPage, drawStyles } from './native-pages.js'

/**
 * The original `mount` is kept before it is replaced, so the new one can call it and hand the
 * mounted root to the runtime.
 */
function createVueApp(component, props) {
  const app = Vue.createApp(component, props)
  initApp(app)
  app.mixin({ beforeCreate: drawStyles })
  const { mount } = app
  app.mount = (place) => {
    const shown = mount.call(app, place)
    runtime.__registerApp(shown)
    return shown
  }
  return app
}

/**
 * Registers the page under its path and mounts nothing: both methods of the result are empty.
 */
function createPageApp(page, { __pagePath }) {
  runtime.__definePage(__pagePath, page)
  return { provide() {}, mount() {} }
}

// Later spreads win, so `asWebPage` replaces Vue's exports of the same name.
Object.assign(globalThis, runtime, { Vue: { ...Vue, ...asWebPage(Vue), createVueApp, createPageApp, useCssStyles: styles => styles } })
