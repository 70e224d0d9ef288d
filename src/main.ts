import * as Pinia from 'pinia'
import { createSSRApp } from 'vue'
import App from './App.vue'
// #ifdef H5
import { followHistory } from './app/browser-layers'
// #endif

export function createApp() {
  // #ifdef H5
  followHistory()
  // #endif
  const app = createSSRApp(App)
  app.use(Pinia.createPinia())
  // Natively rendered pages find the stores through the library that is handed back.
  return { app, Pinia }
}
