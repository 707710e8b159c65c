// Our document never scrolls: a page does so itself, or the screen or popup around it.

const scrolls = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY)

const locks = new WeakMap<HTMLElement, { holders: number; overflowY: string }>()

/** Takes the page around an element to its top and holds it there. Gives the way to release it. */
export function lockPageAtTop(inside: Element): () => void {
  const held: HTMLElement[] = []
  for (let outer = inside.closest<HTMLElement>('.wqsp-style-mobile'); outer; outer = outer.parentElement)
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
