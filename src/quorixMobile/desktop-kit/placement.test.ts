import { expect, test } from 'vitest'
import { toEvenCssSize, isAllowedSize, keepPartInView, placeWindow } from './placement'

const screen = { width: 1280, height: 800 }
const unknown = { width: 0, height: 0 }
const free = { top: '', left: '' }

test('a window is centred unless it has a fixed position', () => {
  expect(placeWindow({ area: ['90%', '75.5%'], ...free }, screen, unknown)).toEqual({
    left: 64,
    top: 98,
    width: 1152,
    height: 604,
  })
  expect(placeWindow({ area: [801, '600'], top: 0, left: '20px' }, screen, unknown)).toEqual({
    left: 20,
    top: 0,
    width: 802,
    height: 600,
  })
  const drawn = { width: 300, height: 900 }
  expect(placeWindow({ area: [300, 'auto'], ...free }, screen, drawn)).toMatchObject({ left: 490, top: 0 })
  expect(['75%', 801, 'auto', '12.5em'].map(toEvenCssSize)).toEqual(['76%', '802px', 'auto', '12.5em'])
})

test('a window cannot be dragged off the screen, or made too small or too large', () => {
  const at = (left: number, top: number) => keepPartInView({ left, top, width: 400, height: 300 }, screen)
  expect(at(-999, -20)).toMatchObject({ left: -350, top: 0 })
  expect(at(1300, 1000)).toMatchObject({ left: 1230, top: 750 })

  const sizes = [
    [200, 200],
    [199, 400],
    [400, 800],
    [1280, 400],
  ]
  expect(sizes.map(([width = 0, height = 0]) => isAllowedSize({ width, height }, screen))).toEqual([
    true,
    false,
    false,
    false,
  ])
})
