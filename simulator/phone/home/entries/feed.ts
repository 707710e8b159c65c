import type { LauncherGroup } from '../launcher'

const style = (path: string) => `/quorixMobile/style/${path}`

export default {
  title: '动态',
  subject: 'portals',
  order: 2,
  entries: [
    { name: '伙伴动态', icon: 'comment-o', path: style('page/style-feed') },
    { name: '动态速览', icon: 'photo-o', path: style('page/style-feed-layouts') },
    { name: '动态详情', icon: 'description', path: style('businessdetails/style-feed-post/feed/feed-1') },
    { name: '单位主页', isMainRoad: true, icon: 'hotel-o', path: style('page/style-feed-unit') },
    { name: '无标志单位', icon: 'shop-o', path: style('page/style-feed-unit?enterpriseId=unit-wangfang') },
    {
      name: '未认证单位',
      icon: 'shield-o',
      path: style('page/style-feed-unit?enterpriseId=unit-3'),
      signedInAs: 'identity-liqiang',
    },
  ],
} satisfies LauncherGroup
