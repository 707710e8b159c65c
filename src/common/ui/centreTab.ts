/** Scrolls a strip of tabs, and only the strip, until this tab is in its middle. */
export function centreTab(strip: HTMLElement | null, tab: Element | null | undefined): void {
  if (strip && tab instanceof HTMLElement)
    strip.scrollLeft = tab.offsetLeft - (strip.clientWidth - tab.offsetWidth) / 2
}
