import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { page, queryProps } from '@/smallModules/routes'

const ofUnit = ['enterpriseId', 'enterpriseName', 'businessDomainGateway', 'organId', 'organName']
const ofDirectory = ['dataSource', 'enterpriseId', 'enterpriseName', 'businessGatewayUrl']
const ofPerson = ['identityId', 'userId', 'btmType', 'gatewayBusinessUrl', 'enterpriseId']

export const directoryRoutes: RouteRecordRaw[] = [
  page('/enterpriselist', 'EnterpriseList', () => import('./units/EnterpriseList.vue')),
  {
    path: '/organmain',
    name: 'OrganMain',
    component: () => import('./unitHome/OrganMain.vue'),
    props: (route: RouteLocationNormalized) => ({
      ...queryProps(...ofUnit, 'organPath')(route),
      // Hides the header if the URL contains `hideHeader`, even without a value.
      hideHeader: 'hideHeader' in route.query,
    }),
  },
  page('/organdetail', 'organdetail', () => import('./organ/OrganDetail.vue'), ofUnit),
  page('/organSearch', 'organSearch', () => import('./search/OrganSearch.vue'), [
    'enterpriseId',
    'businessDomainGateway',
    'organId',
  ]),
  page('/linkIndex', 'LinkIndex', () => import('./linked/LinkIndex.vue')),
  page('/share', 'shareMain', () => import('./invitation/ShareMain.vue')),

  page('/userdetail', 'userdetail', () => import('./person/UserDetail.vue'), [...ofPerson, 'userType']),
  page('/schoolUserDetail', 'schoolUserDetail', () => import('./person/SchoolUserDetail.vue'), [
    ...ofPerson,
    'menuId',
  ]),

  page('/nonstaff/index', 'Nonstaff', () => import('./nonStaff/NonStaffIndex.vue'), ['dataSource']),
  page('/nonstaff/indexTop', 'NonstaffTop', () => import('./nonStaff/PinnedIndex.vue'), [
    ...ofDirectory,
    'id',
    'organName',
    'businessId',
  ]),
  page('/nonstaff/nonStaffSearch', 'NonStaffSearch', () => import('./members/NonStaffUserSearch.vue'), [
    ...ofDirectory,
    'id',
  ]),
  page(
    '/schoolMateOrganSearch',
    'schoolMateOrganSearch',
    () => import('./members/SchoolMateOrganSearch.vue'),
    ['dataSource', 'enterpriseId', 'menuId', 'id'],
  ),
  page('/nonstaff/friend', 'NonstaffFriend', () => import('./friends/NonStaffFriendList.vue'), ofDirectory),
  page(
    '/nonstaff/newFriend',
    'NonStaffNewFriend',
    () => import('./friends/NonStaffNewFriendList.vue'),
    ofDirectory,
  ),
]
