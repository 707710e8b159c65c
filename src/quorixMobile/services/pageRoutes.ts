import type { RouteRecordRaw } from 'vue-router'
import { gateRoutes } from './gate/routes'
import { publicationRoutes } from './publications/routes'
import { unitRoutes } from './unit/routes'

/**
 * The routes of all service pages except the cards: gates, notices and policies, units, help, feedback,
 * activities, and the space of a unit's member.
 */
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
