import { notFoundRoute, page, welcomeRoute } from '@/smallModules/routes'

export const routes = [
  page('/face', 'face', () => import('./screens/FaceEnrolment.vue'), ['type']),
  page('/checkface', 'checkFace', () => import('./screens/FaceCheck.vue')),
  page('/facepermission', 'facePermission', () => import('./screens/FaceConsent.vue')),
  page('/test', 'test', () => import('./screens/CameraTest.vue')),
  welcomeRoute,
  notFoundRoute,
]
