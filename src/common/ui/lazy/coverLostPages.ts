import { createApp } from 'vue'
import type { Router } from 'vue-router'
import { closePage } from '../../use/closePage'
import LostPage from './LostPage.vue'

/** Without it, a page whose own code was lost is a blank screen that nobody can leave. */
export function coverLostPages(router: Router): void {
  router.onError((error, to) => {
    console.error(error)
    const place = document.body.appendChild(document.createElement('div'))

    function leave(next: () => unknown) {
      cover.unmount()
      place.remove()
      next()
    }
    const cover = createApp(LostPage, {
      // Below may still lie the page from which the user came.
      onBack: () => leave(() => router.currentRoute.value.matched.length || closePage()),
      onRetry: () => leave(() => router.push(to.fullPath).catch(() => {})),
    })
    cover.mount(place)
  })
}
