import { asMember } from '../asMember'
import type { LauncherGroup } from '../launcher'

export default {
  title: '缴费',
  subject: 'approvals',
  order: 3,
  entries: [
    { name: '生活缴费', icon: 'balance-pay', path: '/quorixMobile/PayCostManager/haveToken', ...asMember },
    { name: '缴费账单', icon: 'bill-o', path: '/quorixMobile/personalPayManage/haveToken', ...asMember },
    {
      name: '待付账单',
      icon: 'pending-payment',
      path: '/quorixMobile/payorder/pay-order-1/haveToken',
      signedInAs: 'identity-wangfang',
    },
  ],
} satisfies LauncherGroup
