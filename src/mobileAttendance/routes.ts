import type { RouteRecordRaw } from 'vue-router'
import { notFoundRoute, welcomeRoute } from '@/smallModules/routes'

export const routes: RouteRecordRaw[] = [
  { path: '/faceManager', name: 'faceManager', component: () => import('./FaceManager.vue') },
  welcomeRoute,
  notFoundRoute,
]
