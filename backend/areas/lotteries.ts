/** Lotteries of online activities. */
import { main } from '../server'

main.get('/naToC/queryLottery2C', ({ query }) => ({ lotteryId: `lottery-${query.activityId}` }))
