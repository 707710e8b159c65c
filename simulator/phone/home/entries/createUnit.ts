import { asMember } from '../asMember'
import type { LauncherGroup } from '../launcher'

const asQuery = (query: Record<string, unknown>) =>
  new URLSearchParams(
    Object.entries(query).map(([name, value]) => [
      name,
      typeof value === 'string' ? value : JSON.stringify(value),
    ]),
  ).toString()

/** A unit that already exists. The server returns these data when a user enters its name for a new unit. */
const existing = {
  enterpriseId: 'registered-清源环保科技有限公司',
  enterpriseName: '清源环保科技有限公司',
  appName: '青禾商务',
  enterpriseCategoryName: '企业',
  industryCategoryName1: '制造',
  industryCategoryName2: '专用设备制造',
  enterpriseScaleName: '100-499人',
  provinceName: '浙江省',
  cityName: '宁波市',
}

const waitsOnSending = {
  silent: 'A toast says 服务器超时. The form can be filled in, and asks again when it is sent.',
}

export default {
  title: '创建单位',
  subject: 'units',
  order: 1,
  entries: [
    {
      name: '还没有单位',
      icon: 'wap-home-o',
      path: '/mobile/newuserhome/2',
      signedInAs: 'identity-xuning',
      differs: { noBackButton: 'It is the home of someone without a unit.' },
    },
    {
      name: '创建或加入',
      icon: 'add-square',
      path: '/mobile/newuserhome/1',
      differs: { silent: 'A toast says 服务器超时. What did not load has its retry where it is needed.' },
    },
    { name: '单位类型', icon: 'apps-o', path: '/enterprise/companytype?businessDomainId=domain-east' },
    { name: '创建单位', icon: 'hotel-o', path: '/enterprise/createcompany' },
    { name: '已有单位', icon: 'passed', path: `/enterprise/hascompany?${asQuery({ enterprise: existing })}` },
    {
      name: '创建成功',
      icon: 'checked',
      path: `/enterprise/createcompanysuccess?${asQuery({ enterprise: existing })}`,
      differs: { noBackButton: 'It ends in the new unit.' },
    },
    {
      name: '个人商务中心',
      icon: 'shop-o',
      path: `/enterprise/createPersonalBusiness?${asQuery({ category: { value: 'E009', label: '' } })}`,
      signedInAs: 'identity-xuning',
      differs: waitsOnSending,
    },
    {
      name: '已有商务中心',
      icon: 'shop-collect-o',
      path: '/enterprise/createPersonalBusiness',
      signedInAs: 'identity-wangfang',
      differs: waitsOnSending,
    },
    { name: '单位信息', icon: 'info-o', path: '/enterprise/companyInfo', ...asMember },
    { name: '企业管理', icon: 'manager-o', path: '/enterprise/companyManager', ...asMember },
    {
      name: '群主页设置',
      icon: 'chat-o',
      path: '/mobile/groupHomePage',
      params: { groupId: 'group-1', groupStyleId: 'group-style-brief' },
    },
  ],
} satisfies LauncherGroup
