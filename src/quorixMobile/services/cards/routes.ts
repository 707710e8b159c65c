import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/common/queryProps'

export const cardRoutes: RouteRecordRaw[] = [
  { path: '/nativeload/card', component: () => import('./list/CardList.vue') },
  {
    path: '/nativeload/personalCard/:enterpriseId/:id',
    component: () => import('./personal/PersonalCardPage.vue'),
    props: true,
  },
  {
    path: '/nativeload/currentPersonalCard/:id',
    component: () => import('./personal/CurrentPersonalCard.vue'),
    props: true,
  },
  {
    path: '/nativeload/addressBookAddCard',
    component: () => import('./addressBook/AddressBookAddCard.vue'),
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
    component: () => import('./addressBook/AddressBookMyCardList.vue'),
  },
]
