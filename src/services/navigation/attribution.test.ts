/*
 * Checks that `scannedPoster` returns the poster's page, or an empty text when the server has none
 * or fails, and whom it credits. `scan` answers the request and returns the page together with the
 * queries sent.
 */
import { expect, it } from 'vitest'
import { answerRequests, ok } from '@/test/uni'
import * as session from '../session'
import { scannedPoster } from './attribution'

const route = '/pagesCar/make-drive/index'

function scan(scene: string, answer: () => unknown) {
  const asked: string[] = []
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  answerRequests(({ url }) => {
    asked.push(new URL(url).search.split('&clientId')[0])
    return ok(answer())
  })
  return scannedPoster(scene, route).then(page => [page, ...asked])
}

it('a scanned poster tells its page, and is credited to the user or leads a visitor to the login', async () => {
  expect(await scan('posterCode%3D42', () => 'pagesIndex/road/detail?id=1')).toEqual(['pagesIndex/road/detail?id=1', '?posterId=42&userId='])
  // The scene is encoded once more, "%3D" to "%253D", so that decoding the address once gives it
  // back unchanged.
  expect(uni.getStorageSync('LOGIN_REDIRECT_INFO').targetUrl).toBe(`${route}?scene=posterCode%253D42`)

  session.setUserInfo({ id: 7 })
  expect(await scan('posterId=42', () => null)).toEqual(['', '?posterId=42&userId=7'])
  expect(await scan('posterId=42', () => {
    throw new Error('request:fail')
  })).toEqual(['', '?posterId=42&userId=7'])
  // Only the visitor's scan opened the login.
  expect(uni.navigateTo).toHaveBeenCalledOnce()
})
