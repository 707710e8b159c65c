import type { LauncherGroup } from '../launcher'

const gate = { noBackButton: 'The gate of a unit has no navigation bar: leaving it is up to the shell.' }

export default {
  title: '账号与安全',
  subject: 'account',
  order: 2,
  entries: [
    { name: '设置', isMainRoad: true, isInTour: true, icon: 'setting-o', path: '/mobile/settings' },
    { name: '我的个人信息', icon: 'contact-o', path: '/mobile/userinfoSettings' },
    { name: '账号设置', icon: 'manager-o', path: '/mobile/accsetmain' },
    {
      name: '无单位的账号',
      icon: 'user-circle-o',
      path: '/mobile/accsetmain',
      signedInAs: 'identity-xuning',
    },
    { name: '账号绑定', isMainRoad: true, icon: 'link-o', path: '/mobile/accbind' },
    { name: '隐私设置', icon: 'closed-eye', path: '/mobile/userprivilegeSetting' },
    { name: '我所在的单位', icon: 'hotel-o', path: '/mobile/myenterpriseList' },
    {
      name: '单位中的身份',
      icon: 'idcard',
      path: '/mobile/myenterpriseDetail?enterpriseId=unit-1',
      signedInAs: 'identity-zhangmin',
    },
    { name: '登录安全验证', icon: 'shield-o', path: '/mobile/safeloginset' },
    { name: '受信任的设备', icon: 'desktop-o', path: '/mobile/trustdevices' },
    {
      name: '单位密码验证',
      icon: 'lock',
      path: '/mobile/independentpwdmain?pageType=3',
      signedInAs: 'identity-wangfang',
      differs: gate,
    },
    {
      name: '设置单位密码',
      icon: 'edit',
      path: '/mobile/independentpwdmain',
      signedInAs: 'identity-liqiang',
      differs: gate,
    },
    { name: '关于我们', icon: 'info-o', path: '/about/', hasNativeBar: true },
  ],
} satisfies LauncherGroup
