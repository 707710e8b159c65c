// Keeps typing fast in long forms on old web views. At each keystroke, these web views process everything
// that is painted. So the parts of the form that are far from the visible area are not painted. They keep
// their size. New web views do not need this, because they support `content-visibility`.
import type { VNode } from 'vue'

const FAR = 'data-far'
const BLOCKS_AT_FIRST = 2

const onScreen = new WeakSet<Element>()
let observer: IntersectionObserver | undefined

const withNeighbours = (block: Element) =>
  [block.previousElementSibling, block, block.nextElementSibling].filter((one): one is Element =>
    Boolean(one?.classList.contains('fm-form-block')),
  )

/**
 * Returns true if the block need not be painted. This is the case if the block and both of its neighbours are
 * outside the visible area. So a block is already painted before the user scrolls to it. (`rootMargin` cannot
 * be used for this, because it does not work inside a scrolling area.)
 * The first and the last block are always painted. They have only one neighbour, and the user may reach them
 * before this neighbour.
 */
function isFar(block: Element) {
  const around = withNeighbours(block)
  return around.length === 3 && !around.some((one) => onScreen.has(one))
}

function markFar(entries: IntersectionObserverEntry[]) {
  for (const { target, isIntersecting } of entries) onScreen[isIntersecting ? 'add' : 'delete'](target)
  for (const block of entries.flatMap(({ target }) => withNeighbours(target)))
    block.toggleAttribute(FAR, isFar(block))
}

/**
 * Returns the props for a block of the form. `position` is its index in the list of blocks. Returns undefined
 * if the browser supports `content-visibility`, because such a browser skips hidden blocks itself.
 */
export function farBlockProps(position: number) {
  if (CSS.supports('content-visibility', 'auto')) return undefined
  const watcher = (observer ??= new IntersectionObserver(markFar))
  return {
    [FAR]: position < BLOCKS_AT_FIRST ? undefined : '',
    onVnodeMounted: ({ el }: VNode) => watcher.observe(el as Element),
    onVnodeBeforeUnmount: ({ el }: VNode) => watcher.unobserve(el as Element),
  }
}
