const HIDDEN = 'el-layer-html-scrollbar-hidden'

/** The page keeps its width without its scroll bar, so that nothing under a window shifts. */
export function showScrollBar(isShown: boolean) {
  const { classList, style } = document.documentElement
  if (isShown === !classList.contains(HIDDEN)) return
  const before = document.documentElement.offsetWidth
  classList.toggle(HIDDEN, !isShown)
  style.marginRight = isShown ? 'auto' : `${document.documentElement.offsetWidth - before}px`
}
