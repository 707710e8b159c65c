import { loadRouteLocation, type RouteLocationNormalized } from 'vue-router'
import { askUserInfo, safeAreaOf } from '@/common/session/userInfo'
import type { NativeUserInfo } from '@/common/types/user'
import { useAppStore } from './store/appStore'

/**
 * Returns the path as it is written in the route table, such as "/notice/:title". The real path contains
 * parameters, and a link could use them to make a page look public.
 */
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
 * Delays the navigation to a page until the native app has returned the signed-in user. Only public pages
 * open without delay. If there is no user, the page opens nevertheless. Its first request then fails with an
 * error message, which is more helpful than a blank screen.
 */
export async function nativeUserInfoGuard(to: RouteLocationNormalized): Promise<void> {
  const pattern = patternOf(to)
  if (isPublic(pattern)) return

  const { applicationId } = to.params
  if (pattern.startsWith('/approval/index/index/') && typeof applicationId === 'string') {
    // The word "haveToken" in place of the token means that the user returns from another page of this
    // module. In this case the application stays the same.
    if (to.params.token !== 'haveToken') useAppStore().setApplicationId(applicationId)
  }

  // Starts to load the page's code while the native app has not responded yet. Errors are ignored here,
  // because the router loads the code again and reports a failure.
  loadRouteLocation(to).catch(() => {})
  const info = await askUserInfo()
  if (info) store(info)
}
