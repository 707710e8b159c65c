import { watch } from 'vue'
import { stack } from './stack'
import { openWebView, post } from './webViews'

/** A page in a tab of its own carries the phone in a frame, which shows only what lies above that page. */
export const isOverlay = new URLSearchParams(location.search).has('overlay')

export function serveCarryingTab() {
  const tab = openWebView(location.origin)
  tab.window = window.parent
  watch(
    () => stack.at(-1) !== tab,
    (isCovered) => post(tab, { kind: 'cover', isCovered }),
  )
  post(tab, { kind: 'listening' })
}
