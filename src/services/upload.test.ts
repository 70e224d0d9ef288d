import { beforeEach, expect, it, vi } from 'vitest'
import { answerRequests, ok } from '../test/uni'
import * as session from './session'
import { pickAndUpload, pickPictures, uploadFileApi2, uploadPic, uploadPictures } from './upload'

/**
 * Expires ten minutes ahead, so getOssParams may reuse it once stored.
 */
const policy = { accessId: 'a', policy: 'p', signature: 's', dir: 'files/', host: 'https://store', expire: Date.now() + 600_000 }
/** Files whose name holds a status get it as their answer; the later ones are faster. */
function store({ filePath, formData, success, complete }: any) {
  // The success handler runs as the argument of complete, hence before it. Without three digits in
  // the name the status is 204, the one uploadFileApi2 accepts.
  setTimeout(() => complete(success({ statusCode: Number(/\d{3}/.exec(filePath)?.[0] ?? 204) })), formData.key.includes('.c') ? 0 : 5)
  return task()
}
/**
 * An upload must return both methods, as send subscribes to progress at once and aborts after
 * silence.
 */
const task = (abort = () => {}, onProgressUpdate = (_: () => void) => {}) => ({ abort, onProgressUpdate })

beforeEach(() => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  answerRequests(() => ok(policy))
  Object.assign(uni, { uploadFile: vi.fn(store) })
})

const pick = (...tempFilePaths: string[]) => Object.assign(uni, { chooseImage: ({ success }: any) => success({ tempFilePaths }) })

it('names each file anew, with its suffix, and fails unless the store has taken it', async () => {
  expect(await uploadFileApi2('_doc/a.b/photo.jpg')).toMatch(/^files\/\d{13,}\.jpg$/)
  // The last dot belongs to the host, before a slash, so there is no suffix.
  expect(await uploadFileApi2('blob:https://a.b/photo')).toMatch(/^files\/\d{13,}$/)
  await expect(uploadFileApi2('200.jpg')).rejects.toThrow('上传失败，请重试')
})

it('keeps the order in which pictures were picked, and those that arrived beside one that failed', async () => {
  pick('1.a', '2.b', '3.c', '4.d')
  const pictures = await uploadPictures(await pickPictures({ max: 3 }))
  expect(pictures.map(({ local }) => local)).toEqual(['1.a', '2.b', '3.c'])
  // Keys must differ even for uploads begun in the same millisecond; the random part sees to that.
  expect(new Set(pictures.map(({ key }) => key)).size).toBe(3)
  expect((await uploadPictures(['1.a', '500.b', '3.c'])).map(({ local }) => local)).toEqual(['1.a', '3.c'])
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '上传失败，请重试' }))
  await expect(uploadPictures(['500.b'])).rejects.toThrow('上传失败，请重试')
})

it('takes a picture that was lost on the way up a second time, in its old place', async () => {
  const lost = new Set(['2.b'])
  Object.assign(uni, { uploadFile: (file: any) => {
    // Deleting succeeds just once, so the first try of 2.b fails and the second reaches the store.
    if (!lost.delete(file.filePath))
      return store(file)
    setTimeout(() => file.complete(file.fail({ errMsg: 'uploadFile:fail' })))
    return task()
  } })
  expect((await uploadPictures(['1.a', '2.b', '3.c'])).map(({ local }) => local)).toEqual(['1.a', '2.b', '3.c'])
  expect(uni.showToast).not.toHaveBeenCalled()
})

it('says that only nine pictures are taken at once', async () => {
  pick(...Array.from({ length: 12 }, (_, i) => `${i}.a`))
  expect(await pickAndUpload({ max: 9 })).toHaveLength(9)
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '最多只能上传9张图片' }))
})

it('waits for a slow film as long as it moves, and no longer', async () => {
  vi.useFakeTimers()
  let moves = () => {}
  const abort = vi.fn()
  Object.assign(uni, { uploadFile: () => task(abort, tell => moves = tell) })
  const failed = vi.fn()
  uploadFileApi2('film.mp4').catch(failed)
  // Lets the policy arrive and the upload begin, so that `moves` is connected.
  await vi.advanceTimersByTimeAsync(0)
  // Twenty steps of 50 s make 1000 s in all, yet no gap reaches the 60 s of silence that end an
  // upload.
  for (let minute = 0; minute < 20; minute++) {
    await vi.advanceTimersByTimeAsync(50_000)
    moves()
  }
  expect(abort).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(abort).toHaveBeenCalled()
  // Some phones say nothing of it.
  expect(failed).toHaveBeenCalled()
  vi.useRealTimers()
})

it.each([
  ['{"code":10000,"queryResult":{"list":["https://shop/a.png"]}}', 'https://shop/a.png'],
  ['{"code":20001,"message":"x"}', undefined],
  ['{"code":10000,"queryResult":{"list":[]}}', undefined],
  ['<html>', undefined],
])('the shop answers an upload with %s: %s', async (data, address) => {
  Object.assign(uni, { uploadFile({ success }: any) {
    setTimeout(success, 0, { statusCode: 200, data })
    return task()
  } })
  await (address ? expect(uploadPic('a.png')).resolves.toBe(address) : expect(uploadPic('a.png')).rejects.toThrow('上传失败，请重试'))
})
