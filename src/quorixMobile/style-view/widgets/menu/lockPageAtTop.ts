// In this app, the document itself never scrolls. Instead, the style page scrolls, or the screen or popup
// that contains it.

const scrolls = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY)

/** A class in the styles of Vant's popup, which every page loads. */
const LOCKED = 'van-overflow-hidden'

/**
 * Scrolls the page around an element to the top and prevents further scrolling. Returns a function that
 * releases the page.
 */
export function lockPageAtTop(elementInPage: Element): () => void {
  const areas: Element[] = []
  for (let outer = elementInPage.closest('.wqsp-style-mobile'); outer; outer = outer.parentElement)
    if (scrolls(outer)) areas.push(outer)

  for (const area of areas) {
    area.scrollTop = 0
    area.classList.add(LOCKED)
  }
  return () => areas.forEach((area) => area.classList.remove(LOCKED))
}
