const HIDDEN = 'el-layer-html-scrollbar-hidden'

/**
 * Shows or hides the scroll bar of the page. While it is hidden, a margin takes up its space. Otherwise the
 * page behind a window would become wider and its content would shift.
 */
export function showScrollBar(isShown: boolean) {
  const { classList, style } = document.documentElement
  if (isShown === !classList.contains(HIDDEN)) return
  const before = document.documentElement.offsetWidth
  classList.toggle(HIDDEN, !isShown)
  style.marginRight = isShown ? 'auto' : `${document.documentElement.offsetWidth - before}px`
}
