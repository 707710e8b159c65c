import { scrollAreaAround } from '@/common/ui/scrollArea'

/**
 * Keeps an element at its place on the screen when content above it is about to change. Scrolls by the
 * distance that the element would move.
 */
export function keepInPlace(element: HTMLElement): void {
  const { top } = element.getBoundingClientRect()
  requestAnimationFrame(() => {
    const area = element.isConnected ? scrollAreaAround(element) : undefined
    if (area) area.scrollTop += element.getBoundingClientRect().top - top
  })
}

/**
 * A handler for taps that change the height of content above the tapped button. It keeps the button under the
 * user's finger.
 */
export function keepUnderFinger({ target }: Event): void {
  if (target instanceof HTMLElement) keepInPlace(target)
}
