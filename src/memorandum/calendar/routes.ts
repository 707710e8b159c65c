import type { RouteRecordRaw } from 'vue-router'

export default [
  {
    // The route guard redirects "/" to the calendar as soon as it knows the token. A `redirect` in this route
    // would not work: the new address would contain the text ":token" instead of the real token.
    path: '/',
    name: 'Layout',
    children: [
      { path: 'daycalendar/:token', name: 'Calender', component: () => import('./DayCalendar.vue') },
    ],
  },
] satisfies RouteRecordRaw[]
