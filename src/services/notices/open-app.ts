import { phone } from '@/platform'
import { config } from '../config'
import { ask, showToast } from './messages'

/** Invites the reader of a shared page to go on in the app. */
export async function openApp() {
  if (!await ask({ text: '是否跳转 Quro APP 继续探享？', confirm: '复制链接' }))
    return
  await phone.copy(`${config.nestedH5URL}/quro_wap/pages/template/download`)
  showToast('链接已复制，可前往浏览器打开')
}
