import { createApp, h, type App } from 'vue'
import type { Router } from 'vue-router'
import { onLostPage } from '../../onLostPage'
import { closePage } from '../../use/closePage'
import { useBackButton } from '../../use/useBackButton'
import PageFrame from '../PageFrame.vue'
import './lostPage.css'

/**
 * Without it, a page whose own code was lost is a blank screen that nobody can leave. Every module starts with this
 * file: hence only what all of them have, and as little as possible.
 */
export function coverLostPages(router: Router): void {
  const place = document.createElement('div')
  let cover: App | undefined

  function uncover() {
    cover?.unmount()
    cover = undefined
  }

  onLostPage(router, (path) => {
    function onBack() {
      uncover()
      // Below may still lie the page from which the user came.
      if (!router.currentRoute.value.matched.length) closePage()
    }
    function onClick() {
      uncover()
      router.push(path).catch(() => {})
    }
    const retry = () => h('button', { class: 'plain-button retry', onClick }, '加载失败，点击重试')

    uncover()
    cover = createApp({
      setup() {
        useBackButton(true, onBack)
        return () => h(PageFrame, { class: 'lost-page', onBack }, retry)
      },
    })
    cover.mount(document.body.appendChild(place))
  })
  router.afterEach((_to, _from, failure) => failure || uncover())
}
