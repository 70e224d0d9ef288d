import * as Pinia from 'pinia'
import { createSSRApp } from 'vue'
import App from './App.vue'
// #ifdef H5
import ComingPage from './app/coming-page.vue'
// #endif

export function createApp() {
  const app = createSSRApp(App)
  app.use(Pinia.createPinia())
  // #ifdef H5
  // In place of the framework's own, which know no way back.
  app.component('AsyncLoading', ComingPage).component('AsyncError', ComingPage)
  // #endif
  // Natively rendered pages find the stores through the library that is handed back.
  return { app, Pinia }
}
