/** The start page's picture or film, kept on the phone until the server has another. */
import type { LaunchMedia } from '@/services/api/common'
import { phone } from '@/platform'
import { bound } from '@/platform/presence'
import { quietly } from '@/services/clients/failure'
import { showToast } from '@/services/notices/messages'
import { same } from '@/services/words/constant'

export interface ShownMedia extends LaunchMedia {
  /** What is shown: the kept file, or the network address. */
  source: string
}

type StoredMedia = LaunchMedia & { localFilePath?: string }

const STORED = 'launch_info'

async function download(media: LaunchMedia): Promise<string | undefined> {
  const former: StoredMedia | '' = uni.getStorageSync(STORED)
  const localFilePath = await phone.keepFile(media.fileName)
  uni.setStorageSync(STORED, { ...media, localFilePath })
  if (former && former.localFilePath && former.localFilePath !== localFilePath)
    quietly(phone.dropFile(former.localFilePath))
  return phone.keptFile(localFilePath)
}

/** Resolves within ten seconds, at worst with the network address; a slower download serves the next start. */
export async function showable(media: LaunchMedia): Promise<ShownMedia> {
  const stored: StoredMedia | '' = uni.getStorageSync(STORED)
  if (stored && stored.localFilePath && same(stored.versionCode, media.versionCode)) {
    const kept = await phone.keptFile(stored.localFilePath).catch(() => undefined)
    if (kept)
      return { ...stored, ...media, source: kept }
  }
  const waiting = setTimeout(bound(() => showToast('资源加载中', { icon: 'loading', duration: 10_000 })), 300)
  const downloading = download(media)
  quietly(downloading)
  const source = await Promise.race([
    downloading.catch(() => undefined),
    new Promise<undefined>(done => setTimeout(done, 10_000)),
  ])
  clearTimeout(waiting)
  uni.hideToast()
  return { ...media, source: source ?? media.fileName }
}
