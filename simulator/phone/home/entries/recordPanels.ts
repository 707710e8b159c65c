import type { LauncherGroup } from '../launcher'

const detailOf = (record: string) => `/quorixMobile/nativeload/businessdetails/${record}`

export default {
  title: '相关信息',
  subject: 'records',
  order: 5,
  entries: [
    { name: '全部相关信息', icon: 'cluster-o', path: detailOf('customer/customer-1') },
    { name: '没有相关信息', icon: 'notes-o', path: detailOf('customer/customer-2') },
    { name: '只留总结', icon: 'closed-eye', path: detailOf('prospect/prospect-1') },
  ],
} satisfies LauncherGroup
