import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'
import type { PlanFamily } from './core/plans'
import { handedResult } from './results/handedResult'
import { queryPath, resultPaths } from './results/paths'

const planOf = (route: RouteLocationNormalized) => queryProps('planType')(route).planType || '0'

const routesOf = (family: PlanFamily, queryPattern: string): RouteRecordRaw[] => [
  {
    path: queryPattern,
    component: () => import('./results/AdmissionRemind.vue'),
    props: ({ params }) => ({ family, planType: params.planType }),
  },
  {
    path: resultPaths[family],
    component: () => import('./results/AdmissionResult.vue'),
    props: (route) => ({ family, planType: planOf(route) }),
    // The result page needs the result and the signed-in user, which are only kept in memory. After a reload
    // of the web page, both are missing. The app then opens the query page, which loads them again.
    beforeEnter: (to) => !!handedResult(family, planOf(to)) || queryPath(family, planOf(to)),
  },
]

export const resultRoutes: RouteRecordRaw[] = [
  ...routesOf('firstYear', '/admissionResults/mobile/:planType/:token'),
  ...routesOf('transfer', '/admissionssigntransfer/mobile/:planType/:token'),
]
