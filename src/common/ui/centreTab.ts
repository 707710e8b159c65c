/**
 * Scrolls a strip sideways until this tab stands in its middle. Only the strip moves: the browser's own way to an
 * element would move the page, too.
 */
export function centreTab(tab: Element | null | undefined, strip = tab?.parentElement): void {
  if (!strip || !(tab instanceof HTMLElement)) return
  strip.scrollLeft = tab.offsetLeft - (strip.clientWidth - tab.offsetWidth) / 2
}
