/** What pages show that no back end has anything for yet. */
import lamp from '@/pagesMine/static/lamp.svg'
import vehicaleimg from '@/pagesMine/static/vehicle.svg'

/**
 * Fixed sample values; the price is a string with its two decimals already in it.
 */
export const product = { picture: lamp, title: '山谷充电露营灯', price: '299.00', time: '2026-10-01 10:00:00' }

/**
 * Base record of the samples: a field changed here changes in the completed order too, unless that
 * one overrides it.
 */
const open = {
  facilitatorName: '示例安装服务商',
  chargingStatus: 16191001,
  orderNo: 'QC0000000001',
  vin: 'LQR00000000000001',
  applicationDate: '2026-10-01',
  modelName: '远山 E5 探索版',
  address: '示例市示例区示例路 1 号',
  installRemark: '地下车库，距电表约 20 米',
  appraiseStarScore: 5,
  appraiseShow: false,
}
/**
 * Differs from the open order in status, order number and VIN alone. The list below holds both
 * objects twice, so an order number is no unique key there.
 */
const completed = { ...open, chargingStatus: 16191004, orderNo: 'QC0000000002', vin: 'LQR00000000000002' }

/** Vehicles that were sold with a charging pile */
export const pileOrders = [open, completed, open, completed]

/**
 * The values under `completed` are read from the completed order, except the installation number,
 * which is written out here.
 */
export const pileCard = {
  agent: '示例展厅',
  picture: vehicaleimg,
  lines: ['远山 E5', '2027款 探索版', '岩石灰 | 19 英寸轮毂 | 玄武黑内饰 | 家用充电桩'],
  customer: '示例用户',
  time: '2026-10-01',
  completed: [
    { label: '安装订单号', value: 'AZ0000000002' },
    { label: 'VIN', value: completed.vin },
    { label: '申请日期', value: completed.applicationDate },
    { label: '车型名称', value: completed.modelName },
    { label: '安装地址', value: completed.address },
    { label: '安装备注', value: completed.installRemark },
  ],
}
