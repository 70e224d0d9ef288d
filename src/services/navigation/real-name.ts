/** Publishing takes a real name. This is the way to where it is proved, and back to what was being written. */
import type { UserRecord } from '../session'
import { jump } from '@/platform/jump'
import { tabs } from '@/platform/routes'
import { decode, parse, withQuery } from '../words/address'
import { constant, same } from '../words/constant'
import { currentAddress, goBack, open } from './index'

const REAL_NAME_VERIFIED = constant.isTrue

export const isRealNameVerified = (user?: UserRecord) => same(user?.isVerify as string, REAL_NAME_VERIFIED)

/** The page on top with what it was opened with; nothing where there is none. */
export function getCurrentPageReturnUrl(): string {
  const { path, fields } = parse(currentAddress())
  const told = Object.fromEntries(Object.entries(fields).filter(([, value]) => value))
  return path && withQuery(`/${path.replace(/^\//, '')}`, told)
}

/** Such an address, as the query of a page hands it over. */
export const parseReturnUrl = (text = '') => text.startsWith('/') ? text : decode(text)

export const goToUserDataForVerify = (returnUrl: string) => open('/pagesMine/data/index', { returnUrl: returnUrl || undefined })

/** Begins anew with the page that waits; false when none does. */
export function navigateByReturnUrl(url: string): boolean {
  if (url)
    jump('reLaunch', url, { fail: () => jump('redirectTo', url, { fail: () => jump('navigateTo', url) }) })
  return Boolean(url)
}

const goExploreHome = () => jump('switchTab', tabs[0], { fail: () => jump('reLaunch', tabs[0]) })

export const leavePublishPage = () => getCurrentPages().length > 1 ? goBack() : goExploreHome()
