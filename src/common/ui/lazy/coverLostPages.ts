import { createApp, h } from 'vue'
import type { Router } from 'vue-router'
import { closePage } from '../../use/closePage'
import PageFrame from '../PageFrame.vue'
import './lostPage.css'

/**
 * Without it, a page whose own code was lost is a blank screen that nobody can leave. Every module starts with this
 * file: hence only what all of them have, and as little as possible.
 */
export function coverLostPages(router: Router): void {
  router.onError((error, to) => {
    console.error(error)
    const place = document.body.appendChild(document.createElement('div'))

    const leave = (next: () => unknown) => () => {
      cover.unmount()
      place.remove()
      next()
    }
    // Below may still lie the page from which the user came.
    const onBack = leave(() => router.currentRoute.value.matched.length || closePage())
    const onClick = leave(() => router.push(to.fullPath).catch(() => {}))
    const retry = () => h('button', { class: 'plain-button retry', onClick }, '加载失败，点击重试')
    const cover = createApp(() => h(PageFrame, { class: 'lost-page', onBack }, retry))
    cover.mount(place)
  })
}
