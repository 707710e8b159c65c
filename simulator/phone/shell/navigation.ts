import { stack, type Layer } from './stack'
import { invoke } from './webViews'

/** Closes a layer and everything above it, and passes the result to `onClose`. */
export function close(layer: Layer, result?: unknown): void {
  if (!stack.includes(layer)) return
  stack.splice(stack.indexOf(layer))
  layer.onClose?.(result)
}

/** Asks the page to which the user has returned to reload its data. */
export function refreshTopPage(): void {
  const top = stack.at(-1)
  if (top?.kind === 'web') invoke(top, 'refreshH5Method', '')
}
