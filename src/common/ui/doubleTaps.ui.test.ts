import { expect, test } from 'vitest'
import { ignoreSecondTapHere, protectFromDoubleTaps } from './doubleTaps'

test('a double click with the mouse is ignored, but not a quick click on the next button', () => {
  protectFromDoubleTaps()
  const click = (detail: number) =>
    document.body.dispatchEvent(
      new MouseEvent('click', { bubbles: true, detail, clientX: 100, clientY: 100 }),
    )
  const covers = () => [...document.querySelectorAll<HTMLElement>('.tap-shield')]

  // The keyboard sends a click, too, but without a position.
  click(0)
  ignoreSecondTapHere()
  expect(covers()).toEqual([])

  click(1)
  ignoreSecondTapHere()
  const [left = 0, width = 0] = covers()
    .flatMap(({ style }) => [style.left, style.width])
    .map(parseFloat)
  expect(left).toBeLessThan(97)
  expect(left + width).toBeGreaterThan(103)
  // A button of 24 pixels ends 12 pixels from its centre.
  expect(left + width).toBeLessThan(112)
})
