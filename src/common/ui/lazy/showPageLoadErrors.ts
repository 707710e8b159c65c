import { createApp, h, type App } from 'vue'
import type { Router } from 'vue-router'
import { onPageLoadError } from '../../onPageLoadError'
import { closePage } from '../../use/closePage'
import { useBackButton } from '../../use/useBackButton'
import PageFrame from '../PageFrame.vue'
import './lostPage.css'

/**
 * If the code of a page could not be loaded, covers the screen with an error page, from which the user can
 * retry or go back. Without it, the user would see a blank screen with no way out. If another page has been
 * opened meanwhile, that page is not covered.
 * Most modules load this file at their start. So it imports as little as possible, and only what all modules
 * need anyway.
 */
export function showPageLoadErrors(router: Router): void {
  const place = document.createElement('div')
  let cover: App | undefined

  function uncover() {
    cover?.unmount()
    cover = undefined
  }

  onPageLoadError(router, (path) => {
    function onBack() {
      uncover()
      // Closes the web view if no page is open below the error message. If the user came from another page of
      // this module, that page is still open, and it is enough to remove the message.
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
