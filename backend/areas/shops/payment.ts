/** Payments: orders, their results, and the two web pages that take the user there, the gateway's and the one that waits. */
import { app, main, Refusal } from '../../server'
import { webPage } from '../../web-page'
import { keep, picture, world } from '../../world'

const PAID = 97531004
const FAILED = 97531005
/**
 * Stands for no answer yet: nothing has been filed for the order, or its notice is still on the
 * way.
 */
const OPEN = 97531001

/**
 * The key is the bill type and the order number with a space between, so equal numbers of
 * different types don't mix. known is the time in ms from which the result may be seen.
 */
const results = keep(() => new Map<string, { code: number, known: number }>())

/** The notice of a payment, which may come `late`, after so many ms. */
export function settle(billType: string, orderNo: string, paid = true, late = 0) {
  // A later result replaces the earlier one, so an order that was cancelled can still be paid.
  // With late at 5000 the code is stored now but stays hidden for five seconds.
  results.now.set(`${billType} ${orderNo}`, { code: paid ? PAID : FAILED, known: Date.now() + late })
}

function resultOf(billType: string, orderNo: string) {
  const result = results.now.get(`${billType} ${orderNo}`)
  // Lateness is a comparison with the clock at reading time, so no timer has to run.
  return result && result.known <= Date.now() ? result.code : OPEN
}
/**
 * The orders of the shop ask this when they are read; a result still under way counts as unpaid.
 */
export const isPaid = (billType: string, orderNo: string) => resultOf(billType, orderNo) === PAID

main.post('/pay/v1/quickOrder', ({ body: { tradeId, clientType, goodsUrl } }) => {
  if (!['40', '44'].includes(String(clientType)))
    throw new Refusal(500, '不支持的支付方式')
  // Hands the query of goodsUrl on to the gateway page. It has to have one, since clientType is
  // appended with & and relies on the ? that search brings. A missing tradeId is answered with a
  // message, not a refusal.
  return tradeId ? { data: { reqUrl: `${world.origin}/gateway${new URL(goodsUrl).search}&clientType=${clientType}` } } : { message: '交易号不存在' }
})
main.get('/app/common/getPayResult', ({ query: { billType, billCode } }) => resultOf(billType, billCode))

main.get('/loginpage/v1/wechatAppletLogin', ({ query }) => `openid-of-${query.jsCode}`)
main.post('/pay/v1/orderWechat', ({ body }) => {
  if (!body.openId)
    throw new Refusal(500, '缺少微信用户标识')
  // content is JSON inside the JSON answer, so the receiver parses it a second time. The timestamp
  // is in seconds, hence the division.
  return { data: { content: JSON.stringify({ timestamp: Math.floor(Date.now() / 1000), noncestr: 'quro', package: `prepay_id=${body.tradeId}`, signType: 'MD5', sign: 'signature', appid: body.shopAppid }) } }
})

const letter = () => '"感谢您选择 Quro。&nbsp;从今天起，山野多了一位同路人。\n\n我们会认真造好您的车，也期待在下一段路上与您相遇。"'
main.get('/zvk/MaterialConfig/v2/getLetterOfThanks/', letter)
main.get('/zvk/MaterialConfig/v2/getLetterOfThanks/{id}', letter)
// Any gender other than the one code, an unset one included, gets 先生.
main.get('/orderDetail/v1/thanksLetter/{id}', ({ me }) => ({ custName: me.nickName, sex: me.gender === 10061002 ? '女士' : '先生', file: picture('car', 'thanks', 480, 280), groupName: 'Quro' }))

/**
 * Puts params in front of the script, so that both pages built with it report the same order
 * number and bill type. The scripts also use query and tell without declaring them, so they depend
 * on webPage for both.
 */
const page = (title: string, body: string, script: string) => webPage(title, body, `const params = { orderNo: query.orderNo, billType: query.billType }\n${script}`)

// The choice is told first, then the result is posted, and the last tell waits for that post. A
// listener that asks for the result on hearing it therefore finds it filed already.
app.get('/gateway', c => c.html(page('收银台', '<h2>收银台</h2><p id="order"></p><button onclick="settle(true)">支付</button><button onclick="settle(false)">取消</button>', `
document.getElementById('order').textContent = '订单编号 ' + query.orderNo
async function settle(paid) {
  tell({ action: 'optionClick', params: { ...params, payMethod: query.clientType === '44' ? 'alipay' : 'union' } })
  await fetch('/gateway', { method: 'POST', body: JSON.stringify({ ...params, paid }) })
  // Not every page that shows this one listens.
  if (paid) document.body.innerHTML = '<h2>支付成功</h2>'
  tell({ params })
}`)))
app.post('/gateway', async (c) => {
  const { paid, billType, orderNo } = await c.req.json()
  settle(billType, orderNo, paid)
  return c.json(true)
})

// What the app's played phone shows of WeChat and Alipay
for (const [path, title] of [['/wechat', '微信支付'], ['/alipay', '支付宝']]) {
  // The answer sends the whole query back, so from and orderNum have to be in the link that opened
  // the page.
  app.get(path, c => c.html(webPage(title, `<h1>${title}</h1><h2 id="amount"></h2><p id="order"></p>
<button onclick="answer('paid')">支付</button><button onclick="answer('cancelled')">取消</button><button onclick="answer('unsaid')">支付后自行返回</button>
<p>自行返回时，App 与商家稍后才得知支付结果。</p>`, `
document.getElementById('amount').textContent = '￥' + query.amount
document.getElementById('order').textContent = '订单编号 ' + query.orderNum
async function answer(outcome) {
  await fetch(location.pathname, { method: 'POST', body: JSON.stringify({ ...query, outcome }) })
  parent.postMessage({ leads: 'back', outcome }, '*')
}`)))
  app.post(path, async (c) => {
    const { from, orderNum, outcome } = await c.req.json()
    // Three outcomes become two results: paid counts at once, cancelled is filed as failed at
    // once, and unsaid is paid but stays open for 5000 ms, as if the notice were delayed.
    settle(from, orderNum, outcome !== 'cancelled', outcome === 'unsaid' ? 5000 : 0)
    return c.json(true)
  })
}

// Tells once straight away and then each second, so a listener that attaches late still hears it.
app.get('/quro_wap/pages/pay-wating/pay-wating', c => c.html(page('支付结果', '<h2>支付结果确认中…</h2><p>请稍候</p>', 'tell({ params })\nsetInterval(() => tell({ params }), 1000)')))
