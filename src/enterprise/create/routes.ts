import { json, page } from '@/smallModules/routes'

export const createRoutes = [
  page('/companytype', 'companytype', () => import('./category/CompanyType.vue'), ['businessDomainId']),
  page('/createcompany', 'createcompany', () => import('./company/CreateCompany.vue'), [
    json('category'),
    'businessDomainId',
  ]),
  page('/hascompany', 'HasCompany', () => import('./company/HasCompany.vue'), [
    json('enterprise'),
    json('category'),
  ]),
  page(
    '/createPersonalBusiness',
    'CreatePersonalBusiness',
    () => import('./personal/CreatePersonalBusiness.vue'),
    [json('category')],
  ),
  page('/createcompanysuccess', 'createcompanysuccess', () => import('./success/CreatedByQuery.vue'), [
    json('enterprise'),
    json('category'),
  ]),
  page('/companyInfo', 'companyInfo', () => import('./profile/CompanyInfo.vue')),
  page('/companyManager', 'companyManager', () => import('./profile/CompanyManager.vue')),
]
