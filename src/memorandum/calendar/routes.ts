import type { RouteRecordRaw } from 'vue-router'

export default [
  {
    path: '/',
    name: 'Layout',
    // The native app opens the calendar with a token in its address. No page uses this token, so any text will do here.
    redirect: { name: 'Calender', params: { token: 'fromShell' } },
    children: [
      { path: 'daycalendar/:token', name: 'Calender', component: () => import('./DayCalendar.vue') },
    ],
  },
] satisfies RouteRecordRaw[]
