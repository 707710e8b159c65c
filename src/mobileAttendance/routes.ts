import { notFoundRoute, page, welcomeRoute } from '@/smallModules/routes'

export const routes = [
  page('/faceManager', 'faceManager', () => import('./FaceManager.vue')),
  welcomeRoute,
  notFoundRoute,
]
