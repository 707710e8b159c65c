import { loadRouteLocation, type RouteLocationNormalized } from 'vue-router'
import { askUserInfo, safeAreaOf } from '@/common/session/userInfo'
import type { NativeUserInfo } from '@/common/types/user'
import { useAppStore } from './store/appStore'

/** The path as the route table spells it: what a caller put into the parameters must not decide anything. */
const patternOf = (route: RouteLocationNormalized) => route.matched[route.matched.length - 1]?.path ?? ''

const isPublic = (pattern: string) => /^\/(404|networkError)$|\/noToken(\/|$)/.test(pattern)

function store(info: NativeUserInfo) {
  const app = useAppStore()
  if (info.loginInfo) app.setUserInfo(info.loginInfo)
  app.setAppKey(info.appKey)
  app.setDeviceType(info.deviceType)
  app.setHeadHeight(safeAreaOf(info))
  if (info.businessData) app.setBusinessData(info.businessData)
  if (info.taskSummaryInfo) app.setTaskSummaryInfo(info.taskSummaryInfo)
  if (info.companySearchHistory) app.setCompanySearchHistory(info.companySearchHistory)
}

/**
 * Holds every navigation until the shell has said who is signed in. After an answer without a user the page
 * opens all the same: its first request fails and says so, which tells more than a blank screen.
 */
export async function nativeUserInfoGuard(to: RouteLocationNormalized): Promise<void> {
  const pattern = patternOf(to)
  if (isPublic(pattern)) return

  const { applicationId } = to.params
  if (pattern.startsWith('/approval/index/index/') && typeof applicationId === 'string') {
    // The fixed word in the place of the token marks a return inside the module, which keeps its application.
    if (to.params.token !== 'haveToken') useAppStore().setApplicationId(applicationId)
  }

  // The page's code loads while the shell answers. After a failure the router tries for itself, and reports.
  loadRouteLocation(to).catch(() => {})
  const info = await askUserInfo()
  if (info) store(info)
}
