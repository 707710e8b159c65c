import { watch } from 'vue'
import FactsScreen from '../screens/FactsScreen.vue'
import { showScreen, stack, type Layer } from './stack'
import { openWebView, post } from './webViews'

/**
 * True if the phone is a transparent layer over a page in the same browser tab. The phone then only shows the
 * screens that are above this page.
 */
export const isOverlay = new URLSearchParams(location.search).has('overlay')

/** Returns true for the page in the browser tab over which the phone is an overlay. */
export const isPageBelowOverlay = (layer: Layer) =>
  isOverlay && layer.kind === 'web' && layer.window === window.parent

/**
 * Connects the overlay with the page below it. The overlay covers that page only while the phone shows a
 * screen.
 */
export function connectPageBelowOverlay(): void {
  let facts: unknown
  const tab = openWebView(location.origin, {}, (result) => (facts = result))
  tab.window = window.parent

  watch(
    () => stack.at(-1),
    (top) => {
      post(tab, { kind: 'cover', isCovered: top !== tab })
      if (top) return
      // The page wants to be closed, but the phone cannot close a browser tab. So the page stays in the tab,
      // and a screen above it shows the result that the page has returned.
      stack.push(tab)
      showScreen(FactsScreen, { title: '页面已关闭', icon: 'passed', facts })
      facts = undefined
    },
  )
  post(tab, { kind: 'listening' })
}
