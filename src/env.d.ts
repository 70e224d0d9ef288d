/// <reference types="vite/client" />

/** The build target: the phone app, the page tree inside it, the app in a browser, or the mini program. */
declare const TARGET: 'app' | 'h5' | 'app-web' | 'mp-weixin'

/** The framework's settings in a browser */
declare const __uniConfig: { aMapKey?: string }

declare module '*.vue' {
  import type { DefineComponent } from 'vue'

  const component: DefineComponent<object, object, any>
  export default component
}

declare module '@dcloudio/uni-webview-js' {
  const sdk: { webView: { postMessage: (options: { data: object }) => void } }
  export default sdk
}

/** As the build hands it out */
declare module '@tencentcloud/chat/index.es.js' {
  import type sdk from '@tencentcloud/chat'

  export default function (): typeof sdk
}

/** What a widget of `src/components` offers to whoever has it as a `ref`: `Widget<'DateSheet'>` */
type Widget<Name extends keyof import('vue').GlobalComponents> = import('vue-component-type-helpers').ComponentExposed<import('vue').GlobalComponents[Name]>
