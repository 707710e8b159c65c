import type { RouteRecordRaw } from 'vue-router'
import type { PlanFamily } from './core/plans'

const signUpRoute = (path: string, family: PlanFamily): RouteRecordRaw => ({
  path: `${path}/:planType/:token`,
  component: () => import('./signUp/AdmissionSign.vue'),
  props: ({ params }) => ({ family, planType: params.planType }),
})

export const signUpRoutes: RouteRecordRaw[] = [
  signUpRoute('/admissionsign/index', 'firstYear'),
  signUpRoute('/admissionssigntransfer/index', 'transfer'),
]
