/** Files go from the phone straight to the file store, which takes them under a policy of the back end, or to the shop. */
import type { ShopResponse } from './clients/shop'
import { pause } from '@/platform/pause'
import { recall } from '@/platform/stored'
import { Failure, needed, quietly, SessionEnded } from './clients/failure'
import { main } from './clients/main'
import { config } from './config'
import { aside } from './notices/mask'

interface UploadPolicy {
  accessId: string
  policy: string
  signature: string
  dir: string
  host: string
  expire: number
}

const genSignature = main.get<UploadPolicy, void>('/app/common/genSignature', {}, 'accessId', 'policy', 'signature', 'host')

let pending: Promise<UploadPolicy> | undefined

async function getOssParams(): Promise<UploadPolicy> {
  const stored: UploadPolicy | '' = uni.getStorageSync('ossParams')
  if (stored && stored.expire > Date.now())
    return stored
  // Pictures that go up together ask once.
  pending ??= needed(genSignature()).finally(() => pending = undefined)
  const fresh = await pending
  uni.setStorageSync('ossParams', fresh)
  return fresh
}

/** Where everybody sees what the store holds under a key */
const addressOf = (key: string) => `${config.fileUrl}/${key}`

/** From the last "." of the file's name to its end. */
export const getSuffix = (path: string) => /\.[^./]*$/.exec(path)?.[0] ?? ''

/** s in which nothing moves before an upload has failed. A film may take a quarter of an hour in the mountains, and arrives all the same. */
const SILENCE = 60
/** ms */
const LONGEST = 900_000

/** Sends a file and returns what the answer says of it, or fails when that is nothing. */
function send(file: Pick<UniApp.UploadFileOption, 'url' | 'filePath' | 'formData' | 'header'>, read: (answer: { statusCode: number, data: string }) => string | undefined) {
  return new Promise<string>((done, fail) => {
    const failed = (detail: unknown) => fail(new Failure('上传失败，请重试', false, detail))
    let still = 0
    // Second by second: a phone that slept hears of what has moved only after it has woken.
    const clock = setInterval(() => {
      if (++still < SILENCE)
        return
      task.abort()
      // Not every phone tells of an upload that was given up.
      failed('silence')
      clearInterval(clock)
    }, 1000)
    const task = uni.uploadFile({
      ...file,
      name: 'file',
      timeout: LONGEST,
      success(answer) {
        const stored = read(answer)
        stored ? done(stored) : failed(answer)
      },
      fail: ({ errMsg }) => failed(errMsg),
      complete: () => clearInterval(clock),
    })
    task.onProgressUpdate(() => still = 0)
  })
}

/** The phone's own files, and where the store shows them */
const stored = new Map<string, string>()

/** A text in which nothing depends on files of the phone, which may be gone with the page that picked them. */
export function lasting(text: string): string {
  for (const [local, address] of stored)
    text = text.split(local).join(address)
  return text
}

/** Uploads a file as it is and tells its key in the store. */
export async function uploadFileApi2(filePath: string, ending = ''): Promise<string> {
  const { accessId: OSSAccessKeyId, policy, signature, dir, host } = await getOssParams()
  // Pictures that go up together would share a millisecond.
  const key = `${dir}${Date.now()}${Math.floor(Math.random() * 1e6)}${getSuffix(filePath)}${ending}`
  await send({ url: host, filePath, formData: { policy, OSSAccessKeyId, signature, key } }, ({ statusCode }) => statusCode === 204 ? key : undefined)
  stored.set(filePath, addressOf(key))
  return key
}

/** Uploads a picture. */
export const uploadFileApi = (filePath: string) => uploadFileApi2(filePath, '.png')

/** Uploads a picture and tells the address at which everybody sees it. */
export const uploadPicture = async (filePath: string) => addressOf(await uploadFileApi(filePath))

/** The same for one that also serves as it is, and does so after 5 s: nobody waits long for what is there. */
export const uploadedInTime = (filePath: string) => Promise.race([uploadPicture(filePath), pause(5000).then(() => filePath)])

/** It serves even if the store refuses it. */
export const uploadedOrOwn = (filePath: string) => quietly(uploadedInTime(filePath), filePath)

function storedByShop(text: string): string | undefined {
  try {
    const { code, queryResult }: ShopResponse<string> = JSON.parse(text)
    return code === 10000 ? queryResult.list[0] : undefined
  }
  catch {}
}

/** Uploads a picture to the shop and tells its address there. */
export function uploadPic(filePath: string): Promise<string> {
  const token = recall('shop_token')
  return send({ url: `${config.baseShopUrl}/uploadPic`, filePath, header: token ? { Authorization: token } : {} }, ({ data }) => storedByShop(data))
}

interface PickOptions {
  max?: number
  sourceType?: ('album' | 'camera')[]
}

export interface Uploaded {
  /** The key in the file store, or the address in the shop */
  key: string
  /** The file on the phone, to show it at once */
  local: string
}

/** The files that the user picks; there are none when he gave up. */
function pick(open: (done: (paths: string[]) => void) => void) {
  return aside(() => new Promise<string[]>((done) => {
    open(done)
    // Older web views do not tell that a picker was closed; whoever touches the page again has closed it.
    if (typeof document !== 'undefined')
      document.addEventListener('touchstart', () => done([]), { once: true, capture: true })
  }))
}

const MOST = 9

function pickAny({ max = 1, sourceType = ['album', 'camera'] }: PickOptions) {
  return pick(done => uni.chooseImage({
    // A web view's album knows no limit, and the framework would drop the rest without a word.
    count: max > 1 && ['h5', 'app-web'].includes(TARGET) ? 99 : Math.min(max, MOST),
    sizeType: ['compressed'],
    sourceType,
    success: ({ tempFilePaths }) => done(([] as string[]).concat(tempFilePaths)),
    fail: () => done([]),
  }))
}

export const pickPictures = async (options: PickOptions = {}) => (await pickAny(options)).slice(0, Math.min(options.max ?? 1, MOST))

export const pickVideo = () => pick(done => uni.chooseVideo({ success: ({ tempFilePath }) => done([tempFilePath]), fail: () => done([]) }))

/** Uploads pictures, which keep their order. One that fails does not take the others with it. */
export async function uploadPictures(paths: string[], upload = uploadFileApi): Promise<Uploaded[]> {
  let failure: Failure | undefined
  // On a bad connection most arrive with the second try, and one that is put in later would stand at the end.
  const again = (local: string) => (reason: unknown) => reason instanceof SessionEnded ? Promise.reject(reason) : upload(local)
  const pictures = await Promise.all(paths.map(local => upload(local).catch(again(local)).then(key => ({ local, key }), reason => void (failure = reason))))
  const uploaded = pictures.filter(picture => picture !== undefined)
  if (failure && !uploaded.length)
    throw failure
  failure?.tell()
  return uploaded
}

/** Lets the user pick pictures and uploads them, to the file store if nothing else is said. */
export async function pickAndUpload({ upload, ...options }: PickOptions & { upload?: typeof uploadFileApi } = {}) {
  const most = Math.min(options.max ?? 1, MOST)
  const paths = await pickAny(options)
  const pictures = await uploadPictures(paths.slice(0, most), upload)
  if (paths.length > most)
    new Failure(`最多只能上传${most}张图片`).tell()
  return pictures
}
