import type { RouteRecordRaw } from 'vue-router'

export default [
  {
    // The guard sends "/" on once it knows the token; a redirect here would make ":token" the token.
    path: '/',
    name: 'Layout',
    children: [
      { path: 'daycalendar/:token', name: 'Calender', component: () => import('./DayCalendar.vue') },
    ],
  },
] satisfies RouteRecordRaw[]
