// These functions are sent to the browser as text, so they must not use anything from outside their own
// bodies.

export interface Screen {
  /** The visible texts, including the values or placeholders of fields. */
  lines: string[]
  isBlank: boolean
  hasSpinner: boolean
}

export function readScreen(): Screen {
  const shown = <Found extends Element>(selector: string) =>
    [...document.querySelectorAll<Found>(selector)].filter((element) =>
      element.checkVisibility({ visibilityProperty: true, contentVisibilityAuto: true }),
    )
  const fields = shown<HTMLInputElement>('input, textarea').map((field) => field.value || field.placeholder)
  const texts = [...(document.body?.innerText ?? '').split('\n'), ...fields].filter((text) => text.trim())
  return {
    lines: texts.map((text) => text.trim()),
    isBlank: !texts.length && !shown('img, svg, canvas, video, iframe').length,
    hasSpinner: shown('.van-loading, .van-skeleton').some(
      (spinner) => spinner.getBoundingClientRect().top < innerHeight,
    ),
  }
}

/**
 * Finds elements that make the page scroll sideways, and texts and controls that are cut off at the edge of
 * the screen. Only areas of little height, such as a row of tabs, may scroll sideways.
 */
export function findOverflow(): string[] {
  const width = document.documentElement.clientWidth
  const nameOf = (element: Element) => [element.localName, ...element.classList].join('.')
  const scrolls = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowX)
  const isStrip = (element: Element) => scrolls(element) && element.clientHeight < innerHeight / 2
  const endsInDots = (element: Element) => getComputedStyle(element).textOverflow === 'ellipsis'
  const crossesEdge = ({ left, right }: DOMRect) =>
    [0, width].some((edge) => left < edge - 1 && right > edge + 1)

  function boxesOfContent(element: Element): DOMRect[] {
    if (element.matches('button, input, textarea, select')) return [element.getBoundingClientRect()]
    const texts = [...element.childNodes].filter((node) => node instanceof Text && node.data.trim())
    return texts.map((text) => {
      const range = document.createRange()
      range.selectNode(text)
      return range.getBoundingClientRect()
    })
  }

  /**
   * Returns true for an element that is completely outside the frame, such as the buttons that appear when a
   * row is swiped. They are hidden on purpose.
   */
  function liesBeside(element: Element, frame: DOMRect) {
    const { left, right } = element.getBoundingClientRect()
    return left >= frame.right - 1 || right <= frame.left + 1
  }

  /**
   * Checks an element and its children. `frame` is the position of the nearest surrounding element that cuts
   * off its content at its edges.
   */
  function search(element: Element, frame?: DOMRect): string[] {
    if (frame && element.clientWidth && liesBeside(element, frame)) return []
    if (isStrip(element) || endsInDots(element))
      return crossesEdge(element.getBoundingClientRect()) ? [`${nameOf(element)} is cut off`] : []
    const canSlide = element === document.documentElement || scrolls(element)
    const excess = element.scrollWidth - element.clientWidth
    if (canSlide && excess > 1) return [`${nameOf(element)} slides sideways by ${excess} px`]
    const isShown = element.checkVisibility({ visibilityProperty: true, opacityProperty: true })
    if (isShown && boxesOfContent(element).some(crossesEdge))
      return [`${nameOf(element)} is cut off: "${element.textContent.trim().slice(0, 20)}"`]
    const hides = /hidden|clip/.test(getComputedStyle(element).overflowX)
    const inner = hides ? element.getBoundingClientRect() : frame
    return [...element.children].flatMap((child) => search(child, inner))
  }

  return search(document.documentElement)
}
