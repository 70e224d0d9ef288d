/*
 * Both actions call `order()` when they run, so they work on the order as the page holds it then.
 * `edit` asks the shop for permission only if the order has no title yet, and then opens the form;
 * `download` keeps the file on the phone first and opens it from there.
 */
import type { ShopInvoiceRecord, ShopOrderRecord } from '@/services/api/orders'
import { useAction } from '@/composables/use-action'
import { phone } from '@/platform'
import { pause } from '@/platform/pause'
import { checkInvoice } from '@/services/api/after-sales'
import { Failure, quietly } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { ask, showLongToast } from '@/services/notices/messages'
import { same } from '@/services/words/constant'
import { readJson } from '@/services/words/texts'

/**
 * Without a readable title this is undefined, which `edit` takes as a first request.
 */
export const invoiceOf = ({ invoiceInfo }: ShopOrderRecord) => readJson<ShopInvoiceRecord | undefined>(invoiceInfo, undefined)

/** The invoice of an order: its title, or the way to ask for one, and the file once there is one. */
export function useInvoice(order: () => ShopOrderRecord) {
  const edit = useAction(async () => {
    const { orderId } = order()
    const invoice = invoiceOf(order())
    if (!invoice) {
      const answer = await withLoading(quietly(checkInvoice({ orderId }), undefined))
      // The verdict stands in the list, beside it, or beside the code.
      const verdict = answer && [answer.queryResult.list[0], answer.queryResult, answer].find(part => part && 'status' in part) as { status?: number, reason?: string } | undefined
      // An answer passes only with status 1. If the check itself failed there is no answer, and
      // the form opens all the same.
      if (answer && !same(verdict?.status, 1))
        return ask({ text: verdict?.reason || '该订单暂不支持开票', cancel: '' })
    }
    open('/pagesShopOrder/order/invoice', { orderId, obj: invoice })
  })

  const download = useAction(async () => {
    // The order must have its file's URL by now; nothing here checks for it.
    const path = await withLoading(phone.keepFile(order().invoiceUrl!)).catch(() => {
      throw new Failure('失败请重新下载')
    })
    showLongToast(`文件已保存：${path}`, { mask: true })
    // Leaves three seconds to read the path before the file covers the page.
    await pause(3000)
    await phone.openFile(path)
  })

  return { edit, download }
}
