/** What is put aside for the upkeep of a vehicle. */
import type { User } from '../../world'
import type { FundConsumeRecord, FundEarnRecord } from '@/services/api/maintenance-fund'
import { main, pageOf } from '../../server'
import { day, keep } from '../../world'
import { bound } from './vehicles'

/**
 * Twelve credits, 27 days apart, the latest four days back. The names run one step ahead of the
 * amounts, so the first is 保养返还 with 88.5.
 */
const credits = keep((): FundEarnRecord[] => Array.from({ length: 12 }, (_, i) => ({ businessType: ['购车赠送', '保养返还', '推荐购车奖励', '活动奖励'][(i + 1) % 4], earnAmount: [88.5, 60, 300, 20][i % 4], earnTime: day(-4 - i * 27, '15:20:11') })))
const debits = keep(() => [['WX2026110800127', 420], ['WX2026052300046', 268.8], ['WX2025113000093', 350]].map(([businessNo, consumeAmount], i) => ({ businessNo, consumeAmount, consumeTime: day(-40 - i * 170, '11:05:32') }) as FundConsumeRecord))
/**
 * Adding whole cents keeps rounding errors of decimal fractions out of the sum. An undefined
 * amount counts as 0.
 */
const cents = (amounts: (number | undefined)[]) => amounts.reduce<number>((sum, amount = 0) => sum + Math.round(amount * 100), 0)

/** Only the owner's business */
const of = <T>(me: User, vin: string, list: T[]) => bound(me, vin) && list

// The balance sits in a list of one so that it passes the same ownership check as the pages, and
// is then taken out again. With the starting data that is 140550 - 103880 = 36670 cents, or 366.7.
// The vin decides who may look, not how much there is.
main.get('/maintenanceApp/v1/getMaintenanceFundRemainByVin', ({ me, query }) => of(me, query.vin, [{ remainAmountTotal: (cents(credits.now.map(({ earnAmount }) => earnAmount)) - cents(debits.now.map(({ consumeAmount }) => consumeAmount))) / 100 }])[0])
main.post('/maintenanceApp/v1/getPointsEarnPage', ({ me, body }) => pageOf(of(me, body.param.vin, credits.now), body))
main.post('/maintenanceApp/v1/getPointsConsumePage', ({ me, body }) => pageOf(of(me, body.param.vin, debits.now), body))
