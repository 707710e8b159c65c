import type { LauncherGroup } from '../launcher'

export default {
  title: '登录',
  subject: 'account',
  order: 1,
  entries: [
    {
      name: '密码登录',
      isMainRoad: true,
      icon: 'lock',
      path: '/main/mobilepwd?type=account',
      differs: { lostInput: 'An account is soon typed again, and nobody wants a question for it.' },
    },
    { name: '扫码登录', icon: 'scan', path: '/main/loginByScan?uuid=desktop-1' },
    { name: '已登录设备', icon: 'desktop-o', path: '/main/loginInWeb' },
    { name: '人工找回', icon: 'service-o', path: '/main/appeal' },
  ],
} satisfies LauncherGroup
