import type { LauncherGroup } from '../launcher'

export default {
  title: '备忘录',
  subject: 'memos',
  order: 1,
  entries: [
    {
      name: '日程',
      isMainRoad: true,
      isInTour: true,
      icon: 'calendar-o',
      path: '/memorandum/daycalendar/:token',
    },
    { name: '备忘录断网页', icon: 'warning-o', path: '/memorandum/networkerror' },
  ],
} satisfies LauncherGroup
