// A web view without `content-visibility` goes over all that it has painted at every keystroke. There the blocks of
// a long form keep their place but are not painted while they are far from the screen.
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
 * A neighbour on screen announces a block, because the observer's own margin ends at the first scrolling area.
 * The first and the last can come unannounced, and so stay painted.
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

/** The properties of the block at this position in its list; none where the browser does the work. */
export function farBlockProps(position: number) {
  if (CSS.supports('content-visibility', 'auto')) return undefined
  const watcher = (observer ??= new IntersectionObserver(markFar))
  return {
    [FAR]: position < BLOCKS_AT_FIRST ? undefined : '',
    onVnodeMounted: ({ el }: VNode) => watcher.observe(el as Element),
    onVnodeBeforeUnmount: ({ el }: VNode) => watcher.unobserve(el as Element),
  }
}
