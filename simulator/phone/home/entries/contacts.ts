import type { LauncherGroup } from '../launcher'

export default {
  title: '通讯录',
  order: 83,
  entries: [
    {
      name: '通讯录',
      icon: 'friends-o',
      path: '/mobile/contact',
      signedInAs: 'identity-wangfang',
      differs: { noBackButton: 'The shell shows it as one of its tabs.' },
    },
  ],
} satisfies LauncherGroup
