import type { RouteRecordRaw } from 'vue-router'
import { alumniOrganRoutes } from './alumniOrgans/routes'
import { bindingRoutes } from './binding/routes'
import { joiningRoutes } from './joining/routes'
import { nonStaffRoutes } from './nonStaff/routes'
import { pickerRoutes } from './pickers/routes'
import { setUpRoutes } from './setUp/routes'

export const membershipRoutes: RouteRecordRaw[] = [
  ...alumniOrganRoutes,
  ...bindingRoutes,
  ...joiningRoutes,
  ...nonStaffRoutes,
  ...pickerRoutes,
  ...setUpRoutes,
]
