/*
 * Opens the rules for points in the app's own web page.
 */
import { config } from '@/services/config'
import { open } from '@/services/navigation'

export const openPointRules = () => open('/pages/webview/webview', { url: `${config.wapPath}/pages/agreement/score`, title: '积分规则' })
