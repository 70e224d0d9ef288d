/** What users agree to. A page that has been read to its end lets the app know, and one for an order asks for a yes. */
import { app } from '../server'
import { webPage } from '../web-page'

/**
 * The key is the last part of the page's path, and a key that ends in "order" also gets the button
 * to agree. In each entry the title comes first and the chapters follow, which is how the loop
 * below takes them apart.
 */
const agreements: Record<string, [title: string, ...chapters: [heading: string, text: string][]]> = {
  'user': [
    'Quro用户协议',
    ['一、协议的范围', '本协议由您与Quro共同缔结。您使用Quro App浏览内容、参与活动、管理爱车或购买商品时，均适用本协议。'],
    ['二、账号', '您可使用手机号注册并登录。请妥善保管您的手机与验证码，账号仅限您本人使用，不得转让或出借。'],
    ['三、您发布的内容', '您对自己发布的路书、文章、图片与评论负责，并保证不侵犯他人的合法权益。'],
    ['四、活动与出行安全', '越野、露营等户外活动存在风险。请根据自身经验、车辆状态与当地天气量力而行，并遵守保护区规定。'],
    ['五、账号注销', '您可在“设置”中申请注销账号。申请期间重新登录，可选择恢复使用。'],
    ['六、协议的变更', '协议更新时我们会在App内提示您。您继续使用即表示接受更新后的协议。'],
  ],
  'privacy': [
    'Quro隐私条款',
    ['一、我们收集的信息', '注册时我们会收集您的手机号；为您推荐附近的路线与门店时，会在您同意后使用您的位置。'],
    ['二、信息的使用', '这些信息用于提供服务、保障账号安全与改进体验，不会用于您未同意的目的。'],
    ['三、信息的共享', '未经您同意，我们不会向第三方提供您的个人信息，法律另有规定的除外。'],
    ['四、信息的保存', '您的信息保存在中华人民共和国境内，保存时间以实现服务目的所需为限。'],
    ['五、您的权利', '您可以随时查看、更正、删除您的信息，或撤回已给予的授权。'],
    ['六、联系我们', '对本条款有任何疑问，欢迎致电客服热线 400-820-0000。'],
  ],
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
  // Holds for small-order and big-order. Renaming a key can thus take the button away as well as
  // move the page.
  const accept = name.endsWith('order') ? '<button onclick="tell({ event: \'sendMessage\' })">我已阅读并同意</button>' : ''
  const text = chapters.map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`).join('')
  // The empty element after the text marks the end, and the observer reports when it comes into
  // view. An observer also calls back once at the start, with the end perhaps still out of sight,
  // so isIntersecting has to be asked; without it a long text would count as read at once.
  // Scrolling away and back sends the event again.
  app.get(`/quro_wap/pages/agreement/${name}`, c => c.html(webPage(title, `<h1>${title}</h1>${text}${accept}<i id="end"></i>`, `new IntersectionObserver(([{ isIntersecting }]) => isIntersecting && tell({ event: 'read' })).observe(document.getElementById('end'))`)))
}

/**
 * Each row says what is collected, what for and when, in the order in which the page below unpacks
 * it.
 */
const collected = [['手机号', '注册与登录', '登录时'], ['位置', '推荐附近的门店、活动与线路', '您允许定位后'], ['相册与相机', '发布内容、更换头像、识别行驶证', '您选择图片时'], ['车架号与车牌号', '绑定爱车、预约服务', '绑定车辆时'], ['设备型号与系统版本', '适配页面、排查故障', '打开应用时']]
app.get('/quro_wap/pages/personOrder/order', c => c.html(webPage('个人信息收集清单', `<h1>个人信息收集清单</h1>${collected.map(([what, why, when]) => `<h2>${what}</h2><p>用途：${why}<br>时机：${when}</p>`).join('')}`)))
