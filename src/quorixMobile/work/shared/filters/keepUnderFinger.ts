import { scrollAreaAround } from '@/common/ui/scrollArea'

/**
 * Call this before content above the element changes its height. The page then scrolls, so that the element
 * stays at the same position on the screen.
 */
export function keepInPlace(element: HTMLElement): void {
  const { top } = element.getBoundingClientRect()
  requestAnimationFrame(() => {
    const area = element.isConnected ? scrollAreaAround(element) : undefined
    if (area) area.scrollTop += element.getBoundingClientRect().top - top
  })
}

/**
 * A tap handler for buttons that change the height of the content above them. It scrolls the page, so that
 * the tapped button stays under the user's finger.
 */
export function keepUnderFinger({ target }: Event): void {
  if (target instanceof HTMLElement) keepInPlace(target)
}
