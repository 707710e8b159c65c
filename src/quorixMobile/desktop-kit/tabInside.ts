import { getEdges } from 'element-plus/es/components/focus-trap/index.mjs'

/** Lets the Tab key go round inside a box. */
export function tabInside(event: KeyboardEvent, box: HTMLElement) {
  const [first, last] = getEdges(box)
  const focused = document.activeElement
  const leaves = event.shiftKey ? focused === first || focused === box : focused === last
  if (first && !leaves) return
  event.preventDefault()
  ;(event.shiftKey ? last : first)?.focus()
}
