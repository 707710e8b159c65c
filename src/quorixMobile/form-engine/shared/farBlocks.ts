// Keeps typing in long forms fast on old web views. Without `content-visibility` they process everything that
// is painted at each keystroke. So there, blocks far from the visible area keep their size but are not
// painted.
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
 * True if the block must not be painted, because neither it nor a neighbour is on the screen. If a neighbour
 * is visible, the block may be scrolled into view next. (The observer's own margin does not work inside a
 * scrolling area.) The first and the last block are always painted, because they can appear without a visible
 * neighbour.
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
 * Returns the props for the block at this position in its list. Returns undefined if the browser supports
 * `content-visibility`, because then it skips hidden blocks itself.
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
