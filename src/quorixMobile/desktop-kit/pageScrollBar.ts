const HIDDEN = 'el-layer-html-scrollbar-hidden'

/**
 * Shows or hides the scroll bar of the page. While the scroll bar is hidden, the page has a margin of the
 * same width. Otherwise the page would become wider, and its content would move.
 */
export function showScrollBar(isShown: boolean): void {
  const { classList, style } = document.documentElement
  if (isShown === !classList.contains(HIDDEN)) return
  const before = document.documentElement.offsetWidth
  classList.toggle(HIDDEN, !isShown)
  style.marginRight = isShown ? 'auto' : `${document.documentElement.offsetWidth - before}px`
}
