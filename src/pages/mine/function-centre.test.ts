/*
 * Checks which entries the tab gets and in what order, and where opening one leads. Requests are
 * answered by a function, so functionCentre does its own filtering and sorting on the served
 * entries. A user is logged in before each test, because without a login the vehicle is not asked
 * for and the connected car's entry stays hidden. Links and the plug-in are replaced by spies,
 * since openEntry returns nothing to look at.
 */
import type { FuncEntry } from '@/services/api/mine'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { phone } from '@/platform'
import { openLink } from '@/services/navigation'
import * as session from '@/services/session'
import { answerRequests, ok } from '@/test/uni'
import { functionCentre, openEntry } from './function-centre'

vi.mock('@/services/navigation', async original => ({ ...await original<object>(), openLink: vi.fn() }))

function logIn() {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  session.setUserInfo({ id: 7 })
}
/**
 * The name repeats the order number, so the tests can read the order from the names alone.
 */
const entry = (appUrl?: string, displayOrder: string | number = 1): FuncEntry => ({ name: String(displayOrder), icon: '', appUrl, displayOrder })

beforeEach(logIn)

describe('the entries', () => {
  function served(entries: FuncEntry[] | null, vehicle: () => unknown = () => null) {
    answerRequests(({ url }) => url.includes('/funcCenter') ? ok(entries) : ok(vehicle()))
    return functionCentre().then(entries => entries.map(({ name }) => name))
  }

  it('stand in the order of their numbers', async () => {
    // The numbers come as text here: sorted as text, 10 would stand before 2.
    expect(await served([entry('/a', '2'), entry('/b', '10'), entry('/c', '1')])).toEqual(['1', '2', '10'])
    expect(await served(null)).toEqual([])
  })

  it.each([
    ['a connected vehicle', () => ({ isRental: '88011001' }), ['1', '2']],
    ['another vehicle', () => ({ isRental: '88011002' }), ['2']],
    ['no vehicle', () => null, ['2']],
    ['no answer', () => { throw new Error('request:fail') }, ['2']],
  ])('hold the connected car\'s for who has %s', async (_, vehicle, names) => {
    // The first entry is the connected car's, so its 1 is missing wherever no such vehicle is
    // found, even when the request fails.
    expect(await served([entry('smartCouplet', 1), entry('/a', 2)], vehicle)).toEqual(names)
  })
})

describe('an entry', () => {
  const showPageWithOptions = vi.fn()
  vi.spyOn(phone, 'plugin').mockReturnValue({ showPageWithOptions })

  // The order list opens in the app because its link contains /pagesShop, one of the app's own
  // routes. The online service is a keyword that is exchanged for a page.
  it.each([
    ['/pagesMine/order/index', 'tree', '/pagesMine/order/index'],
    ['/pagesMine/equity-center/index', 'app', '/pagesMine/equity-center/index'],
    ['/pagesShopOrder/order/orderList?type=1', 'app', '/pagesShopOrder/order/orderList?type=1'],
    ['onlineService', 'app', '/pagesMine/contact/online-service'],
  ])('%s opens in the %s', (appUrl, page, link) => {
    openEntry(entry(appUrl))
    expect(openLink).toHaveBeenCalledWith(link, { page })
  })

  it('of the connected car opens the plug-in', () => {
    openEntry(entry('smartCouplet'))
    expect(showPageWithOptions).toHaveBeenCalledWith({ pageName: 'Me' })
    expect(openLink).not.toHaveBeenCalled()
  })

  it('without a link says so', () => {
    openEntry(entry(''))
    expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '未配置业务链接' }))
  })
})
