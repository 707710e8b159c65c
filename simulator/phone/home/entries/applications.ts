import type { LauncherGroup } from '../launcher'

const homeOf = (code: string) => `/quorixMobile/application/mobile/${code}/haveToken`

export default {
  title: '应用',
  order: 9,
  entries: [
    { name: '应用首页', icon: 'wap-home-o', path: homeOf('app-sales') },
    { name: '空白应用', icon: 'apps-o', path: homeOf('app-office') },
    { name: '未开通应用', icon: 'lock', path: homeOf('app-finance') },
    { name: '应用索引', icon: 'bars', path: '/quorixMobile/application/index/noToken' },
  ],
} satisfies LauncherGroup
