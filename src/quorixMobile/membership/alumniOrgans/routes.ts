import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'

/** Opened by the shell. */
export const alumniOrganRoutes: RouteRecordRaw[] = [
  {
    path: '/schoolMateOrganManagement',
    component: () => import('./SchoolMateFiles.vue'),
    props: queryProps('menuId', 'dataSource'),
  },
]
