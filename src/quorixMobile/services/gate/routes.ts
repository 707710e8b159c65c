import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'

const fromQuery = ({ query }: RouteLocationNormalized) => ({ ...query })
const savedPass = (kind: 'ownPass' | 'handlerPass') => (route: RouteLocationNormalized) => ({
  info: route.query.info,
  kind,
})

export const gateRoutes: RouteRecordRaw[] = [
  { path: '/yqfk/handlerout', component: () => import('./YqfkUserInfo.vue'), props: fromQuery },
  { path: '/yqfk/inoutresult', component: () => import('./SavedPass.vue'), props: savedPass('ownPass') },
  { path: '/yqfk/manualinout', component: () => import('./SavedPass.vue'), props: savedPass('handlerPass') },
  { path: '/yqfk/auditinfo', component: () => import('./AuditInfo.vue'), props: fromQuery },
  { path: '/yqfk/recordDetail', component: () => import('./YqfkRecordDetail.vue'), props: fromQuery },
  { path: '/yqfk/manualregistry', component: () => import('./ManualRegistUserInfo.vue') },
]
