import { scrollAreaAround } from '@/common/ui/scrollArea'

/** For a change above the element that is about to be drawn: scrolls by as much as the element would move. */
export function keepInPlace(element: HTMLElement): void {
  const { top } = element.getBoundingClientRect()
  requestAnimationFrame(() => {
    const area = element.isConnected ? scrollAreaAround(element) : undefined
    if (area) area.scrollTop += element.getBoundingClientRect().top - top
  })
}

/** For a tap that makes something above it grow or shrink: the next tap finds the same buttons. */
export function keepUnderFinger({ target }: Event): void {
  if (target instanceof HTMLElement) keepInPlace(target)
}
