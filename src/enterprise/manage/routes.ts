import { page } from '@/smallModules/routes'

export const manageRoutes = [
  page('/organManager', 'organManager', () => import('./tree/OrganManagerMain.vue')),
  page('/editorgan', 'editorgan', () => import('./editor/EditOrgan2.vue'), ['id']),
  page('/oneKeyAddOrgan', 'onekeyadd', () => import('./templates/OneKeyAddOrgan.vue')),
  page('/selectOrgan', 'selectOrgan', () => import('./templates/SelectOrgan.vue'), [
    'sigleSelect',
    'enterpriseId',
    'enterpriseName',
  ]),
]
