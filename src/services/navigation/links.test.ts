/*
 * Follows the links of tasks and checks two results side by side: the pages that were asked for,
 * and the part of a tab left under "pageChange" in the storage. A jump code must give both, a
 * plain path or web address only the page. The second table covers tasks for owners, where a
 * question comes before the link.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { went } from '@/test/uni'
import * as session from '../session'
import { openTaskLink } from './links'

beforeEach(() => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  // With this type of user the task for owners asks its question; the last test switches to
  // 97331001 to get past it.
  session.setUserInfo({ id: 7, userType: 97331002 })
})

describe('a task leads', () => {
  it.each([
    ['toIndexPageOffroad', '/pages/index/index', 'Offroad'],
    ['toIndexPageClubCommunity', '/pages/community/index', 'clubCommunity'],
    ['toIndexPageQuro', '/pages/quro/index', 'quro'],
    ['toIndexPageNowhere', undefined, ''],
    ['/pages/mall/index', '/pages/mall/index', ''],
    ['/pagesShopOrder/order/orderList', '/pagesShopOrder/order/orderList', ''],
    ['https://a.b/c?d=1&e=2', '/pages/webview/webview?url=https%3A%2F%2Fa.b%2Fc%3Fd%3D1%26e%3D2', ''],
    ['https://a.b/quro_wap/pages/near-shop/index', '/pages/webview/index?url=https://a.b/quro_wap/pages/near-shop/index', ''],
    ['/pagesMine/invite/index', '/pagesMine/invite/index', ''],
    ['/pagesMine/equity-center/index', '/pagesMine/equity-center/index', ''],
  ])('from %s to %s', (jumpUrl, page, part) => {
    // Needs no await: without the question, openTaskLink reaches its jump before it first gives up
    // control.
    openTaskLink({ jumpUrl })
    expect([went(), uni.getStorageSync('pageChange')]).toEqual([page ? [page] : [], part])
  })

  it.each([[true, ['/pages/quro/index'], 'quro'], [false, [], '']])('nobody without a vehicle to what is for owners; does he want one: %s', async (confirm, pages, part) => {
    // Answers the question at once, so that the awaited call can run to its end.
    vi.mocked(uni.showModal).mockImplementation((options => options!.success!({ confirm } as UniApp.ShowModalRes)) as typeof uni.showModal)
    const task = { jumpUrl: '/pagesMine/invite/index', isOnlyOwner: '12781001' }
    await openTaskLink(task)
    expect(uni.showModal).toHaveBeenCalledWith(expect.objectContaining({ content: '您还不是车主，成为车主解锁更多任务' }))
    expect([went(), uni.getStorageSync('pageChange')]).toEqual([pages, part])
    session.setUserInfo({ userType: 97331001 })
    await openTaskLink(task)
    // The same task now leads to its own page. The list is not in order of time: the page opened
    // last stands first.
    expect(went()).toEqual([task.jumpUrl, ...pages])
  })
})
