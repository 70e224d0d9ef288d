/** Charging piles that came with a vehicle, and who puts them up. */
import type { ChargingPileOrderRecord } from '@/services/api/charging-pile'
import { main, Refusal } from '../../server'
import { day, keep, world } from '../../world'

/**
 * A new application starts as UNDER_WAY, while the pile that is there from the beginning is
 * already DONE. The app tells the two apart by these values.
 */
const [UNDER_WAY, DONE] = [16191003, 16191004]
const provider = { facilitatorEasyName: '川电安装', facilitatorName: '四川川电新能源服务有限公司', facilitatorNo: 'FW5101', linkman: '罗工', linkmanPhone: '13980007711' }

const piles = keep(() => [{
  id: '6601',
  owner: world.users[0].id,
  chargingStatus: DONE,
  orderNo: 'QC20240310870005',
  invoiceConfirmTime: '2024-03-12',
  vin: 'LUR8C7G04PA000102',
  modelName: '川行 C7 远行版 2024款',
  facilitatorEasyName: '锦城充电',
  applyAddress: '成都市武侯区人民南路四段 27 号 地下二层 118 号车位',
  userName: String(world.users[0].userName),
  userMobile: world.users[0].mobile,
  setupRemark: '周末上门，请提前一天联系物业',
  setupNo: 'AZ20240320011',
  chargingNum: 'CP7K0031902',
  address: '成都市武侯区人民南路四段 27 号 地下二层 121 号车位',
  installRemark: '已完成安装与通电测试，电缆用量 26 米',
}] as (ChargingPileOrderRecord & { id: string, owner: string })[])

main.get('/chargingPile/v1/getInstallFacilitator', () => provider)
// The owner is taken out of the record so that it is not sent along. When nothing matches, the
// empty object leaves it undefined, so an unknown id and somebody else's pile are refused alike.
main.get('/chargingPile/v1/getChargingPileInfoCapp', ({ me, query }) => {
  const { owner, ...pile } = piles.now.find(one => one.id === query.id && one.owner === me.id) ?? {}
  if (!owner)
    throw new Refusal(500, '安装订单不存在')
  return pile
})
main.post('/chargingPile/v1/add/appAdd', ({ me, body }) => {
  const { orderNo, applyAddress, userName, userMobile } = body
  // A missing mobile number fails too, since test() turns undefined into a text that is no number.
  if (!orderNo || !applyAddress?.trim() || !userName?.trim() || !/^1[3-9]\d{9}$/.test(userMobile))
    throw new Refusal(500, '申请信息不完整')
  // The order number is compared per user, so the same number under another account does not block
  // an application.
  if (piles.now.some(one => one.owner === me.id && one.orderNo === orderNo))
    throw new Refusal(500, '该订单已申请安装')
  // Numbering goes on from the first pile: with one in the list the next id is 6602.
  const id = String(6601 + piles.now.length)
  // The body is spread first so that the id, owner, status and setup number written here win over
  // fields of the same name in the request.
  piles.now.push({ ...body, id, owner: me.id, chargingStatus: UNDER_WAY, setupNo: `AZ${day(0).slice(0, 10).replace(/-/g, '')}${id}` })
})
