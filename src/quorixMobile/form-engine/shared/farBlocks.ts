// Keeps typing fast in long forms on old web views, which do not support `content-visibility`. They process
// all painted elements at each keystroke. So in these web views, the parts of the form that are far from the
// visible area are not painted. They keep their size.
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
 * Returns true if the block is far from the visible area, so that it need not be painted. A block is far if
 * the block itself and both of its neighbours are invisible. The first and the last block have only one
 * neighbour. They are always painted, because they may become visible before this neighbour does. (The margin
 * option of the observer cannot be used, because it does not work inside a scrolling area.)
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
