import * as Pinia from 'pinia'
import { createSSRApp } from 'vue'
import App from './App.vue'
// #ifdef H5
import { followHistory } from './app/browser-layers'
// #ifndef APP-WEB
import ComingPage from './app/coming-page.vue'
import { beginAtStart } from './app/page-tree'
// #endif
// #endif

export function createApp() {
  // #ifdef H5
  followHistory()
  // #ifndef APP-WEB
  beginAtStart()
  // #endif
  // #endif
  const app = createSSRApp(App)
  app.use(Pinia.createPinia())
  // #ifdef H5
  // #ifndef APP-WEB
  // In place of the framework's own, which know no way back.
  app.component('AsyncLoading', ComingPage).component('AsyncError', ComingPage)
  // #endif
  // #endif
  // Natively rendered pages find the stores through the library that is handed back.
  return { app, Pinia }
}
