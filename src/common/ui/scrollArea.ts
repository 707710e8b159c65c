/** The nearest box in which an element scrolls. The document itself never does. */
export function scrollAreaAround(element: Element): Element | null {
  const parent = element.parentElement
  if (!parent || parent === document.body) return null
  const scrolls = /auto|scroll/.test(getComputedStyle(parent).overflowY) && parent.clientHeight <= innerHeight
  return scrolls ? parent : scrollAreaAround(parent)
}
