/*
 * Checks where a tap on a message leads. `openLink` is a mock and the phone's plug-in a stub, so a
 * case is judged by the calls these two receive: a link with its options, the plug-in's page with
 * its details, or nothing.
 */
import type { MessageRecord } from '@/services/api/messages'
import { describe, expect, it, vi } from 'vitest'
import { phone } from '@/platform'
import { openLink } from '@/services/navigation'
import { openMessage } from './open-message'

// The rest of the module stays real; only `openLink` is replaced.
vi.mock('@/services/navigation', async original => ({ ...await original<object>(), openLink: vi.fn() }))

const showPageWithOptions = vi.fn()
vi.spyOn(phone, 'plugin').mockReturnValue({ showPageWithOptions })

/**
 * The sender's name is expected percent-encoded, as it stands in the finished address.
 */
const from = `from=${encodeURIComponent('消息')}`

describe('a tap on a message', () => {
  it.each<[string, Partial<MessageRecord>, ...unknown[]]>([
    ['of a road book', { jumpToUrlForcomp: '/pagesIndex/road/detail?id=1' }, `/pagesIndex/road/detail?id=1&${from}`, { page: 'tree' }],
    ['without a query', { jumpToUrlForcomp: '/pagesMine/order/index' }, `/pagesMine/order/index?${from}`, { page: 'tree' }],
    ['of an order of the shop', { jumpToUrlForcomp: '/pagesShopOrder/order/orderList' }, `/pagesShopOrder/order/orderList?${from}`, { page: 'app' }],
    ['of a medal', { jumpToUrlForcomp: '/pagesMine/medal/medal-detail?id=3' }, '/pagesMine/medal/medal-detail?id=3', { page: 'app' }],
    ['of a service booking', { msgCategory: 1, msgType: 4, jumpToUrl: '/pagesCar/maintenance/dealers?vin=V1' }, '/pagesCar/maintenance/dealers?vin=V1'],
    ['with a web address', { msgType: 1, jumpToUrl: 'https://quro.cn/a' }, 'https://quro.cn/a'],
    ['that only mentions http', { msgType: 1, jumpToUrl: 'javascript:open("http://x")' }],
    ['of another type with a web address', { msgType: 2, jumpToUrl: 'https://quro.cn/a' }],
    ['that leads nowhere', {}],
  ])('%s', (_, message, ...link) => {
    openMessage(message)
    // A row without a link leaves `link` empty and expects no call at all. The whole list is
    // compared, so a call left over from an earlier case would fail this one.
    expect(vi.mocked(openLink).mock.calls).toEqual(link.length ? [link] : [])
  })

  it.each([
    ['a record', { id: 1 }, { id: 1 }],
    ['its text', '{"id":1}', { id: 1 }],
    ['any other text', 'tyre-1', 'tyre-1'],
  ])('of the connected car hands the plug-in %s', (_, extData, options) => {
    openMessage({ msgCategory: 1, msgType: 4, extData })
    // Text that holds JSON arrives as a record, any other text unchanged.
    expect(showPageWithOptions).toHaveBeenLastCalledWith({ pageName: 'MessageDetail', options })
  })
})
