import { page } from '@/smallModules/routes'
import { createRoutes } from './create/routes'
import { joinRoutes } from './join/routes'
import { manageRoutes } from './manage/routes'
import { memberRoutes } from './members/routes'

export const routes = [
  page('/main', 'main', () => import('./pages/EnterpriseHome.vue')),
  page('/addressbook', 'addressbook', () => import('./pages/AddressBook.vue'), ['type']),
  ...createRoutes,
  ...joinRoutes,
  ...manageRoutes,
  ...memberRoutes,
]
