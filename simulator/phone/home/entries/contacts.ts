import { asMember } from '../asMember'
import type { LauncherGroup } from '../launcher'

export default {
  title: '通讯录',
  subject: 'contacts',
  order: 1,
  entries: [
    {
      name: '通讯录',
      isMainRoad: true,
      isInTour: true,
      icon: 'friends-o',
      path: '/mobile/contact',
      ...asMember,
      differs: { noBackButton: 'The shell shows it as one of its tabs.' },
    },
    { name: '添加单位', icon: 'add-o', path: '/mobile/contactAdd?create=true&refresh=1' },
    {
      name: '单位名片',
      icon: 'shop-o',
      path: '/mobile/contactAdd?create=false&enterpriseName=青石咖啡&phoneNumber=057188886666&city=浙江省/杭州市',
    },
    {
      name: '学校名片',
      icon: 'wap-home-o',
      path: '/mobile/localEnterpriseDetail?enterpriseId=unit-4&enterpriseName=明德中学&enterpriseCategory=E004&pictureId=logo-school',
    },
    {
      name: '名片云服务',
      icon: 'upgrade',
      path: '/mobile/resume?type=card',
      ...asMember,
    },
  ],
} satisfies LauncherGroup
