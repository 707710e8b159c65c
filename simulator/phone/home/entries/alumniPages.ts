import type { LauncherGroup } from '../launcher'

const inAlumni = { signedInAs: 'identity-zhaolei' }
const person = '/quorixMobile/nonstaff/detail?dataSource=0004'
const organ = '/quorixMobile/nonstaff/organDetail?dataSource=0004&inviteModelId=model-alumni-invitation'

const ofPerson = (name: string, icon: string, query: string) => ({
  name,
  icon,
  path: `${person}${query}`,
  ...inAlumni,
})

export default {
  title: '校友信息',
  subject: 'contacts',
  order: 5,
  entries: [
    ofPerson('我的信息', 'user-o', ''),
    ofPerson('陌生校友', 'contact-o', '&id=identity-lujia'),
    ofPerson('好友的信息', 'friends-o', '&id=identity-bob'),
    ofPerson('不收消息的好友', 'closed-eye', '&id=identity-nine'),
    ofPerson('未激活的校友', 'clock-o', '&id=identity-yefan'),
    ofPerson('好友申请人', 'add-o', '&applyIdentityId=identity-lujia'),
    {
      name: '校友机构',
      icon: 'cluster-o',
      path: `${organ}&id=organ-alumni&organName=${encodeURIComponent('2008届')}`,
      ...inAlumni,
    },
    {
      name: '没有档案的机构',
      icon: 'question-o',
      path: `${organ}&id=organ-alumni-office&organName=${encodeURIComponent('秘书处')}`,
      ...inAlumni,
    },
    {
      name: '校友隐私设置',
      icon: 'eye-o',
      path: '/quorixMobile/nonstaff/privacyIndex?businessId=alumnus-zhaolei',
      ...inAlumni,
    },
    {
      name: '校友档案',
      icon: 'records-o',
      path: '/quorixMobile/schoolMateOrganManagement?menuId=menu-alumnus&dataSource=0004',
      ...inAlumni,
    },
  ],
} satisfies LauncherGroup
