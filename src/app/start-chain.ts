/** What waits until the user sees the first page. Each popup holds up the rest until he has answered. */
import type { PrivacyCheck } from '@/services/notices/updates'
import { phone } from '@/platform'
import { pause } from '@/platform/pause'
import { always } from '@/platform/presence'
import { recall } from '@/platform/stored'
import { saveAcceptRecord } from '@/services/api/common'
import { inBackground, quietly } from '@/services/clients/failure'
import { messageJump } from '@/services/navigation'
import { $popup } from '@/services/notices/popup'
import { acceptPrivacy, getAppVersion, getPrivacyProtocol, handleUpdate } from '@/services/notices/updates'
import { startLink } from './links'
import { listenToPushes } from './push'

const changes = '为了提供更安全、更优质的服务，我们对隐私政策进行了更新。这些变更将影响您在使用我们的服务时对个人信息的控制权和保护措施,如果您不同意这些变更，可能会影响您使用某些服务功能。'

async function openStartLink() {
  const link = startLink()
  if (!link)
    return
  await $popup.clearQueue()
  await pause(500)
  messageJump(link)
  // A popup that opened at the same moment would take the page's place.
  await pause(500)
}

/** Nothing when there was no way to ask: the next start does. */
async function accepts({ body, newPav }: PrivacyCheck) {
  const yes = await new Promise<boolean | void>(done => $popup.confirm({
    title: '隐私协议更新通知',
    content: body || changes,
    bodyStyle: { textAlign: 'left' },
    confirm: () => done(true),
    cancel: () => done(false),
    gone: done,
  }))
  if (yes) {
    acceptPrivacy({ pav: newPav, body })
    quietly(saveAcceptRecord({ pav: newPav }))
  }
  return yes
}

/** What cannot be asked counts as nothing new: links and notices come all the same. */
const ifAnswered = <T>(check: Promise<T>) => check.catch(() => undefined)

// Few starts need the login, and it is large.
const settle = async () => recall('UNSETTLED_LOGIN') && (await import('@/services/login/log-in')).settleLogin()

export async function runStartChain() {
  const checked = ifAnswered(getAppVersion(false))
  const asked = ifAnswered(getPrivacyProtocol())
  // A forced offer is never closed, and the chain ends with it.
  const offer = async (version: Awaited<typeof checked>) => version && new Promise<void>(closed => handleUpdate(version, undefined, closed))
  const early = await Promise.race([checked, pause(3000).then(() => undefined)])
  await offer(early)
  // Later the link would pull the user away from what he has meanwhile chosen.
  await openStartLink()
  await ifAnswered(settle())
  uni.onAppShow(() => always(() => inBackground(settle)))
  if (!early)
    await offer(await checked)
  const privacy = await asked
  if (privacy?.isUpdatePrivacy && await accepts(privacy) === false)
    return phone.quit()
  listenToPushes()
}
