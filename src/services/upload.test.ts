import { beforeEach, expect, it, vi } from 'vitest'
import { answerRequests, ok } from '../test/uni'
import * as session from './session'
import { pickPictures, uploadFileApi2, uploadPic, uploadPictures } from './upload'

const policy = { accessId: 'a', policy: 'p', signature: 's', dir: 'files/', host: 'https://store', expire: Date.now() + 600_000 }
/** Files whose name holds a status get it as their answer; the later ones are faster. */
const store = ({ filePath, formData, success }: any) => setTimeout(() => success({ statusCode: Number(/\d{3}/.exec(filePath)?.[0] ?? 204) }), formData.key.includes('.c') ? 0 : 5)

beforeEach(() => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  answerRequests(() => ok(policy))
  Object.assign(uni, { uploadFile: vi.fn(store) })
})

const pick = (...tempFilePaths: string[]) => Object.assign(uni, { chooseImage: ({ success }: any) => success({ tempFilePaths }) })

it('names each file anew, with its suffix, and fails unless the store has taken it', async () => {
  expect(await uploadFileApi2('_doc/a.b/photo.jpg')).toMatch(/^files\/\d{13,}\.jpg$/)
  expect(await uploadFileApi2('blob:https://a.b/photo')).toMatch(/^files\/\d{13,}$/)
  await expect(uploadFileApi2('200.jpg')).rejects.toThrow('上传失败，请重试')
})

it('keeps the order in which pictures were picked, and those that arrived beside one that failed', async () => {
  pick('1.a', '2.b', '3.c', '4.d')
  const pictures = await uploadPictures(await pickPictures({ max: 3 }))
  expect(pictures.map(({ local }) => local)).toEqual(['1.a', '2.b', '3.c'])
  expect(new Set(pictures.map(({ key }) => key)).size).toBe(3)
  expect((await uploadPictures(['1.a', '500.b', '3.c'])).map(({ local }) => local)).toEqual(['1.a', '3.c'])
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '上传失败，请重试' }))
  await expect(uploadPictures(['500.b'])).rejects.toThrow('上传失败，请重试')
})

it.each([
  ['{"code":10000,"queryResult":{"list":["https://shop/a.png"]}}', 'https://shop/a.png'],
  ['{"code":20001,"message":"x"}', undefined],
  ['{"code":10000,"queryResult":{"list":[]}}', undefined],
  ['<html>', undefined],
])('the shop answers an upload with %s: %s', async (data, address) => {
  Object.assign(uni, { uploadFile: ({ success }: any) => success({ statusCode: 200, data }) })
  await (address ? expect(uploadPic('a.png')).resolves.toBe(address) : expect(uploadPic('a.png')).rejects.toThrow('上传失败，请重试'))
})
