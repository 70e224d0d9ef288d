import { jump } from '@/platform/jump'

/** The app's one entry to the login, with what it is for and the page that the user wants next. */
export function dispatcher(source = '', _redirect = '') {
  if (source)
    uni.setStorageSync('AppLoginSource', source)
  jump('navigateTo', '/pages/login/login')
}
