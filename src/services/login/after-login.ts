import { recall, remember } from '@/platform/stored'
import { saveUserActiveFlow } from '../api/common'
import { createUserMission, isbindingApi } from '../api/login'
import { reportH5Article } from '../api/reading'
import { imLogin } from '../chat'
import { connectivityLogin } from '../connected-car'
import { creditQrCode } from '../navigation/attribution'
import { reportPushClientId } from '../notices/push-id'

/** An article that was read before the login counts for the user, if he was quick. */
async function replayArticleReport() {
  const report = recall('CACHE_H5_ARTICLE_REPORT')
  remember('CACHE_H5_ARTICLE_REPORT')
  if (report && report.params && Date.now() - report.time < 300_000)
    await reportH5Article(report.params)
}

/** What follows a login, beside the way to the next page: nobody waits for it, and none of it can fail the login. */
export const afterLogin: (() => unknown)[] = [
  createUserMission,
  connectivityLogin,
  // The chat service is large; the first page comes before it.
  () => setTimeout(imLogin, 2000),
  isbindingApi,
  reportPushClientId,
  creditQrCode,
  () => saveUserActiveFlow('HYZ001'),
  replayArticleReport,
]
