import { stack, type Layer } from './stack'
import { invoke } from './webViews'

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
