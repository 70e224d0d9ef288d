/** The lists of a user's points. */
import type { ExpiringPoints } from '@/services/api/points'
import { myExpirePoointInApi, myPagePoointInApi, myPagePoointoOutApi } from '@/services/api/points'
import { recordKind } from '../components/records'

export const earned = recordKind('积分获取明细', myPagePoointInApi, ({ id, businessType: title, inPoint, inTime: time, rate }) =>
  ({ id, title, note: rate ? `等级特权：积分*${rate}倍` : '', time, amount: `+${inPoint}` }))

export const spent = recordKind('积分兑换记录', myPagePoointoOutApi, ({ id, businessType: title, outPoint, outTime: time }) =>
  ({ id, title, time, amount: `-${outPoint}` }))

const expiry = ({ id, businessType: title, expirePoint, invalidTime }: ExpiringPoints) => ({ id, title, time: `${invalidTime}到期`, amount: String(expirePoint) })
export const expiring = recordKind('30天内到期积分', myExpirePoointInApi, expiry, { flag: '30' })
export const expired = recordKind('已过期积分', myExpirePoointInApi, expiry, { flag: 'exp' })
