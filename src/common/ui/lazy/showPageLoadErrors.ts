import { createApp, h, type App } from 'vue'
import type { Router } from 'vue-router'
import { onPageLoadError } from '../../onPageLoadError'
import { closePage } from '../../use/closePage'
import { useBackButton } from '../../use/useBackButton'
import PageFrame from '../PageFrame.vue'
import './lostPage.css'

/**
 * Covers the screen with an error page if the code of a page could not be loaded. The user can then retry or
 * go back. Otherwise the screen would stay blank. If the user has opened another page in the meantime, that
 * page is not covered.
 * Most modules load this file at their start, so it must import as little as possible.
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
