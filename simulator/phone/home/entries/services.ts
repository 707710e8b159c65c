import type { LauncherGroup } from '../launcher'

const page = (route: string) => `/quorixMobile/${route}`

export default {
  title: '单位与服务',
  subject: 'units',
  order: 7,
  entries: [
    { name: '企业名片', icon: 'wap-home-o', path: page('nativeload/enterpriseCard') },
    {
      name: '没有企业名片',
      icon: 'shop-o',
      path: page('nativeload/enterpriseCard?enterpriseId=unit-3'),
    },
    { name: '企业客服', icon: 'service-o', path: page('nativeload/customerService') },
    {
      name: '没有企业客服',
      icon: 'service',
      path: page('nativeload/customerService?enterpriseId=unit-3'),
    },
    { name: '客服管理', icon: 'setting-o', path: page('customerservice') },
    { name: '新建客服', icon: 'add-o', path: page('customerservice'), signedInAs: 'identity-sunyue' },
    {
      name: '企业名片帮助',
      icon: 'question-o',
      path: page('help/setting_company_card/:token'),
      hasNativeBar: true,
    },
    { name: '机构设置帮助', icon: 'info-o', path: page('help/organ_help/:token'), hasNativeBar: true },
    {
      name: '整改反馈',
      icon: 'completed',
      path: page('nativeload/recityfeedback?inspectionId=inspection-1&enterpriseId=unit-1'),
    },
    { name: '活动', icon: 'flag-o', path: page('activityList/:token') },
    { name: '活动详情', icon: 'gem-o', path: page('activityDetail/haveToken') },
    { name: '用户空间', icon: 'user-circle-o', path: page('userspace/contact-1/contact/:token') },
  ],
} satisfies LauncherGroup
