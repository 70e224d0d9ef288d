import type { Page } from 'playwright-core'
import type { startPhone } from '../scripts/phone/index.mjs'

/** Logs a user in on a played phone, by the page for it; he then stands on the tab of his vehicle. */
export async function logIn(phone: Awaited<ReturnType<typeof startPhone>>, mobile: string) {
  await phone.jump('navigateTo', '/pages/login/login')
  const login: Page = phone.view().page
  await login.locator('.mobile-field input').fill(mobile)
  await login.getByText('获取验证码').tap()
  await login.getByText('我同意').tap()
  await phone.until('/pages/login/input-code')
  const code: Page = phone.view().page
  await code.getByText('已发送验证码').waitFor()
  // The last digit leads on at once.
  await code.locator('.code-field input').fill('1234').catch(() => {})
  await phone.until('/pages/quro/index')
  await phone.settled()
}
