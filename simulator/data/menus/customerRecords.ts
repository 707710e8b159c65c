import { sampleDay, sampleTime } from '../../world/clock'
import { inTurn, type SampleRecord } from './sampleMenu'

const names = [
  '杭州云栖智能科技有限公司',
  '苏州澄湖精密机械有限公司',
  '成都锦里餐饮管理有限公司',
  '南京梧桐教育咨询有限公司',
  '青岛海岳冷链物流有限公司',
  '武汉江畔医疗器械有限公司',
  '西安长乐文化传媒有限公司',
  '厦门鹭洲进出口贸易有限公司',
  '内蒙古北辰新能源装备制造（集团）股份有限公司呼和浩特第二分公司',
  '长沙麓南建筑设计院',
  '宁波甬舟船舶配件有限公司',
  '合肥翠微软件有限公司',
  '昆明春晓花卉合作社',
  '天津渤湾化工材料有限公司',
  '重庆山城汽车服务有限公司',
  '郑州中禾粮油食品有限公司',
  '济南泉润环保工程有限公司',
  '福州榕荫物业管理有限公司',
  '大连滨澜水产有限公司',
  '无锡太湖微电子研究所',
  '贵阳黔岭茶业有限公司',
  '杭州云栖智能科技（上海）分公司',
  '珠海横湾健康管理有限公司',
  '石家庄太行建材有限公司',
  '哈尔滨松江乳业有限公司',
]

const notes = [
  '对年度服务方案感兴趣，希望下周安排一次产品演示。',
  '已寄出样品，等待技术部门的测试结果。',
  '合同已签订，首付款到账后安排实施。',
  '',
  '预算需要总部审批，预计下个季度重新启动。联系人更习惯上午通电话，出差期间请先发短信。',
]

const stages = [
  { select_status: 'following', number_process: 60 },
  { select_status: 'new', number_process: 10 },
  { select_status: 'won', number_process: 100 },
  { select_status: 'following', number_process: 35 },
  { select_status: 'paused', number_process: 20 },
]

/** The value of a field that links to the nth customer, counted from 1. */
export const customerLinkValue = (number: number) => ({
  businessId: `customer-${number}`,
  businessName: inTurn(names, number - 1),
  menuId: 'menu-customer',
  instantRoute: 'customer',
})

export const customerPhone = (number: number): string => `139${String(57_100_000 + number * 1379)}`

export const CUSTOMER_COUNT = names.length

const streets = ['文三路', '人民路', '滨江大道', '科技园路', '解放东路', '建设北路', '长江路']

export function customerAddress(number: number): string {
  const name = inTurn(names, number - 1)
  const city = name.startsWith('内蒙古') ? '呼和浩特' : name.slice(0, 2)
  return `${city}市${inTurn(streets, number - 1)}${18 + number * 13}号`
}

const surnames = [...'陈林黄何郭罗梁宋郑谢韩']
const givenNames = ['嘉宁', '志远', '晓雯', '建国', '思琪', '海涛', '文静']

/** Returns the contacts of the nth customer, as the customer's record stores them in its inner table. */
export const contactsOf = (number: number) =>
  ['采购经理', '财务主管', '仓库负责人'].slice(0, 2 + (number % 2)).map((input_post, index) => {
    const serial = (number - 1) * 3 + index
    const input_name = inTurn(surnames, serial) + inTurn(givenNames, serial)
    const row = { businessId: `contact-${serial + 1}`, menuId: 'menu-contact', keyword_value: input_name }
    return { ...row, input_name, input_post, input_phone: `137${String(58_200_000 + serial * 2113)}` }
  })

const sellers = ['identity-wangfang', 'identity-liqiang', 'identity-zhangmin']

function customer(index: number): SampleRecord {
  const isImportant = index % 4 === 1
  return {
    id: `customer-${index + 1}`,
    identityId: inTurn(sellers, index),
    createDate: sampleTime(-index, `${10 + (index % 8)}:${10 + ((index * 7) % 50)}`),
    taskId: index === 0 ? 'task-approval-1' : undefined,
    readCount: index === 0 ? 45 : (index * 5 + 3) % 12,
    labelIds: [...(isImportant ? ['label-important'] : []), ...(index % 3 === 0 ? ['label-visit'] : [])],
    values: {
      input_name: inTurn(names, index),
      input_phone: customerPhone(index + 1),
      input_address: customerAddress(index + 1),
      ...inTurn(stages, index),
      radio_level: isImportant ? 'important' : 'normal',
      date_next: sampleDay(2 + (index % 20)),
      textarea_note: inTurn(notes, index),
      businessinput_parent: index === 21 ? customerLinkValue(1) : '',
    },
  }
}

export const customerRecords = () =>
  names.map((_, index): SampleRecord => {
    const { values, ...record } = customer(index)
    return { ...record, values: { ...values, innerbusiness_contacts: contactsOf(index + 1) } }
  })

export const archivedCustomerRecords = () =>
  Array.from({ length: 5000 }, (_, index): SampleRecord => {
    const { values, ...record } = customer(index)
    const input_name = `${inTurn(names, index)} ${index + 1}`
    return {
      ...record,
      id: `archive-${index + 1}`,
      labelIds: [],
      taskId: undefined,
      values: { ...values, input_name },
    }
  })
