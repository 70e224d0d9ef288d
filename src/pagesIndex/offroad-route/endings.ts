/** How a check-in can end, and what the driver can do then. */
export const endings = {
  away: { text: '', next: '前往' },
  done: { text: '恭喜打卡成功，快去分享吧', next: '去分享' },
  medal: { text: '恭喜打卡成功，领取你的实体勋章', next: '去领取' },
  failed: { text: '哎呀！打卡出状况啦', next: '重新打卡' },
  unscanned: { text: '扫码打卡失败！', next: '重新打卡' },
  elsewhere: { text: '二维码与线路不一致，打卡失败！', next: '重新打卡' },
}

export type Ending = keyof typeof endings
