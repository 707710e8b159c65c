/**
 * Scrolls a row of tabs sideways until the given tab is in the middle. `scrollIntoView` would also scroll the
 * page around the row.
 */
export function centreTab(tab: Element | null | undefined, strip = tab?.parentElement): void {
  if (!strip || !(tab instanceof HTMLElement)) return
  strip.scrollLeft = tab.offsetLeft - (strip.clientWidth - tab.offsetWidth) / 2
}
