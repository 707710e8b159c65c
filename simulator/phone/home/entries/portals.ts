import type { LauncherGroup } from '../launcher'

const page = (styleId: string) => `/quorixMobile/style/page/${styleId}`

export default {
  title: '门户',
  order: 29,
  entries: [
    { name: '公司门户', icon: 'hotel-o', path: page('style-company-portal') },
    { name: '公司新闻', icon: 'newspaper-o', path: page('style-company-news') },
    { name: '通知公告', icon: 'bullhorn-o', path: page('style-company-notices') },
    { name: '学校门户', icon: 'flag-o', path: page('style-school-portal'), signedInAs: 'identity-zhouwen' },
    { name: '访客看学校', icon: 'eye-o', path: page('style-school-portal?viewType=1&enterpriseId=unit-4') },
  ],
} satisfies LauncherGroup
