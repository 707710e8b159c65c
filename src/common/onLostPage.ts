import type { RouteLocationNormalized, Router } from 'vue-router'

/**
 * Tells of a page whose code was lost. On a slow line that may come out when the user has long opened another page,
 * which must stay as it is. Call it before guards are added: they may wait.
 */
export function onLostPage(router: Router, tell: (path: string) => void): void {
  let awaited: RouteLocationNormalized | undefined
  router.beforeEach((to) => {
    awaited = to
  })
  router.onError((error, to) => {
    console.error(error)
    // A page that fails while it is drawn has been found.
    if (to === awaited && to !== router.currentRoute.value) tell(to.fullPath)
  })
}
