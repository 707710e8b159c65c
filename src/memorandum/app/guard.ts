import { loadRouteLocation, type RouteLocationNormalized, type Router } from 'vue-router'
import { onLostPage } from '@/common/onLostPage'
import { askUserInfo } from '@/common/session/userInfo'
import type { NativeUserInfo } from '@/common/types/user'
import { useMemoStore } from './store'

const SHELL_PATIENCE_MS = 10_000

/** Nothing when the shell stays silent. */
const askPatiently = () =>
  new Promise<NativeUserInfo | undefined>((resolve) => {
    const timer = setTimeout(resolve, SHELL_PATIENCE_MS)
    void askUserInfo()
      .then(resolve)
      .finally(() => clearTimeout(timer))
  })

/** Whether the store holds what this route's page needs. */
export function canShow(route: RouteLocationNormalized): boolean {
  const { token, userInfo } = useMemoStore()
  return Boolean(route.meta.isPublic || (token && userInfo))
}

/** The token in a route's last segment only completes the path: anyone can write a link. The shell's counts. */
async function learnUser(to: RouteLocationNormalized) {
  if (!to.params.token && canShow(to)) return

  // The page's code loads while the shell answers. After a failure the router tries for itself.
  loadRouteLocation(to).catch(() => {})
  const info = await askPatiently()
  if (!info) return
  const { setUserInfo, setToken } = useMemoStore()
  if (info.loginInfo) setUserInfo(info.loginInfo)
  if (info.token) setToken(info.token)
}

/** The navigation that could not fetch its page's code; "刷新" tries it again. */
let failedPath: string | undefined

/** Holds a navigation until the user is known. Without one it goes on all the same, under the no-network screen. */
export function guardRoutes(router: Router): void {
  failedPath = undefined
  onLostPage(router, (path) => {
    failedPath = path
    useMemoStore().GetNetworkStatus(false)
  })
  router.beforeEach(async (to) => {
    await learnUser(to)
    const { token } = useMemoStore()
    return to.name === 'Layout' && token && canShow(to) ? { name: 'Calender', params: { token } } : true
  })
  router.afterEach((to, _, failure) => {
    if (failure) return
    failedPath = undefined
    useMemoStore().GetNetworkStatus(canShow(to))
  })
}

/** Repeats a navigation that found no user or no code. False when the last one lacked nothing. */
export function repeatFailedNavigation(router: Router): boolean {
  const current = router.currentRoute.value
  if (!failedPath && canShow(current)) return false
  const { path, query } = router.resolve(failedPath ?? current.fullPath)
  const replace = !failedPath || !current.matched.length
  router.push({ path, query, replace, force: true }).catch(() => {})
  return true
}
