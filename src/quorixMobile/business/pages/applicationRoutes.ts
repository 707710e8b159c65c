import { pageRoutes } from './pageRoutes'

export const applicationRoutes = [
  ...pageRoutes(
    () => import('./ApplicationHomePage.vue'),
    ['/application/mobile/:applicationCode/:token', '/application/mobile/haveToken'],
  ),
  ...pageRoutes(() => import('../application/index/ApplicationIndex.vue'), ['/application/index/noToken']),
  ...pageRoutes(() => import('./DatePickerTest.vue'), ['/a']),
]
