import type { LauncherGroup } from '../launcher'

const inAlumni = { signedInAs: 'identity-zhaolei' }
const inTrade = { signedInAs: 'identity-wangfang-trade' }
const tradeUnit = `enterpriseName=${encodeURIComponent('远山贸易有限公司')}`
const eastRegion = `organId=organ-sales-east&organName=${encodeURIComponent('华东大区')}&organPath=${encodeURIComponent('青禾科技有限公司/销售部/华东大区')}`

export default {
  title: '单位通讯录',
  subject: 'contacts',
  order: 2,
  entries: [
    { name: '我的单位', icon: 'wap-home-o', path: '/mobile/enterpriselist' },
    {
      name: '无单位',
      icon: 'question-o',
      path: '/mobile/enterpriselist',
      signedInAs: 'identity-xuning',
    },
    { name: '组织通讯录', icon: 'cluster-o', path: `/mobile/organmain?${tradeUnit}`, ...inTrade },
    {
      name: '部门通讯录',
      icon: 'friends-o',
      path: `/mobile/organmain?enterpriseName=${encodeURIComponent('青禾科技有限公司')}&${eastRegion}`,
    },
    { name: '嵌入的通讯录', icon: 'label-o', path: '/mobile/organmain?hideHeader=1', hasNativeBar: true },
    { name: '机构详情', icon: 'description', path: '/mobile/organdetail?organId=organ-sales-east' },
    { name: '链接单位', icon: 'link-o', path: '/mobile/linkIndex' },
    { name: '邀请成员', icon: 'share-o', path: '/mobile/share' },
    { name: '人员搜索', icon: 'search', path: '/mobile/organSearch?enterpriseId=unit-1' },
    {
      name: '同事名片',
      icon: 'contact-o',
      path: '/mobile/userdetail?identityId=identity-helan',
      ...inTrade,
    },
    {
      name: '校友名片',
      icon: 'idcard',
      path: '/mobile/schoolUserDetail?identityId=identity-bob&userId=user-bob&menuId=menu-alumnus',
      signedInAs: 'identity-zhaolei',
    },
    { name: '校友通讯录', icon: 'friends-o', path: '/mobile/nonstaff/index?dataSource=0004', ...inAlumni },
    {
      name: '置顶的机构',
      icon: 'star-o',
      path: `/mobile/nonstaff/indexTop?dataSource=0004&id=organ-alumni&organName=${encodeURIComponent('2008届')}`,
      ...inAlumni,
    },
    {
      name: '校友搜索',
      icon: 'search',
      path: '/mobile/nonstaff/nonStaffSearch?dataSource=0004',
      ...inAlumni,
    },
    {
      name: '校友档案搜索',
      icon: 'records-o',
      path: '/mobile/schoolMateOrganSearch?dataSource=0004&menuId=menu-alumnus',
      ...inAlumni,
    },
    { name: '校友好友', icon: 'contact-o', path: '/mobile/nonstaff/friend?dataSource=0004', ...inAlumni },
    { name: '校友新朋友', icon: 'add-o', path: '/mobile/nonstaff/newFriend?dataSource=0004', ...inAlumni },
  ],
} satisfies LauncherGroup
