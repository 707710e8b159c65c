import { json, page } from '@/smallModules/routes'

export const contactRoutes = [
  page('/contact', 'Contact', () => import('./home/ContactHome.vue')),
  page('/resume', 'Resume', () => import('./cloud/CloudBackup.vue'), ['type']),
  page('/outEnterpriseSearch', 'OutEnterpriseSearch', () => import('./outside/OutsideSearch.vue'), [
    json('list'),
  ]),
  page('/contactAdd', 'ContactAdd', () => import('./unitCard/UnitCardPage.vue')),
  page('/localEnterpriseDetail', 'EnterpriseDetail', () => import('./unitCard/UnitDetailPage.vue')),
]
