import type { RouteRecordRaw } from 'vue-router'

export default [
  {
    // The route guard redirects "/" when it knows the token. With a `redirect` here, the text ":token" would
    // be used as the token.
    path: '/',
    name: 'Layout',
    children: [
      { path: 'daycalendar/:token', name: 'Calender', component: () => import('./DayCalendar.vue') },
    ],
  },
] satisfies RouteRecordRaw[]
