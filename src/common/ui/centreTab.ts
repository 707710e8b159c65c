/**
 * Scrolls a strip sideways until this tab stands in its middle. Only the strip moves: the browser's own way to an
 * element would move the page, too.
 */
export function centreTab(tab: Element | null | undefined): void {
  const strip = tab?.parentElement
  if (!strip || !(tab instanceof HTMLElement)) return
  strip.scrollLeft = tab.offsetLeft - (strip.clientWidth - tab.offsetWidth) / 2
}
