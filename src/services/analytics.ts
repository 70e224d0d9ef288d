/** What users do, for the analytics service. It never fails its caller, and what goes wrong is lost in silence. */
import { insideHost, phone } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/hosted'
import { recall } from '@/platform/stored'
import { quietly } from './clients/failure'
import { config } from './config'
import { getTypeNameByCode } from './dictionary'
import { getAreaName, getProvinceName } from './places/regions'
import { user } from './session'

interface Umeng {
  preInit: (options: { appkey: string, channel: string }) => void
  init: (options: { appkey: string, channel: string }) => void
  setAutoPageEnabled: (on: boolean) => void
  onEventObject: (event: string, properties: Properties) => void
}

const umengPlugin = () => phone.plugin<Umeng>('YY-Umeng')

export type Properties = Record<string, unknown>

async function send(event: string, properties: Record<string, string>) {
  const { oneId, dealerName, dealerCode, loginCity, loginProvince, userType, certifyType } = user.value
  const carType = 'isCar' in properties && recall('app_umeng_car_type')
  const [city, province, identity, certificate] = await Promise.all([
    loginCity ? getAreaName(loginCity) : '',
    loginProvince ? getProvinceName(loginProvince) : '',
    getTypeNameByCode(9733, userType),
    getTypeNameByCode(9760, certifyType),
  ])
  umengPlugin()?.onEventObject(event, {
    ...properties,
    oneID: oneId ?? '',
    dealerName_var: dealerName ?? '',
    dealerCode_var: dealerCode ?? '',
    city_var: city ?? '',
    province_var: province ?? '',
    env: config.env,
    Identity_Type: identity ?? '',
    Certify_Type: certificate ?? '',
    ...(carType ? { carType_var: carType } : {}),
  })
}

export function umengInvoke(event: string, properties: Properties = {}) {
  if (insideHost)
    return tellApp(EVENT_KEY.WEBVIEW_UMENG_INVOKE, { eventName: event, data: properties })
  // Without the plug-in nobody would hear, so nothing is looked up either.
  if (umengPlugin())
    quietly(() => send(event, Object.fromEntries(Object.entries(properties).map(([name, value]) => [name, String(value ?? '')]))))
}

/** The shop's events go out as they are. */
export const monitor = (event: string, properties: Properties) => quietly(async () => umengPlugin()?.onEventObject(event, properties))

export const umengBtnClick = (properties: Properties) => umengInvoke('btn_click', properties)

const columns = ['', '一级栏目点击', '', '三级栏目点击', '四级栏目点击']
function tabClick(names: string[]) {
  return umengBtnClick({
    button_name: columns[names.length],
    ...Object.fromEntries(names.map((name, i) => [`tab${i + 1}Name_var`, name])),
  })
}

export const tab1Click = (tab1 = '') => tabClick([tab1])
export const tab3Click = (tab1 = '', tab2 = '', tab3 = '') => tabClick([tab1, tab2, tab3])
export const tab4Click = (tab1 = '', tab2 = '', tab3 = '', tab4 = '') => tabClick([tab1, tab2, tab3, tab4])

export function reportLoginEvent(properties: Properties) {
  return umengInvoke('app_login', { ...properties, requestSource_var: recall('AppLoginSource') })
}

export const reportAwakening = () => umengInvoke('app_awaken')

export function reportAppStartEvent() {
  uni.setStorageSync('app_launch_time', Date.now())
  umengInvoke('app_launch', { launchType_var: '主动启动' })
}

export function reportAppExit() {
  const started = uni.getStorageSync('app_launch_time')
  umengInvoke('app_exit', { usedTime_var: started ? (Date.now() - started) / 1000 : 0 })
}

/** Wakes the plug-in and reports the start of the app. */
export function startAnalytics() {
  const plugin = umengPlugin()
  if (!plugin)
    return
  const key = { appkey: phone.os() === 'ios' ? config.umengIosKey : config.umengAndroidKey, channel: 'App Store' }
  plugin.preInit(key)
  plugin.init(key)
  plugin.setAutoPageEnabled(false)
  reportAppStartEvent()
}
