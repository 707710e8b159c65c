import type { RouteRecordRaw } from 'vue-router'

const meta = { isPublic: true }

export default [
  { path: '/404', component: () => import('@/common/ui/status/Page404.vue'), meta },
  { path: '/networkerror', component: () => import('./pages/NetworkErrorPage.vue'), meta },
  { path: '/:unknown(.*)+', redirect: { path: '/404' } },
] satisfies RouteRecordRaw[]
