// In this app, the document itself never scrolls. Instead, the style page scrolls, or the screen or popup
// that contains it.

const scrolls = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY)

const locks = new WeakMap<HTMLElement, { holders: number; overflowY: string }>()

/**
 * Scrolls the page around an element to the top and prevents further scrolling. Returns a function that
 * releases the page. If several menus have locked the page, it can scroll again when all of them have
 * released it.
 */
export function lockPageAtTop(elementInPage: Element): () => void {
  const held: HTMLElement[] = []
  for (
    let outer = elementInPage.closest<HTMLElement>('.wqsp-style-mobile');
    outer;
    outer = outer.parentElement
  )
    if (locks.has(outer) || scrolls(outer)) held.push(outer)

  for (const element of held) {
    const lock = locks.get(element) ?? { holders: 0, overflowY: element.style.overflowY }
    lock.holders++
    locks.set(element, lock)
    element.scrollTop = 0
    element.style.overflowY = 'hidden'
  }

  return () => held.forEach(release)
}

function release(element: HTMLElement) {
  const lock = locks.get(element)
  if (!lock || --lock.holders) return
  locks.delete(element)
  element.style.overflowY = lock.overflowY
}
