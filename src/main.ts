import * as Pinia from 'pinia'
import { createSSRApp } from 'vue'
import App from './App.vue'

export function createApp() {
  const app = createSSRApp(App)
  app.use(Pinia.createPinia())
  // Natively rendered pages find the stores through the library that is handed back.
  return { app, Pinia }
}
