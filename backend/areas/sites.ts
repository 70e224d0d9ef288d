/** Web sites that the app shows: a campaign, the customer service's chat, and a stranger. */
import { app, main, privately } from '../server'
import { webPage } from '../web-page'
import { picture, world } from '../world'

const campaigns: Record<string, () => object> = {
  quroday_main: () => ({ name: 'Quro Day', entryImage: picture('land', 'quroday', 750, 1624), appUrl: `${world.origin.replace('//', '//campaign.')}/campaign?token={token}&from={entrySource}` }),
  quroday_topic: () => ({ appUrl: '/pagesCommunity/article/create?topic=old&from=campaign' }),
  quroday_home: () => ({ appUrl: '/pages/index/index' }),
}
// An unknown key still gets an answer, with data undefined.
privately.get('/api/config/get/{key}', ({ params }) => ({ data: campaigns[params.key]?.() }))
privately.post('/track/entry/report', () => ({}))
main.post('/VQKLink/v1/getLinkInfo', () => true)

// A button's msg names a key of campaigns; message carries text instead. topicName is encoded so
// that its characters cannot break the key=value form.
app.get('/campaign', c => c.html(webPage('Quro Day', `<img src="${picture('land', 'quroday', 750, 480)}">
<h1>Quro Day 山野同行</h1><p>带上你的爱车和故事，参与 #山野同行# 话题，赢取秋日越野营名额。</p>
<button onclick="tell({ msg: 'key=quroday_topic&topicName=' + encodeURIComponent('山野同行') })">发布我的故事</button>
<button onclick="tell({ msg: 'key=quroday_home' })">去看大家的路书</button>
<button onclick="tell({ message: '名额将在活动结束后三日内公布。' })">开奖说明</button>`)))

app.get('/stranger', c => c.html(webPage('别人的网站', '<h1>别人的网站</h1><p>这个页面不属于 Quro。</p>')))

/**
 * Built once when the module loads, then set into the page on request.
 */
const topics = ['车辆使用', '订单与售后', '活动与权益', '转人工客服'].map(topic => `<button style="display:inline-block;width:auto;margin:0 8px 8px 0;padding:8px 16px;border:0;background:#f6f7f9;color:#1e4544;font-size:14px">${topic}</button>`).join('')
app.get('/web/im/index.html', c => c.html(webPage('在线客服', `<p style="display:inline-block;padding:12px 16px;background:#f6f7f9">您好，这里是 Quro 客服中心，请问有什么可以帮您？</p><div>${topics}</div>`)))
