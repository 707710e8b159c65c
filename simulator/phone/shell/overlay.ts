import { watch } from 'vue'
import FactsScreen from '../screens/FactsScreen.vue'
import { showScreen, stack, type Layer } from './stack'
import { openWebView, post } from './webViews'

/** A page in a tab of its own carries the phone in a frame, which shows only what lies above that page. */
export const isOverlay = new URLSearchParams(location.search).has('overlay')

export const isCarryingTab = (layer: Layer) =>
  isOverlay && layer.kind === 'web' && layer.window === window.parent

export function serveCarryingTab() {
  let facts: unknown
  const tab = openWebView(location.origin, {}, (result) => (facts = result))
  tab.window = window.parent

  watch(
    () => stack.at(-1),
    (top) => {
      post(tab, { kind: 'cover', isCovered: top !== tab })
      if (top) return
      // A tab cannot close itself: it stays, under a screen with what it handed back.
      stack.push(tab)
      showScreen(FactsScreen, { title: '页面已关闭', icon: 'passed', facts })
      facts = undefined
    },
  )
  post(tab, { kind: 'listening' })
}
