/*
 * Checks that a whole address of the page tree is reduced to the app's own path, and that other
 * addresses come back unchanged. The first two tables call pagePath directly. The last one sends
 * such addresses through the three functions that open links, to show that they give the same page
 * as the bare path would.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { arrived } from '@/platform/rest'
import { went } from '@/test/uni'
import { config } from '../config'
import { setTokenExpireTime, setUserInfo, setUserToken } from '../session'
import { withQuery } from '../words/address'
import { messageJump, open, openLink } from './index'
import { pagePath } from './page-path'

const { nestedH5URL: site, H5URL } = config
const tree = `${site}/quro_new_h5`
/**
 * Another field stands before the url, so it has to be read by its name and not by its position.
 */
const inside = (frame: string, url: string) => `/pages/${frame}?t=1&url=${encodeURIComponent(url)}`

// The mark from=share goes, yet from=shared stays, and "%26" is not decoded on the way. The host
// may be in capitals. The last row has a frame within a frame: each one's url is followed in turn
// until /pages/login/logout is reached.
it.each([
  [`${tree}/pagesIndex/road/detail?id=1&title=a%26b&from=share`, '/pagesIndex/road/detail?id=1&title=a%26b'],
  [`${tree}/pages/mall/index?from=share&a=1`, '/pages/mall/index?a=1'],
  [`${tree}/pagesMine/x?from=shared`, '/pagesMine/x?from=shared'],
  [tree.toUpperCase().replace('/QURO_NEW_H5', '/quro_new_h5/pages/mine/index'), '/pages/mine/index'],
  [inside('webview/index', `${tree}/pagesMine/x?a=1`), '/pagesMine/x?a=1'],
  [tree + inside('startup/startup-h5', inside('webview/webview', `${tree}/pages/login/logout`)), '/pages/login/logout'],
])('%s leads to %s', (address, path) => expect(pagePath(address)).toBe(path))

// A bare path keeps its from=share, since the mark is cut only from whole addresses. The others
// merely contain the tree's folder or begin like its site: the host after "@" or with a longer
// ending is a different one, and a frame around it stays a frame.
it.each([
  '/pagesMine/x?from=share',
  `${H5URL}/quro_wap/pages/near-shop/index`,
  `${site}/quro_wap/pages/x?back=/quro_new_h5/pagesMine/x`,
  `${site}.stranger.cn/quro_new_h5/pagesMine/x`,
  `${site}@stranger.cn/quro_new_h5/pagesMine/x`,
  inside('webview/webview', 'https://stranger.cn/quro_new_h5/pagesMine/x'),
])('%s stays as it is', address => expect(pagePath(address)).toBe(address))

describe('a whole address opens as its page would', () => {
  beforeEach(() => {
    setUserToken('t')
    setTokenExpireTime(Date.now() + 86400_000)
    setUserInfo({ id: 7 })
  })

  const from = `from=${encodeURIComponent('弹窗')}`
  it.each([
    ['/pages/mall/index', '/pages/mall/index'],
    ['/pagesShop/plp/plp?a=1', `/pagesShop/plp/plp?a=1&${from}`],
    ['/pagesMine/fans/index', `/pagesMine/fans/index?${from}`],
  ])('%s, from a message %s', (path, told) => {
    const address = withQuery(tree + path, { from: 'share' })
    for (const way of [open, (link: string) => openLink(link, { web: 'none' }), messageJump]) {
      way(address)
      // Each jump is reported as finished before the next way is tried.
      arrived()
    }
    // The first two ways add nothing; only a message tells its origin, and not even that reaches a
    // tab.
    expect(went()).toEqual([path, path, told])
  })
})
