import type { RouteRecordRaw } from 'vue-router'

/** Opened by the shell, also for somebody who has not signed in. */
export const pickerRoutes: RouteRecordRaw[] = [
  {
    path: '/organselect/mobile/noToken/:businessUrl/:enterpriseId/:enterpriseName',
    component: () => import('./OrganSelectRoute.vue'),
    props: true,
  },
  { path: '/organselect/noToken', component: () => import('./OrganPathPage.vue') },
]
