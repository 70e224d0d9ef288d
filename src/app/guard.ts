/** Installed once, before the first page: login on the way to a page, permissions and dialogs on the way to the phone. */
import type { DialogCall } from '@/components/app-container/dialog'
import { showAppModalEventName } from '@/components/app-container/dialog'
import { phone } from '@/platform'
import { permissionInterceptorHandler } from '@/services/guard'
import { getCurrentPagesId, getCurrentPath } from '@/services/navigation'
import { authorizeUtils } from '@/services/permissions'

function permissionInterceptor() {
  // What the page tree's start page leads to has been judged by the app, which may not have answered it since.
  const judged = () => getCurrentPath() === 'pages/startup/startup-h5'
  for (const way of ['navigateTo', 'redirectTo', 'reLaunch'])
    uni.addInterceptor(way, { invoke: ({ url }: { url: string }) => judged() || permissionInterceptorHandler(url) })
}

const camera = { permission: 'android.permission.CAMERA', title: '相机及存储空间权限使用说明' }

/** Calls that Android guards. Pages inside the app ask about them by these names. */
export const containedApiList = [
  { apiName: 'chooseImage', method: 'chooseImage', ...camera },
  { apiName: 'scanCode', method: 'scanCode', ...camera },
  { apiName: 'chooseVideo', method: 'chooseVideo', ...camera },
  { apiName: 'makePhone', method: 'makePhoneCall', permission: 'android.permission.CALL_PHONE', title: '拨打电话权限使用说明' },
]

function systemApiInterceptor() {
  for (const { method, permission, title } of containedApiList) {
    uni.addInterceptor(method, {
      invoke(args: { fail?: (reason: { errMsg: string }) => void }) {
        if (phone.has(permission))
          return
        authorizeUtils.checkAuth(permission, title)
        // The user repeats his tap once the permission is there; the caller's wait ends now.
        args.fail?.({ errMsg: `${method}:fail permission` })
        return false
      },
    })
  }
}

type ModalOptions = UniApp.ShowModalOptions & { isNative?: boolean, subAlign?: DialogCall['subAlign'] }

/** The app's own dialog in place of the platform's, unless no page is there to draw it. */
function modalInterceptor() {
  uni.addInterceptor('showModal', {
    invoke(args: ModalOptions) {
      if (args.isNative)
        return
      const answer = (confirm: boolean) => args.success?.({ confirm, cancel: !confirm } as UniApp.ShowModalRes)
      const { title, content: subTitle, showCancel, cancelText, confirmText, subAlign } = args
      const call: DialogCall = { title, subTitle, showCancel, cancelText, confirmText, subAlign, page: getCurrentPagesId(), confirm: () => answer(true), cancel: () => answer(false) }
      uni.$emit(showAppModalEventName, call)
      if (call.taken)
        return false
    },
  })
}

export function installGuard() {
  permissionInterceptor()
  systemApiInterceptor()
  modalInterceptor()
}
