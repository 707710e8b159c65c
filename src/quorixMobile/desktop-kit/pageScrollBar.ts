const HIDDEN = 'el-layer-html-scrollbar-hidden'

/**
 * Shows or hides the scroll bar of the page. Without the scroll bar, the page would be wider and its content
 * would move. So the page gets a margin as wide as the scroll bar while the scroll bar is hidden.
 */
export function showScrollBar(isShown: boolean) {
  const { classList, style } = document.documentElement
  if (isShown === !classList.contains(HIDDEN)) return
  const before = document.documentElement.offsetWidth
  classList.toggle(HIDDEN, !isShown)
  style.marginRight = isShown ? 'auto' : `${document.documentElement.offsetWidth - before}px`
}
