import type { LauncherGroup } from '../launcher'

export default {
  title: '登录与小模块',
  order: 80,
  entries: [
    { name: '密码登录', icon: 'lock', path: '/main/mobilepwd?type=account' },
    { name: '扫码登录', icon: 'scan', path: '/main/loginByScan?uuid=desktop-1' },
    { name: '已登录设备', icon: 'desktop-o', path: '/main/loginInWeb' },
    { name: '人工找回', icon: 'service-o', path: '/main/appeal' },
    { name: '机构管理', icon: 'cluster-o', path: '/enterprise/main' },
    { name: '个人', icon: 'user-o', path: '/mobile/mobile' },
    { name: '人脸', icon: 'smile-o', path: '/faceTrack/mobile' },
    { name: '考勤', icon: 'clock-o', path: '/mobileAttendance/mobile' },
    { name: '页面回传', icon: 'exchange', path: '/pageResult/' },
    { name: '关于我们', icon: 'info-o', path: '/about/', hasNativeBar: true },
  ],
} satisfies LauncherGroup
