/** Files go from the phone straight to the file store, which takes them under a policy of the back end, or to the shop. */
import type { ShopResponse } from './clients/shop'
import { Failure, needed } from './clients/failure'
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

const genSignature = main.get<UploadPolicy, void>('/app/common/genSignature')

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

/** From the last "." of the file's name to its end. */
export const getSuffix = (path: string) => /\.[^./]*$/.exec(path)?.[0] ?? ''

/** Sends a file and returns what the answer says of it, or fails when that is nothing. */
function send(file: Pick<UniApp.UploadFileOption, 'url' | 'filePath' | 'formData' | 'header'>, read: (answer: { statusCode: number, data: string }) => string | undefined) {
  return new Promise<string>((done, fail) => {
    const failed = (detail: unknown) => fail(new Failure('上传失败，请重试', false, detail))
    uni.uploadFile({
      ...file,
      name: 'file',
      success(answer) {
        const stored = read(answer)
        stored ? done(stored) : failed(answer)
      },
      fail: ({ errMsg }) => failed(errMsg),
    })
  })
}

/** Uploads a file as it is and tells its key in the store. */
export async function uploadFileApi2(filePath: string, ending = ''): Promise<string> {
  const { accessId: OSSAccessKeyId, policy, signature, dir, host } = await getOssParams()
  // Pictures that go up together would share a millisecond.
  const key = `${dir}${Date.now()}${Math.floor(Math.random() * 1e6)}${getSuffix(filePath)}${ending}`
  return send({ url: host, filePath, formData: { policy, OSSAccessKeyId, signature, key } }, ({ statusCode }) => statusCode === 204 ? key : undefined)
}

/** Uploads a picture. */
export const uploadFileApi = (filePath: string) => uploadFileApi2(filePath, '.png')

/** Uploads a picture and tells the address at which everybody sees it. */
export const uploadPicture = async (filePath: string) => `${config.fileUrl}/${await uploadFileApi(filePath)}`

function storedByShop(text: string): string | undefined {
  try {
    const { code, queryResult }: ShopResponse<string> = JSON.parse(text)
    return code === 10000 ? queryResult.list[0] : undefined
  }
  catch {}
}

/** Uploads a picture to the shop and tells its address there. */
export function uploadPic(filePath: string): Promise<string> {
  const token = uni.getStorageSync('shop_token')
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

export function pickPictures({ max = 1, sourceType = ['album', 'camera'] }: PickOptions = {}) {
  return pick(done => uni.chooseImage({
    count: Math.min(max, 9),
    sizeType: ['compressed'],
    sourceType,
    success: ({ tempFilePaths }) => done(([] as string[]).concat(tempFilePaths).slice(0, max)),
    fail: () => done([]),
  }))
}

export const pickVideo = () => pick(done => uni.chooseVideo({ success: ({ tempFilePath }) => done([tempFilePath]), fail: () => done([]) }))

/** Uploads pictures, which keep their order. One that fails does not take the others with it. */
export async function uploadPictures(paths: string[], upload = uploadFileApi): Promise<Uploaded[]> {
  let failure: Failure | undefined
  const pictures = await Promise.all(paths.map(local => upload(local).then(key => ({ local, key }), reason => void (failure = reason))))
  const uploaded = pictures.filter(picture => picture !== undefined)
  if (failure && !uploaded.length)
    throw failure
  failure?.tell()
  return uploaded
}

/** Lets the user pick pictures and uploads them, to the file store if nothing else is said. */
export const pickAndUpload = async ({ upload, ...options }: PickOptions & { upload?: typeof uploadFileApi } = {}) => uploadPictures(await pickPictures(options), upload)
