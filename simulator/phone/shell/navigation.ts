import { hideKeyboard, keyboardOwner } from './keyboard'
import { stack, type Layer } from './stack'
import { invoke, post } from './webViews'

/** Closes a layer with all that lies above it, and hands the result to its opener. */
export function close(layer: Layer, result?: unknown) {
  if (!stack.includes(layer)) return
  stack.splice(stack.indexOf(layer))
  layer.onClose?.(result)
}

/** Asks the page that the user has come back to to refresh. */
export function refreshTopPage() {
  const top = stack.at(-1)
  if (top?.kind === 'web') invoke(top, 'refreshH5Method', '')
}

export const goHome = () => void stack.splice(0)

/** The hardware back button: the keyboard first, then what the page holds open, then the page. */
export function pressBack() {
  const top = stack.at(-1)
  if (!top) return
  if (top.kind === 'native') return close(top)
  if (keyboardOwner.value) return hideKeyboard()
  const holder = top.backHandlers.at(-1)
  if (holder) holder()
  else if (top.canGoBack) post(top, { kind: 'goBack' })
  else close(top)
}
