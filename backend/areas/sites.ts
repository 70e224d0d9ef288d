/** Web sites that the app shows: agreements of the older site, a campaign, the customer service's chat, and a stranger. */
import { app, main, privately } from '../server'
import { webPage } from '../web-page'
import { picture, world } from '../world'

const agreements: Record<string, [title: string, ...chapters: [heading: string, text: string][]]> = {
  'small-order': [
    '意向金协议',
    ['一、意向金', '您支付的意向金用于锁定车辆配置与排产顺位，可在转为定金前随时申请退还。'],
    ['二、退还', '申请通过后，意向金将在七个工作日内原路退回您的支付账户。'],
    ['三、转为定金', '确认购车后，意向金自动抵扣定金，车辆配置自转定之日起锁定。'],
  ],
  'big-order': [
    '汽车订购协议',
    ['一、订购车辆', '您订购的车型、颜色与选装以订单确认页所载内容为准。'],
    ['二、定金', '定金支付后车辆进入排产，非因我方原因取消订单的，定金不予退还。'],
    ['三、交付', '预计交付时间以门店通知为准，我们会在车辆到店后第一时间与您联系。'],
  ],
  'inviteRules': [
    '邀请规则',
    ['一、如何邀请', '将您的邀享海报、链接或邀享码分享给好友，好友注册成功即为邀请成功。'],
    ['二、奖励', '每成功邀请一位好友可获得积分奖励，好友完成试驾后另有加赠。'],
  ],
}

for (const [name, [title, ...chapters]] of Object.entries(agreements)) {
  const text = chapters.map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`).join('')
  const accept = name.endsWith('order') ? '<button onclick="tell({ event: \'sendMessage\' })">我已阅读并同意</button>' : ''
  app.get(`/quro_wap/pages/agreement/${name}`, c => c.html(webPage(title, `<h1>${title}</h1>${text}${accept}`)))
}

const campaigns: Record<string, () => object> = {
  quroday_main: () => ({ name: 'Quro Day', entryImage: picture('land', 'quroday', 750, 1624), appUrl: `${world.origin.replace('//', '//campaign.')}/campaign?token={token}&from={entrySource}` }),
  quroday_topic: () => ({ appUrl: '/pagesCommunity/article/create?topic=old&from=campaign' }),
  quroday_home: () => ({ appUrl: '/pages/index/index' }),
}
privately.get('/api/config/get/{key}', ({ params }) => ({ data: campaigns[params.key]?.() }))
privately.post('/track/entry/report', () => ({}))
main.post('/VQKLink/v1/getLinkInfo', () => true)

app.get('/campaign', c => c.html(webPage('Quro Day', `<img src="${picture('land', 'quroday', 750, 480)}">
<h1>Quro Day 山野同行</h1><p>带上你的爱车和故事，参与 #山野同行# 话题，赢取秋日越野营名额。</p>
<button onclick="tell({ msg: 'key=quroday_topic&topicName=' + encodeURIComponent('山野同行') })">发布我的故事</button>
<button onclick="tell({ msg: 'key=quroday_home' })">去看大家的路书</button>
<button onclick="tell({ message: '名额将在活动结束后三日内公布。' })">开奖说明</button>`)))

app.get('/stranger', c => c.html(webPage('别人的网站', '<h1>别人的网站</h1><p>这个页面不属于 Quro。</p>')))

const topics = ['车辆使用', '订单与售后', '活动与权益', '转人工客服'].map(topic => `<button style="display:inline-block;width:auto;margin:0 8px 8px 0;padding:8px 16px;background:#f6f7f9;color:#1e4544;font-size:14px">${topic}</button>`).join('')
app.get('/web/im/index.html', c => c.html(webPage('在线客服', `<p style="display:inline-block;padding:12px 16px;background:#f6f7f9">您好，这里是 Quro 客服中心，请问有什么可以帮您？</p><div>${topics}</div>`)))
