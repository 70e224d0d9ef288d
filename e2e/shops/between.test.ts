import type { Page } from 'playwright-core'
import type { Left, Unheard } from '../between'
import { it } from 'vitest'
import { leave, lose } from '../between'

const button = (page: Page, text: string) => page.locator('.app-button:visible', { hasText: text }).last()
const yes = (page: Page) => page.locator('.app-dialog:visible').getByText('确定', { exact: true }).tap()
const order = '/pagesShopOrder/order/orderDetail?id='

it.each<[string, Left]>([
  ['a refund', { route: `${order}88001`, act: page => button(page, '申请退款').tap(), path: '/quroRefundOrderMain/findList' }],
  ['a payment', { route: `${order}88002`, act: page => button(page, '立即支付').tap(), path: '/secondPayOrder' }],
])('whoever steps back from %s is left alone', (_, road) => leave(road))

it.each<[string, Unheard]>([
  ['a cancelled order', {
    route: `${order}88002`,
    act: async (page) => {
      await button(page, '取消订单').tap()
      await yes(page)
    },
    path: '/cancelOrder',
    shows: page => page.locator('.state-text', { hasText: '已取消' }).waitFor(),
  }],
])('without an answer %s shows as it is', (_, road) => lose(road))
