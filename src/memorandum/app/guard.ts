import { watch } from 'vue'
import { loadRouteLocation, type RouteLocationNormalized, type Router } from 'vue-router'
import { onPageLoadError } from '@/common/onPageLoadError'
import { askUserInfo } from '@/common/session/userInfo'
import { useMemoStore } from './store'

const SHELL_PATIENCE_MS = 10_000

/** The address of the page that could not be opened, because its code could not be loaded. */
let unopenedPath: string | undefined

/** Returns true if the shell has not said yet who is signed in. A page is empty until then, unless it is public. */
const lacksUser = ({ meta }: RouteLocationNormalized) => !meta.isPublic && !useMemoStore().userInfo

/** Loads the user before every navigation, if necessary, and reports a failed navigation on the no-network screen. */
export function loadUserBeforeNavigation(router: Router): void {
  const store = useMemoStore()

  /** Shows the screen if a page could not be opened, or if the open page is empty. Otherwise removes the screen. */
  function showOrRemoveNoNetworkScreen() {
    const isPageShown = !unopenedPath && !lacksUser(router.currentRoute.value)
    store.GetNetworkStatus(isPageShown)
  }

  onPageLoadError(router, (path) => {
    unopenedPath = path
    showOrRemoveNoNetworkScreen()
  })
  router.beforeEach(loadUserFor)
  router.afterEach((_to, _from, failure) => {
    if (failure) return
    unopenedPath = undefined
    showOrRemoveNoNetworkScreen()
  })
  // The shell may say who is signed in only after the page has opened. The page is then no longer empty.
  watch(() => store.userInfo, showOrRemoveNoNetworkScreen, { once: true })
}

/**
 * Loads the user and the token from the shell. This is necessary only once, unless the native app opens another route: it
 * may do so for another user. Such a route contains a token. That token itself is never used, because anyone can write a
 * link with any token.
 */
async function loadUserFor(to: RouteLocationNormalized) {
  const isOpenedByNativeApp = Boolean(to.params.token)
  if (!isOpenedByNativeApp && !lacksUser(to)) return

  // Load the code of the page while waiting for the shell. If this fails, the router tries again itself.
  loadRouteLocation(to).catch(() => {})
  await new Promise<void>((resolve) => {
    // The page opens after ten seconds at the latest. A later response is still used: if it names another user, `App.vue`
    // creates the page again.
    setTimeout(resolve, SHELL_PATIENCE_MS)
    void askUserInfo().then((info) => {
      if (info) useMemoStore().takeUser(info)
      resolve()
    })
  })
}

/**
 * For the button 刷新 (refresh) of the no-network screen. Opens the page again if it could not be opened, or if it is empty.
 * Otherwise does nothing and returns false.
 */
export function repeatFailedNavigation(router: Router): boolean {
  const current = router.currentRoute.value
  if (!unopenedPath && !lacksUser(current)) return false
  const { path, query } = unopenedPath ? router.resolve(unopenedPath) : current
  // An empty page is already in the history. It must not be there twice.
  router.push({ path, query, replace: !unopenedPath, force: true }).catch(() => {})
  return true
}
