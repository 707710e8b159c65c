import type { LauncherGroup } from '../launcher'

const CENTRE = '/quorixMobile/workmanager/workrecueillir'

export default {
  title: '工作汇集',
  subject: 'work',
  order: 1,
  entries: [
    { name: '汇集中心', isMainRoad: true, isInTour: true, icon: 'records-o', path: CENTRE },
    { name: '最近使用', icon: 'clock-o', path: `${CENTRE}?tab=1` },
    { name: '复制到标签', icon: 'label-o', path: `${CENTRE}?viewType=pick` },
    { name: '置顶页面', icon: 'back-top', path: '/quorixMobile/home/topIndex' },
    { name: '首页置顶', icon: 'flag-o', path: '/quorixMobile/home/recueillirtop', hasNativeBar: true },
    {
      name: '首页最近',
      icon: 'underway-o',
      path: '/quorixMobile/home/recueillirrecently',
      hasNativeBar: true,
    },
  ],
} satisfies LauncherGroup
