import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'

const idOnly = ({ query }: RouteLocationNormalized) => ({ id: query.id })
const savedPass = (kind: 'ownPass' | 'handlerPass') => (route: RouteLocationNormalized) => ({
  info: route.query.info,
  kind,
})

export const gateRoutes: RouteRecordRaw[] = [
  { path: '/yqfk/handlerout', component: () => import('./YqfkUserInfo.vue'), props: idOnly },
  { path: '/yqfk/inoutresult', component: () => import('./SavedPass.vue'), props: savedPass('ownPass') },
  { path: '/yqfk/manualinout', component: () => import('./SavedPass.vue'), props: savedPass('handlerPass') },
  { path: '/yqfk/auditinfo', component: () => import('./AuditInfo.vue'), props: idOnly },
  { path: '/yqfk/recordDetail', component: () => import('./YqfkRecordDetail.vue'), props: idOnly },
  { path: '/yqfk/manualregistry', component: () => import('./ManualRegistUserInfo.vue') },
]
