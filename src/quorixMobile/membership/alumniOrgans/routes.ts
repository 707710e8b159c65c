import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'

/** The native app opens this page. */
export const alumniOrganRoutes: RouteRecordRaw[] = [
  {
    path: '/schoolMateOrganManagement',
    component: () => import('./SchoolMateFiles.vue'),
    props: queryProps('menuId', 'dataSource'),
  },
]
