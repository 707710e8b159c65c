import type { RouteRecordRaw } from 'vue-router'
import { notFoundRoute, queryProps, welcomeRoute } from '@/smallModules/routes'

export const routes: RouteRecordRaw[] = [
  {
    path: '/face',
    name: 'face',
    component: () => import('./screens/FaceEnrolment.vue'),
    props: queryProps('type'),
  },
  { path: '/checkface', name: 'checkFace', component: () => import('./screens/FaceCheck.vue') },
  { path: '/facepermission', name: 'facePermission', component: () => import('./screens/FaceConsent.vue') },
  { path: '/test', name: 'test', component: () => import('./screens/CameraTest.vue') },
  welcomeRoute,
  notFoundRoute,
]
