/** Android's permissions: why one is needed, the question, and the way to the settings after a refusal. */
import { insideHost, phone } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { askApp } from '@/platform/hosted'
import { aside } from './notices/mask'

interface Explanation {
  title: string
  /** Shown before the system asks. */
  reason: string
  /** Shown with the way to the settings, where it differs. */
  later?: string
}

const bluetooth: Explanation = { title: '蓝牙权限：', reason: '授权应用程序连接到蓝牙设备，实现数据传输或其他蓝牙功能。\n' }
const location: Explanation = { title: '定位权限：', reason: '获取您的当前位置信息，用于提供定位服务。\n' }

const contentData: Record<string, Explanation> = {
  'android.permission.BLUETOOTH': bluetooth,
  'android.permission.BLUETOOTH_CONNECT': bluetooth,
  'android.permission.BLUETOOTH_ADMIN': bluetooth,
  'android.permission.ACCESS_FINE_LOCATION': location,
  'android.permission.ACCESS_COARSE_LOCATION': location,
  'android.permission.READ_EXTERNAL_STORAGE': { title: '存储权限：', reason: '允许访问您的存储空间，用于发送或保存照片、文件和日志。\n' },
  'android.permission.CAMERA': {
    title: '摄像头权限：',
    reason: '您发布图片、视频内容、修改头像，客服中心，扫一扫相关功能需要使用您的相机同时会访问您的存储空间，存储在本地的缓存将在启动APP时被调用，对应权限仅在对应功能运行时使用，您随时可以在系统设置中取消授权，这可能会导致对应功能无法正常运行，但不影响您使用其他模块。 \n',
    later: '用于访问您的设备摄像头，以便拍摄照片，提供实时图像功能。 \n',
  },
  'android.permission.CALL_PHONE': {
    title: '拨打电话权限：',
    reason: 'APP中的某些功能（如一键救援、客服热线）需要拨打电话权限，以便直接连接到您需要的服务。\n',
    later: '用于应用程序唤起手机电话，拨打电话。\n',
  },
}

const camera = { permission: 'android.permission.CAMERA', title: '相机及存储空间权限使用说明' }

/** Calls that Android guards. Pages inside the app's web view ask about them by these names. */
export const containedApiList = [
  { apiName: 'chooseImage', method: 'chooseImage', ...camera },
  { apiName: 'scanCode', method: 'scanCode', ...camera },
  { apiName: 'chooseVideo', method: 'chooseVideo', ...camera },
  { apiName: 'makePhone', method: 'makePhoneCall', permission: 'android.permission.CALL_PHONE', title: '拨打电话权限使用说明' },
]

/** The platform's own dialog. The app's is drawn by a page, which may itself be what is being asked about. */
export function nativeModal(options: { title: string, content: string, confirmText?: string }) {
  return aside(() => new Promise<boolean>(done => uni.showModal({ ...options, isNative: true, success: ({ confirm }) => done(confirm), fail: () => done(false) } as UniApp.ShowModalOptions)))
}

export const authorizeUtils = {
  isHaveAuth: (permission: string) => phone.has(permission),

  async showManualAuth(permission: string) {
    if (phone.os() === 'ios')
      return
    const { title, reason, later = reason } = contentData[permission]
    if (await nativeModal({ title: '提示', content: title + later, confirmText: '去设置' }))
      phone.openSettings('app')
  },

  /** Runs `onGranted` once the permission is held. */
  async checkAuth(permission: string, title = '获取权限说明', onGranted: () => void = () => {}) {
    const call = insideHost && containedApiList.find(call => call.permission === permission)
    if (call)
      return askApp(EVENT_KEY.WEBVIEW_USE_UNI_API, { apiName: call.apiName, title }).then(onGranted, () => {})
    if (phone.has(permission))
      return onGranted()
    if (!await nativeModal({ title, content: contentData[permission].reason }))
      return
    if (await phone.ask(permission))
      onGranted()
    else
      await authorizeUtils.showManualAuth(permission)
  },
}
