import { loadRouteLocation, type RouteLocationNormalized } from 'vue-router'
import { askUserInfo, safeAreaOf } from '@/common/session/userInfo'
import type { NativeUserInfo } from '@/common/types/user'
import { useAppStore } from './store/appStore'

/**
 * Returns the path as it is written in the route table, such as "/notice/:title". Public pages have "noToken"
 * in this path, except for the error pages.
 * Do not look for "noToken" in the URL. Anybody could add the word to a link, and a private page would then
 * look public.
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
 * Waits until the native app has returned the signed-in user, before a page opens. Public pages open without
 * waiting.
 * The page also opens if there is no user. Its first request then fails with an error message, which is more
 * helpful than a blank screen.
 */
export async function nativeUserInfoGuard(to: RouteLocationNormalized): Promise<void> {
  const pattern = patternOf(to)
  if (isPublic(pattern)) return

  const { applicationId } = to.params
  if (pattern.startsWith('/approval/index/index/') && typeof applicationId === 'string') {
    // Stores the id of the application (a group of menus) from the route. If the route contains "haveToken"
    // instead of a token, the user comes back from another page. In that case, the id that is already stored
    // is kept.
    if (to.params.token !== 'haveToken') useAppStore().setApplicationId(applicationId)
  }

  // Loads the page's code while the native app is still responding. Errors are ignored here, because the
  // router loads the code again and reports the error.
  loadRouteLocation(to).catch(() => {})
  const info = await askUserInfo()
  if (info) store(info)
}
