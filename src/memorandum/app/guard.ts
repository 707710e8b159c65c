import { loadRouteLocation, type RouteLocationNormalized, type Router } from 'vue-router'
import { onPageLoadError } from '@/common/onPageLoadError'
import { askUserInfo } from '@/common/session/userInfo'
import { useMemoStore } from './store'

const SHELL_PATIENCE_MS = 10_000

/**
 * The address of the last navigation, if it has failed: there was no user, or the code of the page could not be
 * loaded. The no-network screen then covers the page, and its button 刷新 (refresh) repeats the navigation.
 */
let failedPath: string | undefined

/** Shows the no-network screen if the last navigation has failed. Otherwise removes the screen. */
function setFailedPath(path: string | undefined) {
  failedPath = path
  // Despite its name, `GetNetworkStatus` returns nothing: false shows the screen, and true removes it.
  useMemoStore().GetNetworkStatus(!path)
}

const lacksUser = ({ meta }: RouteLocationNormalized) => !meta.isPublic && !useMemoStore().userInfo

/** Before every navigation, loads the user if necessary, which takes at most ten seconds. */
export function loadUserBeforeNavigation(router: Router): void {
  onPageLoadError(router, setFailedPath)
  router.beforeEach((to) => loadUserFor(to, router))
  // Without a user, the page opens nevertheless, but it is empty.
  router.afterEach((to, _, failure) => {
    if (!failure) setFailedPath(lacksUser(to) ? to.fullPath : undefined)
  })
}

/**
 * Loads the user if necessary. This is necessary only once, unless the native app opens another route: it may do so for
 * another user. Such a route contains a token. That token itself is never used, because anyone can write a link with any
 * token.
 */
async function loadUserFor(to: RouteLocationNormalized, router: Router) {
  const isOpenedByNativeApp = Boolean(to.params.token)
  if (!isOpenedByNativeApp && !lacksUser(to)) return

  // Load the code of the page while waiting for the shell. If this fails, the router tries again itself.
  loadRouteLocation(to).catch(() => {})
  await loadUser(router)
}

/**
 * Gets the user and the token from the shell. Stops waiting after ten seconds, but also uses a later response: `App.vue`
 * then creates the page again if it was opened for another user.
 */
const loadUser = (router: Router) =>
  new Promise<void>((resolve) => {
    setTimeout(resolve, SHELL_PATIENCE_MS)
    void askUserInfo().then((info) => {
      if (info) useMemoStore().takeUser(info)
      resolve()
      // After a late response, the page is no longer empty. So the no-network screen, which covers it, is removed.
      if (isFailedPageOpen(router) && !lacksUser(router.currentRoute.value)) setFailedPath(undefined)
    })
  })

/** Returns whether the page of the failed navigation is open nevertheless, because only the user was missing. */
const isFailedPageOpen = (router: Router) => failedPath === router.currentRoute.value.fullPath

/** Repeats the last navigation if it has failed. Otherwise returns false. */
export function repeatFailedNavigation(router: Router): boolean {
  if (!failedPath) return false
  const { path, query } = router.resolve(failedPath)
  // The page must not be in the history twice.
  const replace = isFailedPageOpen(router)
  router.push({ path, query, replace, force: true }).catch(() => {})
  return true
}
