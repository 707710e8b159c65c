import type { RouteRecordRaw } from 'vue-router'
import { enterpriseModule } from '@/enterprise/module'
import { faceTrackModule } from '@/faceTrack/module'
import { mainModule } from '@/main/module'
import { routes as memorandumRoutes } from '@/memorandum/routes'
import { mobileModule } from '@/mobile/module'
import { mobileAttendanceModule } from '@/mobileAttendance/module'
import { routes as quorixRoutes } from '@/quorixMobile/routes'
import type { SmallModule } from '@/smallModules/module'

export const smallModules: Record<string, SmallModule> = {
  main: mainModule,
  enterprise: enterpriseModule,
  mobile: mobileModule,
  faceTrack: faceTrackModule,
  mobileAttendance: mobileAttendanceModule,
}

/** The routes of every module, by the module's name. */
export const routeTables: Record<string, RouteRecordRaw[]> = {
  quorixMobile: quorixRoutes,
  ...Object.fromEntries(
    Object.entries(smallModules).map(([name, { routes, publicRoutes }]) => [
      name,
      [...routes, ...publicRoutes],
    ]),
  ),
  memorandum: memorandumRoutes,
}
