import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'
import type { PlanFamily } from './core/plans'
import { handedResult } from './results/handedResult'
import { queryPath, resultPaths } from './results/paths'

const planOf = (route: RouteLocationNormalized) => queryProps('planType')(route).planType || '0'

const routesOf = (family: PlanFamily, signUpPath: string, queryPattern: string): RouteRecordRaw[] => [
  {
    path: `${signUpPath}/:planType/:token`,
    component: () => import('./signUp/AdmissionSign.vue'),
    props: ({ params }) => ({ family, planType: params.planType }),
  },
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

export const admissionRoutes: RouteRecordRaw[] = [
  ...routesOf('firstYear', '/admissionsign/index', '/admissionResults/mobile/:planType/:token'),
  ...routesOf('transfer', '/admissionssigntransfer/index', '/admissionssigntransfer/mobile/:planType/:token'),
]
