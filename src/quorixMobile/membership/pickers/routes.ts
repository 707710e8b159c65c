import type { RouteRecordRaw } from 'vue-router'

/** The shell opens these pages, also for users who have not signed in. */
export const pickerRoutes: RouteRecordRaw[] = [
  {
    path: '/organselect/mobile/noToken/:businessUrl/:enterpriseId/:enterpriseName',
    component: () => import('./OrganSelectRoute.vue'),
    props: true,
  },
  { path: '/organselect/noToken', component: () => import('./OrganPathPage.vue') },
]
