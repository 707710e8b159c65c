import type { RouteRecordRaw } from 'vue-router'

export const reportRoutes: RouteRecordRaw[] = [
  {
    path: '/taskreportinfo/mobile/:taskId/:token',
    component: () => import('./TaskReportListPage.vue'),
    props: true,
  },
  {
    path: '/targetreport/mobile/:targetId/:categoryId/:token',
    component: () => import('./TargetReportPage.vue'),
    props: true,
  },
  ...['/taskreport/mobile/:categoryId/:taskId/:token', '/taskevaluate/mobile/:categoryId/:taskId/:token'].map(
    (path) => ({ path, component: () => import('./TaskReportPage.vue'), props: true }),
  ),
]
