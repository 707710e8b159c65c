import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/smallModules/routes'

export const createRoutes: RouteRecordRaw[] = [
  {
    path: '/companytype',
    name: 'companytype',
    component: () => import('./category/CompanyType.vue'),
    props: queryProps('businessDomainId'),
  },
  {
    path: '/createcompany',
    name: 'createcompany',
    component: () => import('./company/CreateCompany.vue'),
    props: queryProps(json('category'), 'businessDomainId'),
  },
  {
    path: '/hascompany',
    name: 'HasCompany',
    component: () => import('./company/HasCompany.vue'),
    props: queryProps(json('enterprise'), json('category')),
  },
  {
    path: '/createPersonalBusiness',
    name: 'CreatePersonalBusiness',
    component: () => import('./personal/CreatePersonalBusiness.vue'),
    props: queryProps(json('category')),
  },
  {
    path: '/createcompanysuccess',
    name: 'createcompanysuccess',
    component: () => import('./success/CreatedByQuery.vue'),
    props: queryProps(json('enterprise'), json('category')),
  },
  { path: '/companyInfo', name: 'companyInfo', component: () => import('./profile/CompanyInfo.vue') },
  {
    path: '/companyManager',
    name: 'companyManager',
    component: () => import('./profile/CompanyManager.vue'),
  },
]
