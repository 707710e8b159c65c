import type { LauncherGroup } from '../launcher'

const WITH_FACE = 'identity-liqiang'

export default {
  title: '人脸考勤',
  subject: 'account',
  order: 3,
  entries: [
    { name: '人脸管理', icon: 'manager-o', path: '/mobileAttendance/faceManager' },
    { name: '已录入人脸', icon: 'passed', path: '/mobileAttendance/faceManager', signedInAs: WITH_FACE },
    { name: '人脸录入', icon: 'smile-o', path: '/faceTrack/face' },
    { name: '人脸打卡', icon: 'scan', path: '/faceTrack/checkface' },
    { name: '人脸授权', icon: 'shield-o', path: '/faceTrack/facepermission' },
    { name: '相机测试', icon: 'photograph', path: '/faceTrack/test' },
  ],
} satisfies LauncherGroup
