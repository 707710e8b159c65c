// Data that the sample forms load: choices, products, customers, dictionaries and more.
import { admissionDictionaries } from './admissions/dictionaries'
import { orderStatusNames } from './payOrders'
import { rectifyStatusNames } from './rectifications'

export const leaveTypes = [
  { code: 'annual', name: '年假', daysLeft: 7 },
  { code: 'sick', name: '病假', daysLeft: 15 },
  { code: 'personal', name: '事假', daysLeft: 5 },
  { code: 'lieu', name: '调休', daysLeft: 2 },
]

export const productCategories = [
  { id: 'office', name: '办公设备' },
  { id: 'furniture', name: '办公家具' },
  { id: 'service', name: '技术服务' },
]

export const products = [
  { id: 'printer', categoryId: 'office', name: '激光打印机', unit: '台', price: 1899 },
  { id: 'projector', categoryId: 'office', name: '会议投影仪', unit: '台', price: 4299 },
  { id: 'desk', categoryId: 'furniture', name: '升降办公桌', unit: '张', price: 1580 },
  { id: 'chair', categoryId: 'furniture', name: '人体工学椅', unit: '把', price: 899.5 },
  { id: 'training', categoryId: 'service', name: '上门安装与培训', unit: '次', price: 600 },
]

export const knownCustomers = [
  { code: 'C001', name: '远航物流有限公司', contact: '刘洋', phone: '13900000011' },
  { code: 'C002', name: '远山教育科技', contact: '孙丽', phone: '13900000012' },
  { code: 'C003', name: '恒通建材', contact: '周斌', phone: '13900000013' },
]

/**
 * The orders from which a form can request a result, such as the sum of their amounts. The form names a menu
 * in its request, but the simulator always uses these orders.
 */
export const pastOrders: Record<string, string | number>[] = [
  { customer: 'C001', product: 'printer', amount: 3798, state: 'paid' },
  { customer: 'C001', product: 'desk', amount: 7900, state: 'open' },
  { customer: 'C002', product: 'projector', amount: 4299, state: 'paid' },
]

export const announcements = Array.from({ length: 23 }, (_, index) => ({
  id: index + 1,
  title: `第 ${index + 1} 周工作安排`,
}))

const entry = (type: string, parent: string, value: string, label: string, leaf: boolean) => ({
  id: `${type}-${value}`,
  type,
  parent,
  value,
  label,
  leaf,
})

export const dictionary = [
  entry('industry', '', 'education', '教育', false),
  entry('industry', 'education', 'school', '中小学', true),
  entry('industry', 'education', 'college', '高等院校', true),
  entry('industry', '', 'logistics', '物流', true),
  ...Object.entries(orderStatusNames).map(([value, label]) => entry('order_status', '', value, label, true)),
  ...Object.entries(rectifyStatusNames).map(([value, label]) =>
    entry('TZSB_RECTIFY_STATUS', '', value, label, true),
  ),
  ...admissionDictionaries,
]

export interface FormSubmission {
  id: string
  identityId: string
  businessData: Record<string, unknown>
  showData: Record<string, unknown>
}

export const formSubmissions: FormSubmission[] = []
