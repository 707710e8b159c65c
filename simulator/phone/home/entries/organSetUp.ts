import type { LauncherGroup } from '../launcher'

const path = '/quorixMobile/setUpOrgan/:token'
const domainGatewayUrl = '{business}'

export default {
  title: '机构及人员管理',
  subject: 'units',
  order: 5,
  entries: [
    {
      name: '整个单位',
      icon: 'cluster-o',
      path,
      params: { domainGatewayUrl },
      signedInAs: 'identity-wangfang',
    },
    {
      name: '一个机构及下级',
      icon: 'friends-o',
      path,
      params: { domainGatewayUrl, organId: 'organ-sales', organName: '销售部' },
      signedInAs: 'identity-wangfang',
    },
    {
      name: '不是管理员',
      icon: 'warning-o',
      path,
      params: { domainGatewayUrl },
      signedInAs: 'identity-liqiang',
      differs: { blank: 'It only says that the user may not be here.' },
    },
  ],
} satisfies LauncherGroup
