import type { LauncherGroup } from '../launcher'

export default {
  title: '各模块的首页',
  subject: 'parts',
  order: 6,
  entries: [
    { name: '机构管理', icon: 'cluster-o', path: '/enterprise/main' },
    { name: '个人', icon: 'user-o', path: '/mobile/mobile' },
    { name: '人脸', icon: 'smile-o', path: '/faceTrack/mobile' },
    { name: '考勤', icon: 'clock-o', path: '/mobileAttendance/mobile' },
    { name: '页面回传', icon: 'exchange', path: '/pageResult/' },
    { name: '关于我们', icon: 'info-o', path: '/about/', hasNativeBar: true },
  ],
} satisfies LauncherGroup
