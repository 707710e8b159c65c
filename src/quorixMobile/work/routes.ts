import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/common/queryProps'

const withParams = queryProps(json('params'))

export const workRoutes: RouteRecordRaw[] = [
  // The work collection
  {
    path: '/workmanager/workrecueillir',
    component: () => import('./pages/WorkRecueillirPage.vue'),
    props: withParams,
  },
  { path: '/home/recueillirtop', component: () => import('./collection/home/RecueillirTop.vue') },
  { path: '/home/recueillirrecently', component: () => import('./collection/home/RecueillirRecently.vue') },
  { path: '/home/topIndex', component: () => import('./pages/HomeTopIndexPage.vue') },

  // Adding and picking work
  {
    path: '/workmanager/workrecueillir/msgrelation',
    component: () => import('./pages/MsgRelationPage.vue'),
    props: withParams,
  },
  {
    path: '/workmanager/worktarget/targetAdd/:type',
    component: () => import('./pages/TargetAddPage.vue'),
    props: (route) => ({ type: route.params.type, ...withParams(route) }),
  },
  {
    path: '/workmanager/workrecueillir/selectRecueillir',
    component: () => import('./pages/PickSourcePage.vue'),
    props: { kind: 'item' },
  },
  {
    path: '/workmanager/workTarget/selecttarget',
    component: () => import('./pages/PickSourcePage.vue'),
    props: { kind: 'target' },
  },

  // Targets
  { path: '/workmanager/worktarget', component: () => import('./targets/list/TargetListPage.vue') },
  { path: '/target/mind', component: () => import('./targets/tree/TargetMindPage.vue') },
  {
    path: '/workmanager/worktarget/targetDetail',
    component: () => import('./targets/pages/WorkTargetDetailPage.vue'),
    props: withParams,
  },
  {
    path: '/messageDialog/targetDetails/:itemId/:token',
    component: () => import('./targets/pages/TargetDetailsPage.vue'),
    props: true,
  },
  {
    path: '/messageDialog/targetTaskDetails/:itemId/:token',
    component: () => import('./targets/pages/TargetTaskDetailsPage.vue'),
    props: true,
  },

  // Tasks and work results
  { path: '/workmanager/worktask', component: () => import('./tasks/list/WorkTaskListPage.vue') },
  { path: '/task/taskDetail', component: () => import('./tasks/detail/TaskDetail.vue') },
  { path: '/task/taskCreate', component: () => import('./tasks/TaskCreatePage.vue') },
  { path: '/workmanager/workresult', component: () => import('./results/WorkResultPage.vue') },

  // Reports
  {
    path: '/taskreportinfo/mobile/:taskId/:token',
    component: () => import('./reports/TaskReportListPage.vue'),
    props: true,
  },
  {
    path: '/targetreport/mobile/:targetId/:categoryId/:token',
    component: () => import('./reports/TargetReportPage.vue'),
    props: true,
  },
  ...['/taskreport/mobile/:categoryId/:taskId/:token', '/taskevaluate/mobile/:categoryId/:taskId/:token'].map(
    (path) => ({ path, component: () => import('./reports/TaskReportPage.vue'), props: true }),
  ),
  { path: '/workmanager/workreport', component: () => import('./periods/WorkReportPage.vue') },
]
