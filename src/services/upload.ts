/** Files go from the phone straight to the file store, which takes them under a policy of the back end. */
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

/** Uploads a file as it is and tells its key in the store. */
export async function uploadFileApi2(filePath: string, ending = ''): Promise<string> {
  const { accessId: OSSAccessKeyId, policy, signature, dir, host } = await getOssParams()
  // Pictures that go up together would share a millisecond.
  const key = `${dir}${Date.now()}${Math.floor(Math.random() * 1e6)}${getSuffix(filePath)}${ending}`
  return new Promise((done, fail) => uni.uploadFile({
    url: host,
    filePath,
    name: 'file',
    formData: { policy, OSSAccessKeyId, signature, key },
    success: ({ statusCode }) => statusCode === 204 ? done(key) : fail(new Failure('上传失败，请重试')),
    fail: ({ errMsg }) => fail(new Failure('上传失败，请重试', false, errMsg)),
  }))
}

/** Uploads a picture. */
export const uploadFileApi = (filePath: string) => uploadFileApi2(filePath, '.png')

/** Uploads a picture and tells the address at which everybody sees it. */
export const uploadPicture = async (filePath: string) => `${config.fileUrl}/${await uploadFileApi(filePath)}`

interface Pick {
  max?: number
  sourceType?: ('album' | 'camera')[]
}

export interface Uploaded {
  /** The key in the file store */
  key: string
  /** The file on the phone, to show it at once */
  local: string
}

/** Lets the user pick pictures; there are none when he gave up. */
export function pickPictures({ max = 1, sourceType = ['album', 'camera'] }: Pick = {}) {
  return aside(() => new Promise<string[]>(done => uni.chooseImage({
    count: Math.min(max, 9),
    sizeType: ['compressed'],
    sourceType,
    success: ({ tempFilePaths }) => done(([] as string[]).concat(tempFilePaths).slice(0, max)),
    fail: () => done([]),
  })))
}

/**
 * Lets the user pick pictures and uploads them; they come in the order in which he picked them.
 * One that fails does not take the others with it.
 */
export async function pickAndUpload(options?: Pick): Promise<Uploaded[]> {
  const paths = await pickPictures(options)
  let failure: Failure | undefined
  const pictures = await Promise.all(paths.map(local => uploadFileApi(local).then(key => ({ local, key }), reason => void (failure = reason))))
  const uploaded = pictures.filter(picture => picture !== undefined)
  if (failure && !uploaded.length)
    throw failure
  failure?.tell()
  return uploaded
}
