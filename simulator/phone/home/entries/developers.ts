import type { LauncherGroup } from '../launcher'

const styleSample = (name: string, sample: string, icon: string) => ({
  name,
  icon,
  path: `/styleGallery/?sample=${encodeURIComponent(sample)}`,
})

// Samples with switches and notes that are only useful for developers, and pages that only show a greeting or
// a placeholder.
export default {
  title: '给开发者',
  subject: 'parts',
  order: 10,
  entries: [
    { name: '表单样例', icon: 'edit', path: '/gallery/' },
    { name: '桌面日期控件', icon: 'calendar-o', path: '/quorixMobile/a' },
    { name: '搜索字段', icon: 'search', path: '/gallery/search' },
    styleSample('客户现场', '客户现场', 'clock-o'),
    styleSample('分页列表', '分页列表', 'orders-o'),
    styleSample('样式容器', '容器', 'apps-o'),
    {
      ...styleSample('数据源与故障', '数据源', 'warning-o'),
      differs: { silent: 'One source always fails, so the working page has the same words.' },
    },
    {
      name: '新组件',
      icon: 'apps-o',
      path: '/quorixMobile/businesssFlowLogicView/mobile/scene-new-nodes',
    },
    {
      name: '读不出的名片',
      icon: 'credit-pay',
      path: '/quorixMobile/nativeload/personalCard/unit-4/card-broken',
    },
    { name: '逐级加载的树', icon: 'cluster-o', path: '/pieces/tree' },
    { name: '折叠与本机列表', icon: 'notes-o', path: '/pieces/notes' },
    { name: '文件上传', icon: 'upgrade', path: '/pieces/upload' },
    { name: '其他单位网关', icon: 'shield-o', path: '/pieces/gateway' },
    { name: '页面回传', icon: 'exchange', path: '/pageResult/' },
    { name: '应用索引', icon: 'bars', path: '/quorixMobile/application/index/noToken' },
    {
      name: '工作台示意',
      icon: 'desktop-o',
      path: '/mobile/workbench',
      differs: { noBackButton: 'The shell shows it as one of its tabs.' },
    },
    {
      name: '自动匹配确认',
      icon: 'passed',
      path: '/quorixMobile/invitecheck',
      signedInAs: 'identity-zhaolei',
    },
    { name: '机构管理', icon: 'cluster-o', path: '/enterprise/main' },
    { name: '个人', icon: 'user-o', path: '/mobile/mobile' },
    { name: '人脸', icon: 'smile-o', path: '/faceTrack/mobile' },
    { name: '考勤', icon: 'clock-o', path: '/mobileAttendance/mobile' },
  ],
} satisfies LauncherGroup
