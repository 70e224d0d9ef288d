/** Ways to pass something on. Those with a scene lead into WeChat. */
const entry = (label: string, icon: string, scene?: 'WXSceneSession' | 'WXSceneTimeline') => ({ label, icon: `/static/icons/${icon}.png`, scene })

export const channels = {
  wx: entry('微信', 'wx', 'WXSceneSession'),
  friend: entry('朋友圈', 'friend', 'WXSceneTimeline'),
  copy: entry('复制链接', 'copy'),
  save: entry('保存到相册', 'photoicon'),
  /** Only tells how to save a picture that shows nearby. */
  photo: entry('保存到相册', 'photo'),
  /** Shown, and not open yet */
  wb: entry('微博', 'weibo'),
}

export type Channel = keyof typeof channels
