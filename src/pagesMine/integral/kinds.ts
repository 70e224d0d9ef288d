/** The lists of a user's points. */
import type { PointsRecord } from '@/services/api/points'
import { myExpirePointInApi, myPagePointInApi, myPagePointOutApi } from '@/services/api/points'
import { recordKind, signed } from '../components/records'

/** Rows don't always name their amount by the list in which they stand. */
function lineOf(sign: string, time = '', { id, businessType: title, inPoint, outPoint, expirePoint }: PointsRecord) {
  // The amounts are handed over in order of preference: with an inPoint of 0 and an outPoint of 7,
  // the line shows 7.
  return { id, title, time, amount: signed(sign, inPoint, outPoint, expirePoint) }
}

export const earned = recordKind('积分获取明细', myPagePointInApi, row => ({ ...lineOf('+', row.inTime, row), note: row.rate ? `等级特权：积分*${row.rate}倍` : '' }))
export const spent = recordKind('积分兑换记录', myPagePointOutApi, row => lineOf('-', row.outTime, row))

/**
 * Tested before the text is built, because the default of lineOf covers undefined but not null.
 */
const expiry = (row: PointsRecord) => lineOf('', row.invalidTime ? `${row.invalidTime}到期` : '', row)
/**
 * This list and the next share one request and differ only by the flag that is sent with it.
 */
export const expiring = recordKind('30天内到期积分', myExpirePointInApi, expiry, { flag: '30' })
export const expired = recordKind('已过期积分', myExpirePointInApi, expiry, { flag: 'exp' })
