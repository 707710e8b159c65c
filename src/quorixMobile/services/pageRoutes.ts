import type { RouteRecordRaw } from 'vue-router'
import { gateRoutes } from './gate/routes'
import { publicationRoutes } from './publications/routes'
import { unitRoutes } from './unit/routes'

/** The gate, notices and policies, units, help and feedback. */
export const servicePageRoutes: RouteRecordRaw[] = [
  ...gateRoutes,
  ...publicationRoutes,
  ...unitRoutes,
  { path: '/nativeload/recityfeedback', component: () => import('./feedback/RecityFeedbackPage.vue') },
  { path: '/help/:code/:token', component: () => import('./pages/HelpPage.vue'), props: true },
  { path: '/activityList/:token', component: () => import('./pages/ActivityList.vue') },
  { path: '/activityDetail/haveToken', component: () => import('./pages/ActivityDetail.vue') },
  {
    path: '/userspace/:businessId/:instantRoute/:token',
    component: () => import('./pages/OrganUserSpace.vue'),
    props: true,
  },
]
