import type { LauncherGroup } from '../launcher'

const style = (path: string) => `/quorixMobile/style/${path}`
const detail = (route: string) => `/quorixMobile/nativeload/businessdetails/${route}/${route}-1`
const addStyle = '/quorixMobile/nativeload/businessAddStyle/menu-customer/style-customer-list'

export default {
  title: '样式页面',
  subject: 'portals',
  order: 3,
  entries: [
    {
      name: '样式首页',
      icon: 'wap-home-o',
      path: style('homeIndex'),
      differs: { noBackButton: 'It is a tab of the shell, which nobody leaves by going back.' },
    },
    { name: '客户中心', icon: 'friends-o', path: style('page/style-customers') },
    { name: '客户名片', icon: 'idcard', path: style('businessdetails/style-customer/customer/customer-1') },
    { name: '客户服务', icon: 'service-o', path: style('page/style-service') },
    { name: '快速登记', icon: 'edit', path: addStyle },
    { name: '登记列表', icon: 'bars', path: `${addStyle}/2` },
    { name: '样式头·全部', icon: 'chart-trending-o', path: detail('account') },
    { name: '样式头·表单', icon: 'description', path: detail('dossier') },
    { name: '样式头·按钮', icon: 'apps-o', path: detail('lead') },
    { name: '样式头·相关', icon: 'cluster-o', path: detail('partner') },
  ],
} satisfies LauncherGroup
