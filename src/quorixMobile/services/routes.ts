import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/common/queryProps'
import { gateRoutes } from './gate/routes'
import { publicationRoutes } from './publications/routes'

export const serviceRoutes: RouteRecordRaw[] = [
  ...gateRoutes,
  ...publicationRoutes,

  { path: '/nativeload/card', component: () => import('./cards/list/CardList.vue') },
  {
    path: '/nativeload/personalCard/:enterpriseId/:id',
    component: () => import('./cards/personal/PersonalCardPage.vue'),
    props: true,
  },
  {
    path: '/nativeload/currentPersonalCard/:id',
    component: () => import('./cards/personal/CurrentPersonalCard.vue'),
    props: true,
  },
  {
    path: '/nativeload/addressBookAddCard',
    component: () => import('./cards/addressBook/AddressBookAddCard.vue'),
    props: queryProps(
      json('formData'),
      'isEnterpriseCard',
      'isEdit',
      'saveToEnterpriseType',
      'isFromMineList',
    ),
  },
  {
    path: '/nativeload/addressBookMyCardList',
    component: () => import('./cards/addressBook/AddressBookMyCardList.vue'),
  },

  {
    path: '/nativeload/enterpriseCard',
    component: () => import('./unit/CompanyCard.vue'),
    props: queryProps('enterpriseId'),
  },
  {
    path: '/nativeload/customerService',
    component: () => import('./unit/CustomerService.vue'),
    props: queryProps('enterpriseId'),
  },
  { path: '/customerservice', component: () => import('./unit/CustomerServiceSetting.vue') },

  { path: '/nativeload/recityfeedback', component: () => import('./feedback/RecityFeedbackPage.vue') },
  { path: '/help/:code/:token', component: () => import('./pages/HelpPage.vue'), props: true },
  { path: '/activityList/:token', component: () => import('./pages/ActivityList.vue') },
  { path: '/activityDetail/haveToken', component: () => import('./pages/ActivityDetail.vue') },
  {
    path: '/userspace/:businessId/:instantRoute/:token',
    component: () => import('./pages/OrganUserSpace.vue'),
    props: true,
  },
]
