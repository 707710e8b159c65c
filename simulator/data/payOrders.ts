// What the first company charges its employees for, and the 23 bills that it has sent to 王芳.
import type { Bill, BillLine, PaymentItem, PayOrder, PayTrade } from '@/quorixMobile/foundation/types/pay'
import { now, timeText } from '../world/clock'
import { COMPANY } from '../world/seeds/units'
import type { Charge } from './receipts'

export interface OrderRow extends PayOrder {
  orderId: string
  orderStatus: string
  enterpriseId: string
  /**
   * The identity id of the user who sees this order in their list of bills. Undefined if nobody sees the
   * order there, because it is paid at the counter.
   */
  payerId?: string
  trade?: PayTrade
}

export const orderStatusNames: Record<string, string> = { '1': '待支付', '2': '已完成', '3': '已撤回' }
export const paymentNames: Record<string, string> = { '1': '微信支付', '2': '支付宝支付' }

export const billLines = (valuesByColumn: Record<string, string | number>): BillLine[] =>
  Object.entries(valuesByColumn).map(([columnName, columnValue]) => ({ columnName, columnValue }))

export const billEntry = ({ name, price, count }: Charge) => ({
  columnList: billLines({ 项目: name, 单价: `${price}元`, 数量: count, 金额: `${price * count}元` }),
})

export const totalOf = (charges: Charge[]): number =>
  charges.reduce((sum, { price, count }) => sum + price * count, 0)

interface Cost extends PaymentItem {
  subject: string
  facts: Record<string, string>
  chargesOf: (monthsAgo: number) => Charge[]
}

const costs: Cost[] = [
  {
    menuId: 'menu-pay-care',
    menuName: '子女托管',
    menuIcon: 'application-people',
    subject: '课后托管费',
    facts: { 学生: '王子涵', 班级: '课后托管二班' },
    chargesOf: (monthsAgo) => [
      { name: '课后托管（天）', price: 30, count: 21 - (monthsAgo % 3) },
      { name: '下午点心（份）', price: 4.5, count: 21 - (monthsAgo % 3) },
    ],
  },
  {
    menuId: 'menu-pay-meals',
    menuName: '员工餐费',
    menuIcon: 'application-finance',
    subject: '食堂餐费',
    facts: { 餐卡号: 'C-20318' },
    // In one month the company paid for the meals, so there is nothing to charge.
    chargesOf: (monthsAgo) =>
      monthsAgo === 2 ? [] : [{ name: '工作午餐（份）', price: 12.5, count: 19 - monthsAgo }],
  },
  {
    menuId: 'menu-pay-utilities',
    menuName: '宿舍水电',
    menuIcon: 'application-assets',
    subject: '水电费（含公共区域照明与电梯分摊）',
    facts: { 房间: '青禾公寓 3 号楼 502' },
    chargesOf: (monthsAgo) => [
      { name: '电费（度）', price: 0.5, count: 143 + monthsAgo * 11 },
      { name: '水费（吨）', price: 3.5, count: 6 + (monthsAgo % 4) },
    ],
  },
]

export const paymentItems = costs.map(({ menuId, menuName, menuIcon }) => ({ menuId, menuName, menuIcon }))

/**
 * Bills are unpaid if they are less than two months old, withdrawn if they are three months old, and
 * otherwise paid.
 */
const statusOf = (monthsAgo: number) => (monthsAgo < 2 ? '1' : monthsAgo === 3 ? '3' : '2')

function sampleOrder(index: number): OrderRow {
  const { menuId, menuName, subject, facts, chargesOf } = costs[index % costs.length]!
  const monthsAgo = Math.floor(index / costs.length)
  const created = now()
    .subtract(monthsAgo, 'month')
    .subtract(1 + (index % costs.length), 'day')
    .hour(9)
    .minute(index * 2)
  const period = now().subtract(monthsAgo + 1, 'month')
  const charges = chargesOf(monthsAgo)
  const orderStatus = statusOf(monthsAgo)
  const bill: Bill = {
    columnList: billLines({ ...facts, 计费月份: period.format('YYYY年M月') }),
    childrenList: charges.length ? [{ childrenName: '收费明细', entryList: charges.map(billEntry) }] : [],
  }
  const trade = {
    orderPayer: '王芳',
    createDate: timeText(created.add(10, 'hour')),
    orderDesc: paymentNames[1 + (index % 2)],
  }
  return {
    orderId: `pay-order-${index + 1}`,
    orderNo: created.format('YYYYMMDDHHmm') + String(9023 - index),
    orderSubject: period.format('M月') + subject,
    orderPayer: '王芳',
    orderPayee: '青禾科技有限公司',
    orderAmount: totalOf(charges),
    orderStatus,
    moduleId: menuId,
    moduleName: menuName,
    createDate: timeText(created),
    businessJson: JSON.stringify(bill),
    enterpriseId: COMPANY,
    payerId: 'identity-wangfang',
    trade: orderStatus === '2' ? trade : undefined,
  }
}

/** Sorted by date, newest first. */
export const sampleOrders = () => Array.from({ length: 23 }, (_, index) => sampleOrder(index))
