import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { readJsonRecord } from '@/common/json'
import { json, queryProps } from '@/common/queryProps'
import type { PassKind } from './passViews'

const idOnly = queryProps('id')

/** The address of the page contains the whole pass. Only its id is used, because anybody can write a link. */
const savedPass = (kind: PassKind) => (route: RouteLocationNormalized) => ({
  id: readJsonRecord<{ id: string }>(queryProps(json('info'))(route).info)?.id,
  kind,
})
const pass = () => import('./YqfkRecordDetail.vue')

export const gateRoutes: RouteRecordRaw[] = [
  { path: '/yqfk/handlerout', component: () => import('./YqfkUserInfo.vue'), props: idOnly },
  { path: '/yqfk/inoutresult', component: pass, props: savedPass('ownPass') },
  { path: '/yqfk/manualinout', component: pass, props: savedPass('handlerPass') },
  { path: '/yqfk/auditinfo', component: () => import('./AuditInfo.vue'), props: idOnly },
  { path: '/yqfk/recordDetail', component: pass, props: idOnly },
  { path: '/yqfk/manualregistry', component: () => import('./ManualRegistUserInfo.vue') },
]
