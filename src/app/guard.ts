/** Installed once, before the first page: login on the way to a page, permissions and dialogs on the way to the phone. */
import type { DialogCall } from '@/components/app-container/dialog'
import { showAppModalEventName } from '@/components/app-container/dialog'
import { closeLayer } from '@/composables/layers'
import { insideHost, phone } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { Postponed } from '@/platform/failure'
import { askApp } from '@/platform/hosted'
import { getCurrentPagesId, getCurrentPath } from '@/services/navigation'
import { permissionInterceptorHandler } from '@/services/navigation/guard'
import { authorizeUtils, containedApiList } from '@/services/permissions'

function permissionInterceptor() {
  // What the page tree's start page leads to has been judged by the app, which may not have answered it since.
  const judged = () => getCurrentPath() === 'pages/startup/startup-h5'
  for (const way of ['navigateTo', 'redirectTo', 'reLaunch'])
    uni.addInterceptor(way, { invoke: ({ url }: { url: string }) => judged() || permissionInterceptorHandler(url) })
}

/** The app around the page holds the permissions; without one they are the browser's affair. */
async function appAllows(apiName: string): Promise<boolean> {
  return phone.os() === 'ios' || await askApp(EVENT_KEY.WEBVIEW_CAN_USE_UNI_API, { apiName }).catch(() => 'true') === 'true'
}

function systemApiInterceptor() {
  for (const { apiName, method, permission, title } of containedApiList) {
    uni.addInterceptor(method, {
      invoke(args: { fail?: (reason: { errMsg: string }) => void }) {
        const refuse = () => {
          authorizeUtils.checkAuth(permission, title)
          args.fail?.({ errMsg: `${method}:${Postponed.reason}` })
          return false
        }
        return insideHost
          ? new Promise(goOn => appAllows(apiName).then(yes => yes ? goOn(args) : refuse()))
          : phone.has(permission) || refuse()
      },
    })
  }
}

type ModalOptions = UniApp.ShowModalOptions & { isNative?: boolean, subAlign?: DialogCall['subAlign'], showCloseIcon?: boolean }

/** The app's own dialog in place of the platform's, unless no page is there to draw it. */
function modalInterceptor() {
  uni.addInterceptor('showModal', {
    invoke(args: ModalOptions) {
      if (args.isNative)
        return
      const answer = (confirm: boolean) => args.success?.({ confirm, cancel: !confirm } as UniApp.ShowModalRes)
      const { title, content: subTitle, showCancel, cancelText, confirmText, subAlign, showCloseIcon } = args
      const call: DialogCall = {
        ...{ title, subTitle, showCancel, cancelText, confirmText, subAlign, showCloseIcon },
        page: getCurrentPagesId(),
        confirm: () => answer(true),
        cancel: () => answer(false),
        gone: () => args.fail?.({ errMsg: 'showModal:fail page left' }),
      }
      uni.$emit(showAppModalEventName, call)
      if (call.taken)
        return false
      args.confirmColor = '#1e4544'
    },
  })
}

/** The phone's own key closes a sheet before it leaves the page. */
function backInterceptor() {
  uni.addInterceptor('navigateBack', { invoke: ({ from }: { from?: string }) => from !== 'backbutton' || !closeLayer() })
}

export function installGuard() {
  backInterceptor()
  permissionInterceptor()
  systemApiInterceptor()
  modalInterceptor()
}
