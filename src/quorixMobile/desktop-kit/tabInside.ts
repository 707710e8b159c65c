import { getEdges } from 'element-plus/es/components/focus-trap/index.mjs'

/**
 * Keeps the focus inside a box: the Tab key moves from the last control to the first one, and Shift+Tab from
 * the first one to the last.
 */
export function tabInside(tabPress: KeyboardEvent, box: HTMLElement): void {
  const [first, last] = getEdges(box)
  const focused = document.activeElement
  const leaves = tabPress.shiftKey ? focused === first || focused === box : focused === last
  if (first && !leaves) return
  tabPress.preventDefault()
  ;(tabPress.shiftKey ? last : first)?.focus()
}
